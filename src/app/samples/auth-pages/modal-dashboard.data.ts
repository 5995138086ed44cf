/*
 * Holds the fixed content of the dashboard as constants, plus a function that makes the task list.
 * Small helpers build what repeats: donut() the ring charts and portrait() the picture paths. The
 * constants are evaluated in order when the module loads, and later ones refer to earlier ones, so
 * charts and helpers must stay above the lists that use them. Apart from the tasks, every importer
 * shares the same objects, so they should be treated as read-only.
 */
import { routes } from '../../core/route-names';
import { ChartOptions } from '../../ui/chart.component';
import { sparkline } from '../../ui/sparkline';
import { BadgeColor } from '../../ui/status-badge.component';

// Everything that the layout dashboard shows. The people are invented.

function donut(slices: Record<string, number>, colors: BadgeColor[], withValues = true) {
  // Colours are matched to slices by position, so both must have the same order and length.
  // Object.entries keeps the order in which names are written, except that names looking like
  // whole numbers would move to the front. The label shows the share, not the value: with 620 and
  // 80 the slices read 88.57% and 11.43%. The satisfies check tests the shape without widening the
  // type.
  return {
    color: colors.map((name) => `var(--bs-${name})`),
    tooltip: { trigger: 'item', confine: true },
    series: [
      {
        type: 'pie',
        radius: ['50%', '90%'],
        label: { show: withValues, position: 'inside', formatter: '{d}%', color: '#fff' },
        labelLine: { show: false },
        itemStyle: { borderWidth: 2, borderColor: 'var(--bs-body-bg)' },
        data: Object.entries(slices).map(([name, value]) => ({ name, value })),
      },
    ],
  } satisfies ChartOptions;
}

/**
 * Belongs to the earnings in MONEY; the one below belongs to the expenses.
 */
export const chartOptions = sparkline([50, 60, 40, 50, 45, 55, 50], 'success', false);
export const chartOptions2 = sparkline([40, 20, 60, 55, 50, 55, 40], 'danger', false);

/**
 * The common stack name piles both series into one column per category; without it the bars would
 * stand side by side.
 */
const columns = { type: 'bar', stack: 'fees', barWidth: '50%' };

/**
 * Each series needs nine numbers, one for each of the nine categories. They are matched by index,
 * so repeated labels do not merge. The columns are sums: the first reaches 30 + 45 = 75 and the
 * tallest 40 + 55 = 95, within the fixed axis of 0 to 150. Larger figures would need a higher max,
 * as the axis does not grow.
 */
export const chartOptions3: ChartOptions = {
  color: ['var(--bs-primary)', 'var(--bs-primary-border-subtle)'],
  grid: { top: 40, right: 8, bottom: 8, left: 8, outerBoundsContain: 'axisLabel' },
  legend: { top: 0, left: 0 },
  tooltip: { trigger: 'axis', confine: true },
  xAxis: {
    type: 'category',
    data: Array.from({ length: 9 }, (_, index) => (index === 5 ? 'uQ1: 2023l' : 'Q1: 2023')),
  },
  yAxis: { type: 'value', min: 0, max: 150, interval: 50 },
  series: [
    { ...columns, name: 'Collected Fee', data: [30, 40, 38, 40, 38, 30, 35, 38, 40] },
    { ...columns, name: 'Total Fee', data: [45, 50, 48, 50, 48, 40, 40, 50, 55] },
  ],
};

/**
 * Staff in ATTENDANCE; the numbering runs against the order of that list.
 */
export const chartOptions4 = donut({ Present: 620, Absent: 80 }, ['primary', 'danger']);
/**
 * Teachers in ATTENDANCE: 346 of 400 gives 86.5% present.
 */
export const chartOptions5 = donut({ Present: 346, Absent: 54 }, ['primary', 'danger']);
/**
 * Students in ATTENDANCE; 3610 and 44 add up to the 3654 students in STATS.
 */
export const chartOptions6 = donut({ Present: 3610, Absent: 44 }, ['primary', 'danger']);
/**
 * Drawn without percentages on the slices. PERFORMANCE repeats the three numbers as text, so
 * change both together.
 */
export const chartOptions7 = donut(
  { Good: 45, Average: 11, 'Below Average': 2 },
  ['primary', 'warning', 'danger'],
  false,
);

/**
 * The folder is the plural and the file name the singular, made by dropping the last letter:
 * 'parents' and '01' give assets/img/parents/parent-01.jpg. A kind whose plural is not formed by a
 * single added letter would give a wrong path.
 */
const portrait = (kind: string, number: string) =>
  `assets/img/${kind}/${kind.slice(0, -1)}-${number}.jpg`;

export const CLASSES = ['Class I', 'Class II', 'Class III', 'Class IV'];
/**
 * Holds the same text twice, so a loop over it cannot use the text as a unique key.
 */
export const DAYS = ['This Week', 'Last Week', 'Last Week'];
export const MONTHS = ['This Month', 'This Year', 'Last Week'];
export const QUARTERS = ['This Month', 'This Year', 'Last 12 Quater', 'Last 16 Quater'];

/**
 * The total is a number, while active and inactive are texts, which keeps the leading zero in
 * '02'.
 */
export const STATS = [
  { name: 'Total Students', total: 3654, active: '3643', inactive: '11', icon: 'ti-school' },
  { name: 'Total Teachers', total: 284, active: '254', inactive: '30', icon: 'ti-users' },
  { name: 'Total Staff', total: 162, active: '161', inactive: '02', icon: 'ti-briefcase' },
  { name: 'Total Subjects', total: 82, active: '81', inactive: '01', icon: 'ti-book' },
];

/**
 * The pictures become parent-01.jpg to parent-03.jpg.
 */
const meeting = {
  title: 'Parents, Teacher Meet',
  date: '15 July 2024',
  time: '09:10AM - 10:50PM',
  people: ['01', '02', '03'].map((number) => portrait('parents', number)),
};

/**
 * The first two entries are one and the same object: a change to one shows in both, and object
 * identity does not tell them apart.
 */
export const EVENTS = [
  meeting,
  meeting,
  {
    title: 'Vacation Meeting',
    date: '07 July 2024 - 07 July 2024',
    time: '09:10 AM - 10:50 PM',
    people: ['04', '05'].map((number) => portrait('teachers', number)),
  },
];

export const ABSENCES = ['Emergency', 'Absent', 'Late'];

/**
 * Takes the chart objects by reference as the module loads; placed above their definitions, it
 * would throw a ReferenceError.
 */
export const ATTENDANCE = [
  {
    who: 'Students',
    figures: ['28', '01', '01'],
    chart: chartOptions6,
    link: routes.studentAttendance,
  },
  {
    who: 'Teachers',
    figures: ['30', '03', '03'],
    chart: chartOptions5,
    link: routes.teacherAttendance,
  },
  {
    who: 'Staff',
    figures: ['45', '01', '10'],
    chart: chartOptions4,
    link: routes.staffAttendance,
  },
];

/**
 * The look is a Bootstrap class that sets background and matching text colour together.
 */
export const PERFORMERS = [
  {
    heading: 'Best Performer',
    name: 'Helen Moreau',
    line: 'Physics Teacher',
    picture: portrait('teachers', '02'),
    look: 'text-bg-primary',
  },
  {
    heading: 'Star Students',
    name: 'Thomas Keller',
    line: 'Class IV, A',
    picture: portrait('students', '05'),
    look: 'text-bg-info',
  },
];

/**
 * Without as const, color is typed as a plain string, so the compiler does not check it against
 * BadgeColor.
 */
export const QUICK_LINKS = [
  { name: 'Calendar', icon: 'ti-calendar', color: 'success' },
  { name: 'Fees', icon: 'ti-coin', color: 'primary' },
  { name: 'Exam Result', icon: 'ti-clipboard-check', color: 'danger' },
  { name: 'Home Works', icon: 'ti-notebook', color: 'warning' },
  { name: 'Attendance', icon: 'ti-checklist', color: 'info' },
  { name: 'Reports', icon: 'ti-file-text', color: 'secondary' },
];

/**
 * Months repeat, so the picture is what tells the entries apart.
 */
export const ROUTINES = [
  { month: 'Oct 2024', picture: portrait('teachers', '01') },
  { month: 'Nov 2024', picture: portrait('teachers', '02') },
  { month: 'Oct 2024', picture: portrait('teachers', '03') },
];

export const PERFORMANCE = [
  { name: 'Top', value: '45' },
  { name: 'Average', value: '11' },
  { name: 'Below Avg', value: '02' },
];

/**
 * The kind is also the key into LEAVE_COLORS.
 */
export const LEAVES = [
  {
    name: 'Karim Benali',
    kind: 'Emergency',
    role: 'Physics Teacher',
    applied: '12 May',
    picture: portrait('teachers', '06'),
  },
  {
    name: 'Ruth Adler',
    kind: 'Casual',
    role: 'Accountant',
    applied: '11 May',
    picture: portrait('teachers', '07'),
  },
];
/**
 * Keyed by any string, so the compiler does not notice a missing kind: one absent here yields
 * undefined. A new kind in LEAVES needs its colour added by hand.
 */
export const LEAVE_COLORS: Record<string, BadgeColor> = { Emergency: 'danger', Casual: 'warning' };

export const LINK_CARDS = [
  { name: 'View Attendance', icon: 'ti-calendar-share', link: routes.studentAttendance },
  { name: 'New Events', icon: 'ti-speakerphone', link: routes.events },
  { name: 'Membership Plans', icon: 'ti-crown', link: routes.membershipPlans },
  { name: 'Finance & Accounts', icon: 'ti-moneybag', link: routes.financeAccounts },
];

/**
 * The sums are finished text and are not calculated from the charts.
 */
export const MONEY = [
  { name: 'Total Earnings', sum: '$64,522,24', chart: chartOptions },
  { name: 'Total Expenses', sum: '$60,522,24', chart: chartOptions2 },
];

/**
 * Both date and days are fixed; neither is derived from the other or from today.
 */
export const NOTICES = [
  { title: 'New timetable for the summer term', date: '11 Mar 2024', days: 20, icon: 'ti-books' },
  { title: 'Tree planting in the school yard', date: '21 Apr 2024', days: 15, icon: 'ti-calendar' },
  { title: 'How to prepare for the exams', date: '13 Mar 2024', days: 12, icon: 'ti-bell' },
  { title: 'Opening hours of the library', date: '24 May 2024', days: 2, icon: 'ti-book' },
  { title: 'Results of the first term', date: '24 May 2024', days: 6, icon: 'ti-notes' },
];

/**
 * The as const keeps each colour as a literal such as 'success', which fits a narrower type than
 * string, and makes the list read-only to the compiler.
 */
export const FEES = [
  { name: 'Total Fees Collected', sum: '$25,000,02', color: 'success' },
  { name: 'Fine Collected till date', sum: '$4,56,64', color: 'danger' },
  { name: 'Student Not Paid', sum: '$545', color: 'info' },
  { name: 'Total Outstanding', sum: '$4,56,64', color: 'danger' },
] as const;

/**
 * Percent is a number, unlike the text values in PERFORMANCE. The entries are written in rising
 * order; nothing sorts them.
 */
export const SUBJECTS = [
  { name: 'Maths', percent: 20, color: 'primary' },
  { name: 'Physics', percent: 30, color: 'secondary' },
  { name: 'Chemistry', percent: 40, color: 'info' },
  { name: 'Botany', percent: 50, color: 'success' },
  { name: 'English', percent: 70, color: 'warning' },
  { name: 'Spanish', percent: 80, color: 'danger' },
  { name: 'Japanese', percent: 85, color: 'primary' },
];

export const ACTIVITIES = [
  {
    title: 'First place in the chess tournament',
    text: 'Took part and won on Saturday',
    picture: portrait('students', '01'),
  },
  {
    title: 'Spoke at the science fair',
    text: 'Showed how rain is measured',
    picture: portrait('students', '02'),
  },
  {
    title: 'Took part in the district run',
    text: 'Ran five kilometres for the school',
    picture: portrait('students', '03'),
  },
  {
    title: 'Read to the youngest classes',
    text: 'Every Friday in the library',
    picture: portrait('students', '04'),
  },
];

/**
 * Describes one line of the task list. Everything but the tick is read-only, since toggling is the
 * one change the page makes.
 */
export interface DashboardTask {
  readonly title: string;
  readonly time: string;
  /**
   * These words are also the keys of TASK_COLORS, so a new status must be added in both places.
   */
  readonly status: 'Completed' | 'Inprogress' | 'Yet to Start';
  /**
   * Kept apart from status: at the start the two agree, but toggling changes this alone.
   */
  completed: boolean;
}

/**
 * Keyed by the union of statuses, so the compiler demands a colour for each one, unlike in
 * LEAVE_COLORS.
 */
export const TASK_COLORS: Record<DashboardTask['status'], BadgeColor> = {
  Completed: 'success',
  Inprogress: 'info',
  'Yet to Start': 'warning',
};

/** New ones for each visit. */
export const dashboardTasks = (): DashboardTask[] => [
  { title: 'Send Reminder to Students', time: '01:00 PM', status: 'Completed', completed: true },
  {
    title: 'Create Routine to new staff',
    time: '04:50 PM',
    status: 'Inprogress',
    completed: false,
  },
  {
    title: 'Extra Class Info to Students',
    time: '04:55 PM',
    status: 'Yet to Start',
    completed: false,
  },
  {
    title: 'Fees for Upcoming Academics',
    time: '04:55 PM',
    status: 'Yet to Start',
    completed: false,
  },
  { title: 'English - Essay on Visit', time: '05:55 PM', status: 'Yet to Start', completed: false },
];
