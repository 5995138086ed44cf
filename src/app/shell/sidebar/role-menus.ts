import { UserRole } from '../../core/roles';
import { routes } from '../../core/route-names';
import { ANNOUNCEMENTS, PERSONNEL } from '../../school-data/administrator-menu';
import { group, link, SidebarSection } from '../../school-data/sidebar.model';

/** The menus of the roles that have one of their own. */
export const ROLE_MENUS: Partial<Record<UserRole, readonly SidebarSection[]>> = {
  super_admin: [
    {
      tittle: 'sidebar.main',
      menu: [
        group('sidebar.dashboard', 'ti-layout-2', 'dashboard super-admin-dashboard', [
          link('sidebar.super_admin_dashboard', routes.superAdminDashboard),
        ]),
      ],
    },
    {
      tittle: 'sidebar.super_section_global',
      menu: [
        link('sidebar.sa_schools', routes.platformVadovos, 'ti-school'),
        link('sidebar.sa_subscription_plans', routes.membershipPlans, 'ti-crown'),
        link('sidebar.sa_payment_gateways', routes.paymentGateway, 'ti-credit-card'),
        link('sidebar.sa_coupons_offers', routes.membershipAddons, 'ti-rosette-discount'),
      ],
    },
    {
      tittle: 'sidebar.super_section_users',
      menu: [
        link('sidebar.sa_users', routes.users, 'ti-users-group'),
        link('sidebar.sa_roles_permissions', routes.rolesPermission, 'ti-shield-lock'),
        link('sidebar.sa_activities', routes.platformAudit, 'ti-activity'),
      ],
    },
    {
      tittle: 'sidebar.super_section_support',
      menu: [
        link('sidebar.sa_support_tickets', routes.ticketsList, 'ti-ticket'),
        link('sidebar.sa_notice_board', routes.noticeBoard, 'ti-speakerphone'),
        link('sidebar.sa_notifications_settings', routes.notificationsSettings, 'ti-bell'),
      ],
    },
    {
      tittle: 'sidebar.super_section_settings',
      menu: [
        link('sidebar.sa_system_settings', routes.emailSettings, 'ti-settings'),
        link('sidebar.sa_integrations', routes.connectedApps, 'ti-plug'),
        link('sidebar.sa_backups', routes.storage, 'ti-database'),
      ],
    },
  ],
  accounting: [
    {
      tittle: 'sidebar.espace_comptable',
      menu: [
        link('sidebar.vue_d_ensemble', routes.accountantHub, 'ti-layout-dashboard'),
        link('sidebar.nouvelle_inscription', routes.accountantEnrollmentWizard, 'ti-notebook'),
        link('sidebar.reinscriptions', routes.accountantReenroll, 'ti-refresh'),
        link('sidebar.paiements', routes.accountantPayments, 'ti-cash'),
        link('sidebar.impayes', routes.accountantOverdue, 'ti-alert-circle'),
        group('sidebar.compta_et_rapports', 'ti-chart-line', 'accounts', [
          link('sidebar.mouvement_caisse', routes.dailyCashFlow),
          link('sidebar.bons_decaissement', routes.loanDisbursements),
          link('sidebar.factures', routes.accountsInvoices),
          link('sidebar.transactions', routes.transactions),
          link('sidebar.rapport_frais', routes.feesReport),
        ]),
      ],
    },
    {
      tittle: 'sidebar.accountant_contacts_section',
      menu: [
        group('sidebar.students', 'ti-school', 'students', [
          link('sidebar.student_list', routes.studentList),
          link('sidebar.all_students', routes.studentsGrid),
          link('sidebar.fees_collection', routes.studentFees),
          link('sidebar.student_promotion', routes.studentPromotion),
          link('sidebar.import_students', routes.studentImport),
        ]),
        group('sidebar.teachers', 'ti-users', 'teachers', [
          link('sidebar.teacher_list', routes.teachersList),
          link('sidebar.all_teachers', routes.teacherGrid),
        ]),
        group('sidebar.parents', 'ti-user-bolt', 'parents', [
          link('sidebar.parent_list', routes.parentList),
          link('sidebar.all_parents', routes.parentGrid),
        ]),
      ],
    },
    {
      tittle: 'sidebar.management',
      menu: [
        group('sidebar.fees_collection', 'ti-report-money', 'fees-collection', [
          link('sidebar.fees_group', routes.feesGroup),
          link('sidebar.fees_type', routes.feesType),
          link('sidebar.fees_master', routes.feesMaster),
          link('sidebar.fees_assign', routes.feesAssign),
          link('sidebar.collect_fees', routes.collectFees),
        ]),
      ],
    },
    {
      tittle: 'sidebar.hrm',
      menu: [link('sidebar.staffs', routes.staffList, 'ti-users-group'), ...PERSONNEL],
    },
    {
      tittle: 'sidebar.finance_accounts',
      menu: [
        group('sidebar.accounts', 'ti-swipe', 'accounts', [
          link('sidebar.mouvement_caisse', routes.dailyCashFlow),
          link('sidebar.expenses', routes.expenses),
          link('sidebar.expense_category', routes.expensesCategory),
          link('sidebar.income', routes.income),
          link('sidebar.invoices', routes.accountsInvoices),
          link('sidebar.invoice_view', routes.invoice),
          link('sidebar.transactions_2', routes.transactions),
        ]),
      ],
    },
    ANNOUNCEMENTS,
    {
      tittle: 'sidebar.pages_2',
      menu: [
        link('sidebar.profile', routes.profile, 'ti-apps'),
        link('sidebar.profile_settings', routes.profileSettings, 'ti-user-cog'),
        link('sidebar.vadovo_settings', routes.vadovoSettings, 'ti-building-estate'),
        link('sidebar.security_settings', routes.securitySettings, 'ti-shield-lock'),
        link('sidebar.notifications_settings', routes.notificationsSettings, 'ti-bell'),
      ],
    },
  ],
  student: [
    {
      tittle: 'sidebar.student.section_main',
      menu: [link('sidebar.student.dashboard', routes.studentDashboard, 'ti-layout-dashboard')],
    },
    {
      tittle: 'sidebar.student.section_schooling',
      menu: [
        link('sidebar.student.my_courses', routes.smartCourses, 'ti-book-2'),
        link('sidebar.student.timetable', routes.classTimeTable, 'ti-calendar'),
        link('sidebar.student.homework_eval', routes.myHomeWork, 'ti-license'),
        link('sidebar.student.grades', routes.reportCards, 'ti-report-analytics'),
        link('sidebar.student.absences', routes.studentAttendance, 'ti-calendar-off'),
        link('sidebar.student.results', routes.studentResult, 'ti-chart-bar'),
      ],
    },
    {
      tittle: 'sidebar.student.section_resources',
      menu: [
        link('sidebar.student.documents', routes.fileManager, 'ti-file-text'),
        link('sidebar.student.library', routes.books, 'ti-books'),
        link('sidebar.student.videos', routes.smartCourses, 'ti-video'),
      ],
    },
    {
      tittle: 'sidebar.student.section_communication',
      menu: [
        link('sidebar.student.announcements', routes.noticeBoard, 'ti-speakerphone'),
        link('sidebar.student.messages', routes.chat, 'ti-message'),
      ],
    },
    {
      tittle: 'sidebar.student.section_account',
      menu: [
        link('sidebar.student.my_profile', routes.profile, 'ti-user'),
        link('sidebar.student.settings', routes.profileSettings, 'ti-settings'),
      ],
    },
  ],
  teacher: [
    {
      tittle: 'sidebar.teacher.section_main',
      menu: [link('sidebar.teacher.dashboard', routes.teacherDashboard, 'ti-layout-dashboard')],
    },
    {
      tittle: 'sidebar.teacher.section_teaching',
      menu: [
        link('sidebar.teacher.my_classes', routes.classes, 'ti-school-bell'),
        link('sidebar.teacher.homework', routes.classHomeWork, 'ti-license'),
        link('sidebar.teacher.marks_entry', routes.marksEntry, 'ti-table-plus'),
        link('sidebar.teacher.report_cards', routes.reportCards, 'ti-report-analytics'),
        link('sidebar.teacher.smart_courses', routes.smartCourses, 'ti-book-2'),
        link('sidebar.teacher.timetable_view', routes.classTimeTable, 'ti-calendar'),
        link('sidebar.teacher.teaching_hours', routes.teachersCourses, 'ti-clock'),
      ],
    },
    {
      tittle: 'sidebar.teacher.section_students',
      menu: [
        link('sidebar.teacher.students_list', routes.studentList, 'ti-users'),
        link('sidebar.teacher.student_attendance', routes.studentAttendance, 'ti-calendar-check'),
      ],
    },
    {
      tittle: 'sidebar.teacher.section_communication',
      menu: [
        link('sidebar.teacher.announcements', routes.noticeBoard, 'ti-speakerphone'),
        link('sidebar.teacher.messages', routes.chat, 'ti-message'),
        link('sidebar.teacher.ai_assistance', routes.teacherAssistance, 'ti-robot'),
      ],
    },
    {
      tittle: 'sidebar.teacher.section_account',
      menu: [
        link('sidebar.teacher.my_profile', routes.profile, 'ti-user'),
        link('sidebar.teacher.settings', routes.profileSettings, 'ti-settings'),
      ],
    },
  ],
  parent: [
    {
      tittle: 'sidebar.parent.section_main',
      menu: [
        link('sidebar.parent.dashboard', routes.parentDashboard, 'ti-layout-dashboard'),
        link('sidebar.parent.fees_payment', routes.parentFeesPayment, 'ti-wallet'),
      ],
    },
    {
      tittle: 'sidebar.parent.section_schooling',
      menu: [
        link('sidebar.parent.homework', routes.myHomeWork, 'ti-license'),
        link('sidebar.parent.announcements', routes.noticeBoard, 'ti-speakerphone'),
        // On a phone the header has no room for it.
        link('sidebar.parent.messages', routes.chat, 'ti-message'),
      ],
    },
    {
      tittle: 'sidebar.parent.section_account',
      menu: [link('sidebar.parent.my_profile', routes.profile, 'ti-user')],
    },
  ],
};
