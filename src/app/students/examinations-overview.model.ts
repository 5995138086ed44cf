interface OverviewEntry {
  id: number;
  student_name: string;
  class_name?: string | null;
  vadovo_year?: string | null;
  enrolled_on?: string | null;
}

export interface OverviewResult extends OverviewEntry {
  status?: string | null;
}

/** "present" means present. */
export interface OverviewAttendance extends OverviewEntry {
  attendance?: string | null;
}

export interface ExaminationsOverview {
  results: OverviewResult[];
  attendance: OverviewAttendance[];
}
