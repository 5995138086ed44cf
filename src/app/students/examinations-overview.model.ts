/**
 * Describes the examination data that the API service returns: four lists for the overview, and
 * the calendar's entries. The types vanish at run time, so nothing here checks a reply. Fields
 * marked both optional and nullable may be absent or null, and readers must handle either; ids,
 * names and counts are declared as always there.
 */
interface OverviewEntry {
  id: number;
  student_name: string;
  class_name?: string | null;
  vadovo_year?: string | null;
  enrolled_on?: string | null;
}

interface OverviewResult extends OverviewEntry {
  status?: string | null;
}

/** "present" means present. */
export interface OverviewAttendance extends OverviewEntry {
  attendance?: string | null;
}

/** A class with the pupils who sit its examinations. */
interface OverviewExam {
  id: number;
  class_name?: string | null;
  vadovo_year?: string | null;
  candidate_count: number;
  starts_on?: string | null;
}

interface OverviewGrade {
  id: number;
  class_name?: string | null;
  section?: string | null;
  enrollments_count: number;
}

export interface ExaminationsOverview {
  exam_list: OverviewExam[];
  grades: OverviewGrade[];
  results: OverviewResult[];
  attendance: OverviewAttendance[];
}

export interface Examination {
  id: number;
  name: string;
  vadovo_class_id?: number | null;
  starts_on?: string | null;
}
