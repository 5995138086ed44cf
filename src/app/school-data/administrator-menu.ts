/**
 * The menu of `vadovo_admin` and `founder`, who see the sections that `shell/sidebar/menu-sections.ts` gives
 * them. The other roles have menus of their own in `shell/sidebar/role-menus.ts`.
 */
import { UserRole } from '../core/roles';
import { routes } from '../core/route-names';
import { SidebarMenuItem, SidebarSection } from './sidebar.model';

const ACCOUNTING: UserRole[] = ['accounting'];
const PLATFORM: UserRole[] = ['super_admin'];
const MONEY: UserRole[] = ['accounting', 'founder', 'vadovo_admin'];
const LEADERS: UserRole[] = ['vadovo_admin', 'founder'];
const ADMINS: UserRole[] = ['super_admin', 'vadovo_admin', 'founder'];
const EXAMINERS: UserRole[] = ['teacher', 'vadovo_admin', 'founder'];
const STAFF: UserRole[] = ['vadovo_admin', 'founder', 'accounting', 'teacher'];
const IMPORTERS: UserRole[] = ['super_admin', 'founder', 'accounting'];

/** Entries and a section that the accountants' own menu has too. */
export const PERSONNEL: readonly SidebarMenuItem[] = [
  {
    menuValue: 'sidebar.departments',
    icon: 'ti-layout-distribute-horizontal',
    route: routes.departments,
  },
  { menuValue: 'sidebar.designation', icon: 'ti-user-exclamation', route: routes.designation },
  {
    menuValue: 'sidebar.attendance',
    icon: 'ti-calendar-share',
    base: ['attendance'],
    subMenus: [
      { menuValue: 'sidebar.student_attendance', route: routes.studentAttendance },
      { menuValue: 'sidebar.teacher_attendance', route: routes.teachersAttendance },
      { menuValue: 'sidebar.staff_attendance', route: routes.staffAttendance },
    ],
  },
  {
    menuValue: 'sidebar.leaves',
    icon: 'ti-calendar-stats',
    base: ['leaves'],
    subMenus: [
      { menuValue: 'sidebar.list_of_leaves', route: routes.listLeaves },
      { menuValue: 'sidebar.approve_request', route: routes.approveRequest },
    ],
  },
  { menuValue: 'sidebar.holidays', icon: 'ti-briefcase', route: routes.holiday },
  { menuValue: 'sidebar.payroll', icon: 'ti-moneybag', route: routes.payRoll },
];

export const ANNOUNCEMENTS: SidebarSection = {
  tittle: 'sidebar.announcements',
  menu: [
    { menuValue: 'sidebar.notice_board', icon: 'ti-clipboard-data', route: routes.noticeBoard },
    { menuValue: 'sidebar.events', icon: 'ti-users', route: routes.events },
  ],
};

/** Every section of the application. */
export const sidebarData1: readonly SidebarSection[] = [
  {
    tittle: 'sidebar.espace_comptable',
    menu: [
      {
        menuValue: 'sidebar.vue_d_ensemble',
        icon: 'ti-layout-dashboard',
        route: routes.accountantHub,
        restrictToRoles: ACCOUNTING,
      },
      {
        menuValue: 'sidebar.nouvelle_inscription',
        icon: 'ti-notebook',
        route: routes.accountantEnrollmentWizard,
        restrictToRoles: ACCOUNTING,
      },
      {
        menuValue: 'sidebar.reinscriptions',
        icon: 'ti-refresh',
        route: routes.accountantReenroll,
        restrictToRoles: ACCOUNTING,
      },
      {
        menuValue: 'sidebar.paiements',
        icon: 'ti-cash',
        route: routes.accountantPayments,
        restrictToRoles: ACCOUNTING,
      },
      {
        menuValue: 'sidebar.impayes',
        icon: 'ti-alert-circle',
        route: routes.accountantOverdue,
        restrictToRoles: ACCOUNTING,
      },
      {
        menuValue: 'sidebar.compta_et_rapports',
        icon: 'ti-chart-line',
        base: ['compta-shortcuts'],
        restrictToRoles: ACCOUNTING,
        subMenus: [
          {
            menuValue: 'sidebar.mouvement_caisse',
            route: routes.dailyCashFlow,
            restrictToRoles: ACCOUNTING,
          },
          {
            menuValue: 'sidebar.bons_decaissement',
            route: routes.loanDisbursements,
            restrictToRoles: ACCOUNTING,
          },
          {
            menuValue: 'sidebar.factures',
            route: routes.accountsInvoices,
            restrictToRoles: ACCOUNTING,
          },
          {
            menuValue: 'sidebar.transactions',
            route: routes.transactions,
            restrictToRoles: ACCOUNTING,
          },
          {
            menuValue: 'sidebar.rapport_frais',
            route: routes.feesReport,
            restrictToRoles: ACCOUNTING,
          },
        ],
      },
    ],
  },
  {
    tittle: 'sidebar.main',
    menu: [
      {
        menuValue: 'sidebar.dashboard',
        icon: 'ti-layout-2',
        base: ['dashboard', 'index'],
        subMenus: [
          {
            menuValue: 'sidebar.super_admin_dashboard',
            route: routes.superAdminDashboard,
            restrictToRoles: PLATFORM,
          },
          {
            menuValue: 'sidebar.admin_dashboard',
            route: routes.adminDashboard,
            restrictToRoles: ['vadovo_admin'],
          },
          {
            menuValue: 'sidebar.founder_dashboard',
            route: routes.founderDashboard,
            restrictToRoles: ['founder'],
          },
          {
            menuValue: 'sidebar.teacher_dashboard',
            route: routes.teacherDashboard,
            restrictToRoles: ['teacher'],
          },
          {
            menuValue: 'sidebar.student_dashboard',
            route: routes.studentDashboard,
            restrictToRoles: ['student'],
          },
          {
            menuValue: 'sidebar.parent_dashboard',
            route: routes.parentDashboard,
            restrictToRoles: ['parent'],
          },
        ],
      },
      {
        menuValue: 'sidebar.application',
        icon: 'ti-layout-list',
        base: ['application'],
        subMenus: [
          { menuValue: 'sidebar.chat', route: routes.chat },
          { menuValue: 'sidebar.call', route: routes.audioCall },
          { menuValue: 'sidebar.calendar', route: routes.calendar },
          { menuValue: 'sidebar.email', route: routes.email },
          { menuValue: 'sidebar.to_do', route: routes.toDo },
          { menuValue: 'sidebar.notes', route: routes.notes },
          { menuValue: 'sidebar.file_manager', route: routes.fileManager },
        ],
      },
    ],
  },
  {
    tittle: 'sidebar.layout',
    menu: [
      { menuValue: 'sidebar.default', icon: 'ti-layout-sidebar', route: routes.layoutDefault },
      { menuValue: 'sidebar.mini', icon: 'ti-layout-align-left', route: routes.layoutMini },
      {
        menuValue: 'sidebar.rtl',
        icon: 'ti-text-direction-rtl',
        route: routes.layoutRtl,
        base: ['layout-rtl'],
      },
      { menuValue: 'sidebar.box', icon: 'ti-layout-distribute-vertical', route: routes.layoutBox },
      { menuValue: 'sidebar.dark', icon: 'ti-moon', route: routes.layoutDark },
    ],
  },
  {
    tittle: 'sidebar.peoples',
    menu: [
      {
        menuValue: 'sidebar.students',
        icon: 'ti-school',
        base: ['students'],
        subMenus: [
          { menuValue: 'sidebar.all_students', route: routes.studentsGrid },
          { menuValue: 'sidebar.student_list', route: routes.studentList },
          { menuValue: 'sidebar.student_details', route: routes.studentDetails },
          { menuValue: 'sidebar.student_promotion', route: routes.studentPromotion },
          {
            menuValue: 'sidebar.import_students',
            route: routes.studentImport,
            restrictToRoles: IMPORTERS,
          },
        ],
      },
      {
        menuValue: 'sidebar.parents',
        icon: 'ti-user-bolt',
        base: ['parents'],
        subMenus: [
          { menuValue: 'sidebar.all_parents', route: routes.parentGrid },
          { menuValue: 'sidebar.parent_list', route: routes.parentList },
        ],
      },
      {
        menuValue: 'sidebar.teachers',
        icon: 'ti-users',
        base: ['teachers'],
        subMenus: [
          { menuValue: 'sidebar.all_teachers', route: routes.teacherGrid },
          { menuValue: 'sidebar.teacher_list', route: routes.teachersList },
          { menuValue: 'sidebar.teacher_details', route: routes.teacherDetails },
          { menuValue: 'sidebar.routine', route: routes.teacherRoutine },
        ],
      },
    ],
  },
  {
    tittle: 'sidebar.academic',
    menu: [
      {
        menuValue: 'sidebar.vadovo_years',
        icon: 'ti-calendar',
        route: routes.vadovoYears,
        restrictToRoles: ADMINS,
      },
      {
        menuValue: 'sidebar.levels',
        icon: 'ti-stairs',
        route: routes.levels,
        restrictToRoles: ADMINS,
      },
      { menuValue: 'sidebar.classes', icon: 'ti-school-bell', route: routes.classes },
      { menuValue: 'sidebar.class_room', icon: 'ti-building', route: routes.classRoom },
      { menuValue: 'sidebar.subject', icon: 'ti-book', route: routes.classSubject },
      {
        menuValue: 'sidebar.class_subject_assignment',
        icon: 'ti-notebook',
        route: routes.classSubjectAssignment,
      },
      { menuValue: 'sidebar.time_table', icon: 'ti-table', route: routes.classTimeTable },
      { menuValue: 'sidebar.home_work', icon: 'ti-license', route: routes.classHomeWork },
      { menuValue: 'sidebar.smart_courses', icon: 'ti-book-2', route: routes.smartCourses },
      {
        menuValue: 'sidebar.teacher_ai_assistance',
        icon: 'ti-robot',
        route: routes.teacherAssistance,
        restrictToRoles: LEADERS,
      },
      {
        menuValue: 'sidebar.examinations',
        icon: 'ti-hexagonal-prism-plus',
        base: ['examinations'],
        subMenus: [
          { menuValue: 'sidebar.exam', route: routes.examList, restrictToRoles: EXAMINERS },
          {
            menuValue: 'sidebar.exam_schedule',
            route: routes.examSchedule,
            restrictToRoles: EXAMINERS,
          },
          { menuValue: 'sidebar.grade', route: routes.grade, restrictToRoles: EXAMINERS },
          {
            menuValue: 'sidebar.exam_attendance',
            route: routes.examAttendance,
            restrictToRoles: EXAMINERS,
          },
          {
            menuValue: 'sidebar.exam_results',
            route: routes.examResults,
            restrictToRoles: EXAMINERS,
          },
          {
            menuValue: 'sidebar.marks_entry',
            route: routes.marksEntry,
            restrictToRoles: EXAMINERS,
          },
          {
            menuValue: 'sidebar.grading_rubrics',
            route: routes.gradingRubrics,
            restrictToRoles: LEADERS,
          },
          {
            menuValue: 'sidebar.grading_audit',
            route: routes.gradingAudit,
            restrictToRoles: EXAMINERS,
          },
        ],
      },
      { menuValue: 'sidebar.report_cards', icon: 'ti-report', route: routes.reportCards },
      { menuValue: 'sidebar.reason', icon: 'ti-lifebuoy', route: routes.academicReasons },
    ],
  },
  {
    tittle: 'sidebar.management',
    menu: [
      {
        menuValue: 'sidebar.fees_collection',
        icon: 'ti-report-money',
        base: ['fees-collection'],
        restrictToRoles: MONEY,
        subMenus: [
          { menuValue: 'sidebar.fees_group', route: routes.feesGroup, restrictToRoles: MONEY },
          { menuValue: 'sidebar.fees_type', route: routes.feesType, restrictToRoles: MONEY },
          { menuValue: 'sidebar.fees_master', route: routes.feesMaster, restrictToRoles: MONEY },
          { menuValue: 'sidebar.fees_assign', route: routes.feesAssign, restrictToRoles: MONEY },
          { menuValue: 'sidebar.collect_fees', route: routes.collectFees, restrictToRoles: MONEY },
        ],
      },
      {
        menuValue: 'sidebar.library',
        icon: 'ti-notebook',
        base: ['library'],
        subMenus: [
          { menuValue: 'sidebar.library_members', route: routes.libraryMembers },
          { menuValue: 'sidebar.books', route: routes.books },
          { menuValue: 'sidebar.issue_book', route: routes.issueBook },
          { menuValue: 'sidebar.return', route: routes.returnBook },
        ],
      },
      { menuValue: 'sidebar.sports', icon: 'ti-run', route: routes.sports },
      { menuValue: 'sidebar.players', icon: 'ti-play-football', route: routes.players },
      {
        menuValue: 'sidebar.hostel',
        icon: 'ti-building-fortress',
        base: ['hostel'],
        subMenus: [
          { menuValue: 'sidebar.hostel_list', route: routes.hostelList },
          { menuValue: 'sidebar.hostel_rooms', route: routes.hostelRooms },
          { menuValue: 'sidebar.room_type', route: routes.hostelRoomType },
        ],
      },
      {
        menuValue: 'sidebar.transport',
        icon: 'ti-bus',
        base: ['transport'],
        subMenus: [
          { menuValue: 'sidebar.routes', route: routes.transportRoutes },
          { menuValue: 'sidebar.pickup_points', route: routes.transportPickupPoints },
          { menuValue: 'sidebar.vehicle_drivers', route: routes.transportVehicleDrivers },
          { menuValue: 'sidebar.vehicle', route: routes.transportVehicle },
          { menuValue: 'sidebar.assign_vehicle', route: routes.transportAssignVehicle },
        ],
      },
    ],
  },
  {
    tittle: 'sidebar.hrm',
    menu: [
      { menuValue: 'sidebar.staffs', icon: 'ti-users-group', route: routes.staffList },
      {
        menuValue: 'sidebar.invite_user',
        icon: 'ti-user-plus',
        route: routes.inviteVadovoUser,
        restrictToRoles: ADMINS,
      },
      ...PERSONNEL,
    ],
  },
  {
    tittle: 'sidebar.finance_accounts',
    menu: [
      {
        menuValue: 'sidebar.accounts',
        icon: 'ti-swipe',
        base: ['Blog', 'accounts'],
        restrictToRoles: ACCOUNTING,
        subMenus: [
          {
            menuValue: 'sidebar.mouvement_caisse',
            route: routes.dailyCashFlow,
            restrictToRoles: ACCOUNTING,
          },
          { menuValue: 'sidebar.expenses', route: routes.expenses, restrictToRoles: ACCOUNTING },
          {
            menuValue: 'sidebar.expense_category',
            route: routes.expensesCategory,
            restrictToRoles: ACCOUNTING,
          },
          { menuValue: 'sidebar.income', route: routes.income, restrictToRoles: ACCOUNTING },
          {
            menuValue: 'sidebar.invoices',
            route: routes.accountsInvoices,
            restrictToRoles: ACCOUNTING,
          },
          { menuValue: 'sidebar.invoice_view', route: routes.invoice, restrictToRoles: ACCOUNTING },
          {
            menuValue: 'sidebar.transactions_2',
            route: routes.transactions,
            restrictToRoles: ACCOUNTING,
          },
        ],
      },
    ],
  },
  ANNOUNCEMENTS,
  {
    tittle: 'sidebar.reports',
    menu: [
      {
        menuValue: 'sidebar.attendance_report',
        icon: 'ti-calendar-due',
        route: routes.attendanceReport,
        base: [
          'attendance-report',
          'student-attendance-type',
          'daily-attendance',
          'student-day-wise',
          'teacher-day-wise',
          'teacher-report',
          'staff-day-wise',
          'staff-report',
        ],
      },
      { menuValue: 'sidebar.class_report', icon: 'ti-graph', route: routes.classReport },
      {
        menuValue: 'sidebar.student_report',
        icon: 'ti-chart-infographic',
        route: routes.studentReport,
      },
      { menuValue: 'sidebar.grade_report', icon: 'ti-calendar-x', route: routes.gradeReport },
      { menuValue: 'sidebar.leave_report', icon: 'ti-line', route: routes.leaveReport },
      {
        menuValue: 'sidebar.fees_report',
        icon: 'ti-mask',
        route: routes.feesReport,
        restrictToRoles: ACCOUNTING,
      },
    ],
  },
  {
    tittle: 'sidebar.user_management',
    menu: [
      { menuValue: 'sidebar.users', icon: 'ti-users', route: routes.users },
      {
        menuValue: 'sidebar.roles_permissions',
        icon: 'ti-navigation-cog',
        route: routes.rolesPermission,
      },
      {
        menuValue: 'sidebar.delete_account_request',
        icon: 'ti-flag-question',
        route: routes.deleteAccount,
      },
    ],
  },
  {
    tittle: 'sidebar.membership',
    menu: [
      {
        menuValue: 'sidebar.membership_plans',
        icon: 'ti-page-break',
        route: routes.membershipPlans,
      },
      {
        menuValue: 'sidebar.membership_addons',
        icon: 'ti-page-break',
        route: routes.membershipAddons,
      },
      {
        menuValue: 'sidebar.transactions_3',
        icon: 'ti-page-break',
        route: routes.membershipTransactions,
      },
    ],
  },
  {
    tittle: 'sidebar.content',
    menu: [
      { menuValue: 'sidebar.pages', icon: 'ti-page-break', route: routes.pagesMain },
      {
        menuValue: 'sidebar.blog',
        icon: 'ti-map-pin-pin',
        base: ['Blog', 'expense'],
        subMenus: [
          { menuValue: 'sidebar.all_blogs', route: routes.allBlog },
          { menuValue: 'sidebar.categories', route: routes.blogCategories },
          { menuValue: 'sidebar.comments', route: routes.blogComments },
          { menuValue: 'sidebar.tags', route: routes.blogTags },
        ],
      },
      {
        menuValue: 'sidebar.location',
        icon: 'ti-map-pin-pin',
        base: ['location'],
        subMenus: [
          { menuValue: 'sidebar.countries', route: routes.countries },
          { menuValue: 'sidebar.states', route: routes.states },
          { menuValue: 'sidebar.cities', route: routes.cities },
        ],
      },
      { menuValue: 'sidebar.testimonials', icon: 'ti-quote', route: routes.testimonials },
      { menuValue: 'sidebar.faq', icon: 'ti-question-mark', route: routes.faq },
    ],
  },
  {
    tittle: 'sidebar.support',
    menu: [
      {
        menuValue: 'sidebar.contact_messages',
        icon: 'ti-page-break',
        route: routes.contactMessages,
      },
      { menuValue: 'sidebar.tickets', icon: 'ti-ticket', route: routes.ticketsList },
    ],
  },
  {
    tittle: 'sidebar.pages_2',
    menu: [
      { menuValue: 'sidebar.profile', icon: 'ti-apps', route: routes.profile },
      {
        menuValue: 'sidebar.profile_settings',
        icon: 'ti-user-cog',
        route: routes.profileSettings,
        restrictToRoles: STAFF,
      },
      {
        menuValue: 'sidebar.security_settings',
        icon: 'ti-shield-lock',
        route: routes.securitySettings,
        restrictToRoles: STAFF,
      },
      {
        menuValue: 'sidebar.notifications_settings',
        icon: 'ti-bell',
        route: routes.notificationsSettings,
        restrictToRoles: STAFF,
      },
      {
        menuValue: 'sidebar.authentication',
        icon: 'ti-lock-square-rounded',
        restrictToRoles: PLATFORM,
        subMenus: [
          {
            menuValue: 'sidebar.login',
            subMenus: [
              { menuValue: 'sidebar.cover', route: routes.login },
              { menuValue: 'sidebar.illustration', route: routes.login2 },
              { menuValue: 'sidebar.basic', route: routes.login3 },
            ],
          },
          {
            menuValue: 'sidebar.register',
            subMenus: [
              { menuValue: 'sidebar.cover_2', route: routes.register },
              { menuValue: 'sidebar.illustration_2', route: routes.register2 },
              { menuValue: 'sidebar.basic_2', route: routes.register3 },
            ],
          },
          {
            menuValue: 'sidebar.forgot_password',
            subMenus: [
              { menuValue: 'sidebar.cover_3', route: routes.forgotPassword },
              { menuValue: 'sidebar.illustration_3', route: routes.forgotPassword2 },
              { menuValue: 'sidebar.basic_3', route: routes.forgotPassword3 },
            ],
          },
          {
            menuValue: 'sidebar.reset_password',
            subMenus: [
              { menuValue: 'sidebar.cover_4', route: routes.resetPassword },
              { menuValue: 'sidebar.illustration_4', route: routes.resetPassword2 },
              { menuValue: 'sidebar.basic_4', route: routes.resetPassword3 },
            ],
          },
          {
            menuValue: 'sidebar.email_verification',
            subMenus: [
              { menuValue: 'sidebar.cover_5', route: routes.emailVerification },
              { menuValue: 'sidebar.illustration_5', route: routes.emailVerification2 },
              { menuValue: 'sidebar.basic_5', route: routes.emailVerification3 },
            ],
          },
          {
            menuValue: 'sidebar.2_step_verification',
            subMenus: [
              { menuValue: 'sidebar.cover_6', route: routes.twoStepVerification },
              { menuValue: 'sidebar.illustration_6', route: routes.twoStepVerification2 },
              { menuValue: 'sidebar.basic_6', route: routes.twoStepVerification3 },
            ],
          },
          { menuValue: 'sidebar.lock_screen', route: routes.lockScreen },
        ],
      },
      {
        menuValue: 'sidebar.error_pages',
        icon: 'ti-error-404',
        subMenus: [
          { menuValue: 'sidebar.404_error', route: routes.error404 },
          { menuValue: 'sidebar.500_error', route: routes.error500 },
        ],
      },
      { menuValue: 'sidebar.blank_page', icon: 'ti-apps', route: routes.blankPage, base: [] },
      {
        menuValue: 'sidebar.coming_soon',
        icon: 'ti-device-laptop',
        route: routes.comingSoon,
        base: [],
        restrictToRoles: PLATFORM,
      },
      {
        menuValue: 'sidebar.under_maintenance',
        icon: 'ti-moneybag',
        route: routes.underMaintenance,
        base: [],
        restrictToRoles: PLATFORM,
      },
    ],
  },
  {
    tittle: 'sidebar.settings',
    menu: [
      {
        menuValue: 'sidebar.general_settings',
        icon: 'ti-settings-cog',
        base: ['general-settings'],
        restrictToRoles: PLATFORM,
        subMenus: [
          {
            menuValue: 'sidebar.profile_settings',
            route: routes.profileSettings,
            restrictToRoles: PLATFORM,
          },
          {
            menuValue: 'sidebar.security_settings',
            route: routes.securitySettings,
            restrictToRoles: PLATFORM,
          },
          {
            menuValue: 'sidebar.notifications_settings',
            route: routes.notificationsSettings,
            restrictToRoles: PLATFORM,
          },
          {
            menuValue: 'sidebar.connected_apps',
            route: routes.connectedApps,
            restrictToRoles: PLATFORM,
          },
        ],
      },
      {
        menuValue: 'sidebar.website_settings',
        icon: 'ti-world-cog',
        base: ['website-settings'],
        restrictToRoles: PLATFORM,
        subMenus: [
          { menuValue: 'sidebar.company_settings', route: routes.companySettings },
          { menuValue: 'sidebar.localization', route: routes.localization },
          { menuValue: 'sidebar.prefixes', route: routes.prefixes },
          { menuValue: 'sidebar.preference', route: routes.preferences },
          { menuValue: 'sidebar.social_authentication', route: routes.socialAuthentication },
          { menuValue: 'sidebar.language', route: routes.language },
        ],
      },
      {
        menuValue: 'sidebar.app_settings',
        icon: 'ti-apps',
        base: ['app-settings'],
        restrictToRoles: PLATFORM,
        subMenus: [
          { menuValue: 'sidebar.invoice_settings', route: routes.invoiceSettings },
          { menuValue: 'sidebar.custom_fields', route: routes.customFields },
        ],
      },
      {
        menuValue: 'sidebar.system_settings',
        icon: 'ti-device-laptop',
        base: ['system-settings'],
        restrictToRoles: PLATFORM,
        subMenus: [
          { menuValue: 'sidebar.email_settings', route: routes.emailSettings },
          { menuValue: 'sidebar.email_templates', route: routes.emailTemplates },
          { menuValue: 'sidebar.sms_settings', route: routes.smsSettings },
          { menuValue: 'sidebar.otp', route: routes.otpSettings },
          { menuValue: 'sidebar.gdpr_cookies', route: routes.gdprCookies },
        ],
      },
      {
        menuValue: 'sidebar.financial_settings',
        icon: 'ti-moneybag',
        base: ['financial-settings'],
        restrictToRoles: PLATFORM,
        subMenus: [
          {
            menuValue: 'sidebar.payment_gateways',
            route: routes.paymentGateway,
            restrictToRoles: PLATFORM,
          },
          { menuValue: 'sidebar.tax_rates', route: routes.taxRates, restrictToRoles: PLATFORM },
        ],
      },
      {
        menuValue: 'sidebar.academic_settings',
        icon: 'ti-flag-cog',
        base: ['academic-settings'],
        restrictToRoles: PLATFORM,
        subMenus: [
          { menuValue: 'sidebar.vadovo_settings', route: routes.vadovoSettings },
          { menuValue: 'sidebar.religion', route: routes.religion },
        ],
      },
      {
        menuValue: 'sidebar.other_settings',
        icon: 'ti-flag-cog',
        base: ['other-settings'],
        restrictToRoles: PLATFORM,
        subMenus: [
          { menuValue: 'sidebar.storage', route: routes.storage },
          { menuValue: 'sidebar.ban_ip_address', route: routes.banIpAddress },
        ],
      },
    ],
  },
  {
    tittle: 'sidebar.ui_interface',
    menu: [
      {
        menuValue: 'sidebar.base_ui',
        icon: 'ti-hierarchy-2',
        base: ['base-ui'],
        subMenus: [
          { menuValue: 'sidebar.alerts', route: routes.alerts },
          { menuValue: 'sidebar.accordion', route: routes.uiAccordion },
          { menuValue: 'sidebar.avatar', route: routes.uiAvatar },
          { menuValue: 'sidebar.badges', route: routes.uiBadges },
          { menuValue: 'sidebar.buttons', route: routes.uiButtons },
          { menuValue: 'sidebar.button_group', route: routes.uiButtonsGroup },
          { menuValue: 'sidebar.breadcrumb', route: routes.uiBreadcrumb },
          { menuValue: 'sidebar.card', route: routes.uiCards },
          { menuValue: 'sidebar.carousel', route: routes.uiCarousel },
          { menuValue: 'sidebar.collapse', route: routes.uiCollapse },
          { menuValue: 'sidebar.dropdowns', route: routes.uiDropdowns },
          { menuValue: 'sidebar.grid', route: routes.uiGrid },
          { menuValue: 'sidebar.images', route: routes.uiImages },
          { menuValue: 'sidebar.links', route: routes.uiLinks },
          { menuValue: 'sidebar.list_group', route: routes.uiListGroup },
          { menuValue: 'sidebar.modals', route: routes.uiModals },
          { menuValue: 'sidebar.offcanvas', route: routes.uiOffcanvas },
          { menuValue: 'sidebar.pagination', route: routes.uiPagination },
          { menuValue: 'sidebar.progress', route: routes.uiProgress },
          { menuValue: 'sidebar.placeholders', route: routes.uiPlaceholders },
          { menuValue: 'sidebar.spinner', route: routes.uiSpinner },
          { menuValue: 'sidebar.tabs', route: routes.uiNavTabs },
          { menuValue: 'sidebar.tooltips', route: routes.uiTooltips },
          { menuValue: 'sidebar.typography', route: routes.uiTypography },
        ],
      },
      {
        menuValue: 'sidebar.advanced_ui',
        icon: 'ti-hierarchy-3',
        base: ['advanced-ui'],
        subMenus: [
          { menuValue: 'sidebar.clipboard', route: routes.clipboard },
          { menuValue: 'sidebar.drag_drop', route: routes.dragDrop },
          { menuValue: 'sidebar.scrollbar', route: routes.scrollbar },
          { menuValue: 'sidebar.lightbox', route: routes.uiLightbox },
        ],
      },
      {
        menuValue: 'sidebar.charts',
        icon: 'ti-chart-line',
        base: ['charts'],
        subMenus: [
          { menuValue: 'sidebar.apex_charts', route: routes.chartApex },
          { menuValue: 'sidebar.prime_ng_charts', route: routes.chartPrime },
        ],
      },
      {
        menuValue: 'sidebar.icons',
        icon: 'ti-icons',
        base: ['icons'],
        subMenus: [
          { menuValue: 'sidebar.fontawesome_icons', route: routes.iconFontAwesome },
          { menuValue: 'sidebar.feather_icons', route: routes.iconFeather },
          { menuValue: 'sidebar.ionic_icons', route: routes.iconIonic },
          { menuValue: 'sidebar.material_icons', route: routes.iconMaterial },
          { menuValue: 'sidebar.pe7_icons', route: routes.iconPe7 },
          { menuValue: 'sidebar.simpleline_icons', route: routes.iconSimpleline },
          { menuValue: 'sidebar.themify_icons', route: routes.iconThemify },
          { menuValue: 'sidebar.weather_icons', route: routes.iconWeather },
          { menuValue: 'sidebar.typicon_icons', route: routes.iconTypicon },
          { menuValue: 'sidebar.flag_icons', route: routes.iconFlag },
        ],
      },
      {
        menuValue: 'sidebar.forms',
        icon: 'ti-input-search',
        base: ['forms'],
        subMenus: [
          {
            menuValue: 'sidebar.form_elements',
            page: [
              'form-basic-inputs',
              'form-checkbox-radios',
              'form-input-groups',
              'form-grid-gutters',
              'form-select',
              'form-mask',
              'form-fileupload',
              'form-elements',
            ],
            subMenus: [
              { menuValue: 'sidebar.basic_inputs', route: routes.formBasicInputs },
              { menuValue: 'sidebar.checkbox_radios', route: routes.formCheckboxRadios },
              { menuValue: 'sidebar.input_groups', route: routes.formInputsGroups },
              { menuValue: 'sidebar.grid_gutters', route: routes.formGridGutters },
              { menuValue: 'sidebar.form_select', route: routes.formSelect },
              { menuValue: 'sidebar.input_masks', route: routes.formMask },
              { menuValue: 'sidebar.file_uploads', route: routes.formFileUpload },
            ],
          },
          {
            menuValue: 'sidebar.layouts',
            page: ['form-horizontal', 'form-vertical', 'form-floating-labels'],
            subMenus: [
              { menuValue: 'sidebar.horizontal_form', route: routes.formHorizontal },
              { menuValue: 'sidebar.vertical_form', route: routes.formVertical },
              { menuValue: 'sidebar.floating_labels', route: routes.formFloatingLabels },
            ],
          },
          { menuValue: 'sidebar.form_validation', route: routes.formValidation },
        ],
      },
      {
        menuValue: 'sidebar.tables',
        icon: 'ti-table-plus',
        base: ['table'],
        subMenus: [
          { menuValue: 'sidebar.basic_tables', route: routes.basicTable },
          { menuValue: 'sidebar.data_table', route: routes.dataTable },
        ],
      },
    ],
  },
  {
    tittle: 'sidebar.help',
    menu: [
      {
        menuValue: 'sidebar.multi_level',
        icon: 'ti-menu-2',
        restrictToRoles: PLATFORM,
        subMenus: [
          { menuValue: 'sidebar.level_1_1' },
          {
            menuValue: 'sidebar.level_1_2',
            subMenus: [
              { menuValue: 'sidebar.level_2_1' },
              {
                menuValue: 'sidebar.level_2_2',
                subMenus: [{ menuValue: 'sidebar.level_3_1' }, { menuValue: 'sidebar.level_3_2' }],
              },
            ],
          },
        ],
      },
    ],
  },
];
