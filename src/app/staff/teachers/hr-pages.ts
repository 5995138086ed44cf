import { routes } from '../../core/route-names';
import { TrailStep } from '../../ui/page-header.component';

/** The pages of the teachers' section that lead to each other, as their buttons are called. */
export const HR_PAGES = {
  attendance: { text: 'Présences', link: routes.teachersAttendance },
  courses: { text: 'Cours', link: routes.teachersCourses },
  performance: { text: 'Performance', link: routes.teachersPerformance },
  salary: { text: 'Paie', link: routes.teacherSalary },
};

export const hrTrail = (page: string): readonly TrailStep[] => [
  { text: 'Tableau de bord', link: routes.adminDashboard },
  { text: 'Enseignants', link: routes.teachersList },
  { text: page },
];

/** What the library and the leave of the teachers say in place of data. */
export const NOT_CONNECTED =
  'Ce module n’est pas encore branché sur l’API : aucune donnée fictive n’est affichée.';
