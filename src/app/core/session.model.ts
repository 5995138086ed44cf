/** The signed-in person in the role and school they act in, kept whole as the server sent it. */
export interface SessionUser {
  id: number;
  name: string;
  email: string;
  role: string;
  vadovo_id: number;
  vadovo_name?: string;
  vadovo_type?: string;
  avatar_url?: string | null;
  active_profile_id?: number | null;
}

/** One role of a person in one school. */
export interface UserProfile {
  id: number;
  display_name: string;
  role: string;
  vadovo_name?: string;
}

export interface AuthSession {
  token?: string;
  user: SessionUser;
  profiles?: UserProfile[];
  active_profile_id?: number | null;
  requires_profile_selection?: boolean;
}
