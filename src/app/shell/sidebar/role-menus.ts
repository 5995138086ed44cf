import { UserRole } from '../../core/roles';
import { routes } from '../../core/route-names';
import { ANNOUNCEMENTS, PERSONNEL } from '../../school-data/administrator-menu';
import { SidebarSection } from '../../school-data/sidebar.model';

/** The menus of the roles that have one of their own. */
export const ROLE_MENUS: Partial<Record<UserRole, readonly SidebarSection[]>> = {
  super_admin: [
    {
      tittle: 'sidebar.main',
      menu: [
        {
          menuValue: 'sidebar.dashboard',
          icon: 'ti-layout-2',
          base: ['dashboard', 'super-admin-dashboard'],
          subMenus: [
            { menuValue: 'sidebar.super_admin_dashboard', route: routes.superAdminDashboard },
          ],
        },
      ],
    },
    {
      tittle: 'sidebar.super_section_global',
      menu: [
        { menuValue: 'sidebar.sa_schools', icon: 'ti-school', route: routes.platformVadovos },
        {
          menuValue: 'sidebar.sa_subscription_plans',
          icon: 'ti-crown',
          route: routes.membershipPlans,
        },
        {
          menuValue: 'sidebar.sa_payment_gateways',
          icon: 'ti-credit-card',
          route: routes.paymentGateway,
        },
        {
          menuValue: 'sidebar.sa_coupons_offers',
          icon: 'ti-rosette-discount',
          route: routes.membershipAddons,
        },
      ],
    },
    {
      tittle: 'sidebar.super_section_users',
      menu: [
        { menuValue: 'sidebar.sa_users', icon: 'ti-users-group', route: routes.users },
        {
          menuValue: 'sidebar.sa_roles_permissions',
          icon: 'ti-shield-lock',
          route: routes.rolesPermission,
        },
        { menuValue: 'sidebar.sa_activities', icon: 'ti-activity', route: routes.platformAudit },
      ],
    },
    {
      tittle: 'sidebar.super_section_support',
      menu: [
        { menuValue: 'sidebar.sa_support_tickets', icon: 'ti-ticket', route: routes.ticketsList },
        {
          menuValue: 'sidebar.sa_notice_board',
          icon: 'ti-speakerphone',
          route: routes.noticeBoard,
        },
        {
          menuValue: 'sidebar.sa_notifications_settings',
          icon: 'ti-bell',
          route: routes.notificationsSettings,
        },
      ],
    },
    {
      tittle: 'sidebar.super_section_settings',
      menu: [
        {
          menuValue: 'sidebar.sa_system_settings',
          icon: 'ti-settings',
          route: routes.emailSettings,
        },
        { menuValue: 'sidebar.sa_integrations', icon: 'ti-plug', route: routes.connectedApps },
        { menuValue: 'sidebar.sa_backups', icon: 'ti-database', route: routes.storage },
      ],
    },
  ],
  accounting: [
    {
      tittle: 'sidebar.espace_comptable',
      menu: [
        {
          menuValue: 'sidebar.vue_d_ensemble',
          icon: 'ti-layout-dashboard',
          route: routes.accountantHub,
        },
        {
          menuValue: 'sidebar.nouvelle_inscription',
          icon: 'ti-notebook',
          route: routes.accountantEnrollmentWizard,
        },
        {
          menuValue: 'sidebar.reinscriptions',
          icon: 'ti-refresh',
          route: routes.accountantReenroll,
        },
        { menuValue: 'sidebar.paiements', icon: 'ti-cash', route: routes.accountantPayments },
        { menuValue: 'sidebar.impayes', icon: 'ti-alert-circle', route: routes.accountantOverdue },
        {
          menuValue: 'sidebar.compta_et_rapports',
          icon: 'ti-chart-line',
          base: ['accounts'],
          subMenus: [
            { menuValue: 'sidebar.mouvement_caisse', route: routes.dailyCashFlow },
            { menuValue: 'sidebar.bons_decaissement', route: routes.loanDisbursements },
            { menuValue: 'sidebar.factures', route: routes.accountsInvoices },
            { menuValue: 'sidebar.transactions', route: routes.transactions },
            { menuValue: 'sidebar.rapport_frais', route: routes.feesReport },
          ],
        },
      ],
    },
    {
      tittle: 'sidebar.accountant_contacts_section',
      menu: [
        {
          menuValue: 'sidebar.students',
          icon: 'ti-school',
          base: ['students'],
          subMenus: [
            { menuValue: 'sidebar.student_list', route: routes.studentList },
            { menuValue: 'sidebar.all_students', route: routes.studentsGrid },
            { menuValue: 'sidebar.fees_collection', route: routes.studentFees },
            { menuValue: 'sidebar.student_promotion', route: routes.studentPromotion },
            { menuValue: 'sidebar.import_students', route: routes.studentImport },
          ],
        },
        {
          menuValue: 'sidebar.teachers',
          icon: 'ti-users',
          base: ['teachers'],
          subMenus: [
            { menuValue: 'sidebar.teacher_list', route: routes.teachersList },
            { menuValue: 'sidebar.all_teachers', route: routes.teacherGrid },
          ],
        },
        {
          menuValue: 'sidebar.parents',
          icon: 'ti-user-bolt',
          base: ['parents'],
          subMenus: [
            { menuValue: 'sidebar.parent_list', route: routes.parentList },
            { menuValue: 'sidebar.all_parents', route: routes.parentGrid },
          ],
        },
      ],
    },
    {
      tittle: 'sidebar.management',
      menu: [
        {
          menuValue: 'sidebar.fees_collection',
          icon: 'ti-report-money',
          base: ['fees-collection'],
          subMenus: [
            { menuValue: 'sidebar.fees_group', route: routes.feesGroup },
            { menuValue: 'sidebar.fees_type', route: routes.feesType },
            { menuValue: 'sidebar.fees_master', route: routes.feesMaster },
            { menuValue: 'sidebar.fees_assign', route: routes.feesAssign },
            { menuValue: 'sidebar.collect_fees', route: routes.collectFees },
          ],
        },
      ],
    },
    {
      tittle: 'sidebar.hrm',
      menu: [
        { menuValue: 'sidebar.staffs', icon: 'ti-users-group', route: routes.staffList },
        ...PERSONNEL,
      ],
    },
    {
      tittle: 'sidebar.finance_accounts',
      menu: [
        {
          menuValue: 'sidebar.accounts',
          icon: 'ti-swipe',
          base: ['accounts'],
          subMenus: [
            { menuValue: 'sidebar.mouvement_caisse', route: routes.dailyCashFlow },
            { menuValue: 'sidebar.expenses', route: routes.expenses },
            { menuValue: 'sidebar.expense_category', route: routes.expensesCategory },
            { menuValue: 'sidebar.income', route: routes.income },
            { menuValue: 'sidebar.invoices', route: routes.accountsInvoices },
            { menuValue: 'sidebar.invoice_view', route: routes.invoice },
            { menuValue: 'sidebar.transactions_2', route: routes.transactions },
          ],
        },
      ],
    },
    ANNOUNCEMENTS,
    {
      tittle: 'sidebar.pages_2',
      menu: [
        { menuValue: 'sidebar.profile', icon: 'ti-apps', route: routes.profile },
        {
          menuValue: 'sidebar.profile_settings',
          icon: 'ti-user-cog',
          route: routes.profileSettings,
        },
        {
          menuValue: 'sidebar.vadovo_settings',
          icon: 'ti-building-estate',
          route: routes.vadovoSettings,
        },
        {
          menuValue: 'sidebar.security_settings',
          icon: 'ti-shield-lock',
          route: routes.securitySettings,
        },
        {
          menuValue: 'sidebar.notifications_settings',
          icon: 'ti-bell',
          route: routes.notificationsSettings,
        },
      ],
    },
  ],
  student: [
    {
      tittle: 'sidebar.student.section_main',
      menu: [
        {
          menuValue: 'sidebar.student.dashboard',
          icon: 'ti-layout-dashboard',
          route: routes.studentDashboard,
        },
      ],
    },
    {
      tittle: 'sidebar.student.section_schooling',
      menu: [
        { menuValue: 'sidebar.student.my_courses', icon: 'ti-book-2', route: routes.smartCourses },
        {
          menuValue: 'sidebar.student.timetable',
          icon: 'ti-calendar',
          route: routes.classTimeTable,
        },
        {
          menuValue: 'sidebar.student.homework_eval',
          icon: 'ti-license',
          route: routes.myHomeWork,
        },
        {
          menuValue: 'sidebar.student.grades',
          icon: 'ti-report-analytics',
          route: routes.reportCards,
        },
        {
          menuValue: 'sidebar.student.absences',
          icon: 'ti-calendar-off',
          route: routes.studentAttendance,
        },
        { menuValue: 'sidebar.student.results', icon: 'ti-chart-bar', route: routes.studentResult },
      ],
    },
    {
      tittle: 'sidebar.student.section_resources',
      menu: [
        { menuValue: 'sidebar.student.documents', icon: 'ti-file-text', route: routes.fileManager },
        { menuValue: 'sidebar.student.library', icon: 'ti-books', route: routes.books },
        { menuValue: 'sidebar.student.videos', icon: 'ti-video', route: routes.smartCourses },
      ],
    },
    {
      tittle: 'sidebar.student.section_communication',
      menu: [
        {
          menuValue: 'sidebar.student.announcements',
          icon: 'ti-speakerphone',
          route: routes.noticeBoard,
        },
        { menuValue: 'sidebar.student.messages', icon: 'ti-message', route: routes.chat },
      ],
    },
    {
      tittle: 'sidebar.student.section_account',
      menu: [
        { menuValue: 'sidebar.student.my_profile', icon: 'ti-user', route: routes.profile },
        {
          menuValue: 'sidebar.student.settings',
          icon: 'ti-settings',
          route: routes.profileSettings,
        },
      ],
    },
  ],
  teacher: [
    {
      tittle: 'sidebar.teacher.section_main',
      menu: [
        {
          menuValue: 'sidebar.teacher.dashboard',
          icon: 'ti-layout-dashboard',
          route: routes.teacherDashboard,
        },
      ],
    },
    {
      tittle: 'sidebar.teacher.section_teaching',
      menu: [
        { menuValue: 'sidebar.teacher.my_classes', icon: 'ti-school-bell', route: routes.classes },
        { menuValue: 'sidebar.teacher.homework', icon: 'ti-license', route: routes.classHomeWork },
        {
          menuValue: 'sidebar.teacher.marks_entry',
          icon: 'ti-table-plus',
          route: routes.marksEntry,
        },
        {
          menuValue: 'sidebar.teacher.report_cards',
          icon: 'ti-report-analytics',
          route: routes.reportCards,
        },
        {
          menuValue: 'sidebar.teacher.smart_courses',
          icon: 'ti-book-2',
          route: routes.smartCourses,
        },
        {
          menuValue: 'sidebar.teacher.timetable_view',
          icon: 'ti-calendar',
          route: routes.classTimeTable,
        },
        {
          menuValue: 'sidebar.teacher.teaching_hours',
          icon: 'ti-clock',
          route: routes.teachersCourses,
        },
      ],
    },
    {
      tittle: 'sidebar.teacher.section_students',
      menu: [
        { menuValue: 'sidebar.teacher.students_list', icon: 'ti-users', route: routes.studentList },
        {
          menuValue: 'sidebar.teacher.student_attendance',
          icon: 'ti-calendar-check',
          route: routes.studentAttendance,
        },
      ],
    },
    {
      tittle: 'sidebar.teacher.section_communication',
      menu: [
        {
          menuValue: 'sidebar.teacher.announcements',
          icon: 'ti-speakerphone',
          route: routes.noticeBoard,
        },
        { menuValue: 'sidebar.teacher.messages', icon: 'ti-message', route: routes.chat },
        {
          menuValue: 'sidebar.teacher.ai_assistance',
          icon: 'ti-robot',
          route: routes.teacherAssistance,
        },
      ],
    },
    {
      tittle: 'sidebar.teacher.section_account',
      menu: [
        { menuValue: 'sidebar.teacher.my_profile', icon: 'ti-user', route: routes.profile },
        {
          menuValue: 'sidebar.teacher.settings',
          icon: 'ti-settings',
          route: routes.profileSettings,
        },
      ],
    },
  ],
  parent: [
    {
      tittle: 'sidebar.parent.section_main',
      menu: [
        {
          menuValue: 'sidebar.parent.dashboard',
          icon: 'ti-layout-dashboard',
          route: routes.parentDashboard,
        },
        {
          menuValue: 'sidebar.parent.fees_payment',
          icon: 'ti-wallet',
          route: routes.parentFeesPayment,
        },
      ],
    },
    {
      tittle: 'sidebar.parent.section_schooling',
      menu: [
        { menuValue: 'sidebar.parent.homework', icon: 'ti-license', route: routes.myHomeWork },
        {
          menuValue: 'sidebar.parent.announcements',
          icon: 'ti-speakerphone',
          route: routes.noticeBoard,
        },
        // On a phone the header has no room for it.
        { menuValue: 'sidebar.parent.messages', icon: 'ti-message', route: routes.chat },
      ],
    },
    {
      tittle: 'sidebar.parent.section_account',
      menu: [{ menuValue: 'sidebar.parent.my_profile', icon: 'ti-user', route: routes.profile }],
    },
  ],
};
