/** Somebody who works at the school without a sign-in. */
export interface StaffMember {
  id: number;
  first_name: string;
  last_name: string;
  full_name?: string | null;
  email?: string | null;
  phone?: string | null;
  department?: string | null;
  designation?: string | null;
  hire_date?: string | null;
  is_active: boolean;
  notes?: string | null;
}

export interface StaffMemberFilters {
  search?: string;
  department?: string;
  is_active?: boolean;
}
