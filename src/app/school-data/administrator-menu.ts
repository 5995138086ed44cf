/**
 * The menu of `vadovo_admin` and `founder`, who see the sections that `shell/sidebar/menu-sections.ts` gives
 * them. The other roles have menus of their own in `shell/sidebar/role-menus.ts`.
 */
import { UserRole } from '../core/roles';
import { routes } from '../core/route-names';
import { group, link, only, SidebarMenuItem, SidebarSection } from './sidebar.model';

/**
 * Used in five places: the whole menu of the accounting section, its group of shortcuts, the whole
 * finance section, the accounts group inside that, and the single fees report link among the
 * reports. A role added here gains its name in all five at once. Cash movements, invoices and
 * transactions are linked from both sections, and the fees report from the shortcuts and the
 * reports, so a changed route shows in two places. These lists must stay above the sections: the
 * menu is built as the module loads, and a const read before its own line throws.
 */
const ACCOUNTING: UserRole[] = ['accounting'];
/**
 * Marks the super admin's dashboard link, the authentication samples, the coming soon and
 * maintenance pages, the whole settings section and the multi-level example. Inside settings, the
 * general and financial groups pass the list a second time for their own links, while the website,
 * app, system, academic and other groups rely on the outer call alone. Moving one of those five
 * groups out of the section would therefore drop its restriction, so it would need a call of its
 * own there. Where a few entries are restricted among open ones, the result is spread into the
 * surrounding array; here the settings menu takes it whole.
 */
const PLATFORM: UserRole[] = ['super_admin'];
/**
 * Goes with the fees collection group, and is passed twice there: once around the group and once
 * around its five links. Both calls have to change together if the fees are to get another
 * audience, since the group and its links are marked separately. The rest of the management
 * section, from the library to transport, takes no list. It is LEADERS with accounting added, and
 * it does not name super_admin, so it cannot be swapped for ADMINS. The fees report is not covered
 * by it: that link follows ACCOUNTING in both places where it appears.
 */
const MONEY: UserRole[] = ['accounting', 'founder', 'vadovo_admin'];
/**
 * The narrowest list that holds both school leaders. It marks two entries of the academic section:
 * the teachers' AI assistance and, inside the examinations group, the grading rubrics. Teachers
 * are left out of both, although EXAMINERS names them for the other links of that group. The
 * rubrics stand between marks entry and the grading audit, which is why the group is put together
 * from three spreads instead of one: joining the two runs for EXAMINERS would move the rubrics to
 * one end of the group.
 */
const LEADERS: UserRole[] = ['vadovo_admin', 'founder'];
/**
 * LEADERS with super_admin added. It marks the school years and levels at the head of the academic
 * section, and the invitation of users among the staff entries. The years and levels share one
 * call, so they appear or vanish together; the classes, rooms and subjects after them take no
 * list. In the staff section the invitation stands between the staff list and the spread of
 * PERSONNEL, so it stays out of the entries that are shared with the accountants' menu. Placing it
 * inside PERSONNEL would carry it over to that menu too.
 */
const ADMINS: UserRole[] = ['super_admin', 'vadovo_admin', 'founder'];
/**
 * Teachers and the two school leaders, for the examinations group: six links from the exam list to
 * marks entry, then the grading audit after the rubrics. The group itself takes no list, but each
 * of its links is marked, seven by this list and the rubrics by LEADERS. A role that is in
 * neither, such as accounting or student, is thus named for no link in the group. A new
 * examination link has to go inside one of these calls, or it would be the one entry there without
 * a restriction. The report cards that follow the group are outside it and unmarked.
 */
const EXAMINERS: UserRole[] = ['teacher', 'vadovo_admin', 'founder'];
/**
 * Four roles for the profile, security and notification settings in the pages section. The same
 * three routes appear again under general settings, marked with PLATFORM, and the two lists share
 * no role. Adding super_admin here would therefore name that role for both sets of links, and the
 * same pages would be offered twice. The plain profile link just before them takes no list.
 * Students and parents are not named here, so a link meant for everybody belongs outside this
 * call. The icons are given here because these entries stand directly in the section, while their
 * twins sit inside a group.
 */
const STAFF: UserRole[] = ['vadovo_admin', 'founder', 'accounting', 'teacher'];
/**
 * Used for one link, the import of students, which is spread in at the end of the students group;
 * the four links before it take no list. It cannot be replaced by one of the other lists: it names
 * accounting, which ADMINS lacks, and super_admin, which MONEY lacks. It also differs from both in
 * not naming vadovo_admin. Widening ADMINS or MONEY has no effect on the import, so a role that is
 * to have it must be entered here as well.
 */
const IMPORTERS: UserRole[] = ['super_admin', 'founder', 'accounting'];

/** Entries and a section that the accountants' own menu has too. */
export const PERSONNEL: readonly SidebarMenuItem[] = [
  link('sidebar.departments', routes.departments, 'ti-layout-distribute-horizontal'),
  link('sidebar.designation', routes.designation, 'ti-user-exclamation'),
  group('sidebar.attendance', 'ti-calendar-share', 'attendance', [
    link('sidebar.student_attendance', routes.studentAttendance),
    link('sidebar.teacher_attendance', routes.teachersAttendance),
    link('sidebar.staff_attendance', routes.staffAttendance),
  ]),
  group('sidebar.leaves', 'ti-calendar-stats', 'leaves', [
    link('sidebar.list_of_leaves', routes.listLeaves),
    link('sidebar.approve_request', routes.approveRequest),
  ]),
  link('sidebar.holidays', routes.holiday, 'ti-briefcase'),
  link('sidebar.payroll', routes.payRoll, 'ti-moneybag'),
];

/**
 * A whole section, where PERSONNEL is a run of entries to be spread into one. The list of sections
 * takes this very object, between the finance accounts and the reports, so a change to it at run
 * time would show wherever it is used. It has to be declared before that list, which reads it
 * while the module loads. Neither link takes a role list, so a restriction meant for one menu must
 * not be put in here: it would reach the other menu too. The key is spelled tittle, as in every
 * section, and must stay so to fit the type.
 */
export const ANNOUNCEMENTS: SidebarSection = {
  tittle: 'sidebar.announcements',
  menu: [
    link('sidebar.notice_board', routes.noticeBoard, 'ti-clipboard-data'),
    link('sidebar.events', routes.events, 'ti-users'),
  ],
};

/** Every section of the application. */
export const sidebarData1: readonly SidebarSection[] = [
  {
    tittle: 'sidebar.espace_comptable',
    menu: only(ACCOUNTING, [
      link('sidebar.vue_d_ensemble', routes.accountantHub, 'ti-layout-dashboard'),
      link('sidebar.nouvelle_inscription', routes.accountantEnrollmentWizard, 'ti-notebook'),
      link('sidebar.reinscriptions', routes.accountantReenroll, 'ti-refresh'),
      link('sidebar.paiements', routes.accountantPayments, 'ti-cash'),
      link('sidebar.impayes', routes.accountantOverdue, 'ti-alert-circle'),
      group(
        'sidebar.compta_et_rapports',
        'ti-chart-line',
        'compta-shortcuts',
        only(ACCOUNTING, [
          link('sidebar.mouvement_caisse', routes.dailyCashFlow),
          link('sidebar.bons_decaissement', routes.loanDisbursements),
          link('sidebar.factures', routes.accountsInvoices),
          link('sidebar.transactions', routes.transactions),
          link('sidebar.rapport_frais', routes.feesReport),
        ]),
      ),
    ]),
  },
  {
    tittle: 'sidebar.main',
    menu: [
      group('sidebar.dashboard', 'ti-layout-2', 'dashboard index', [
        ...only(PLATFORM, [link('sidebar.super_admin_dashboard', routes.superAdminDashboard)]),
        ...only(['vadovo_admin'], [link('sidebar.admin_dashboard', routes.adminDashboard)]),
        ...only(['founder'], [link('sidebar.founder_dashboard', routes.founderDashboard)]),
        ...only(['teacher'], [link('sidebar.teacher_dashboard', routes.teacherDashboard)]),
        ...only(['student'], [link('sidebar.student_dashboard', routes.studentDashboard)]),
        ...only(['parent'], [link('sidebar.parent_dashboard', routes.parentDashboard)]),
      ]),
      group('sidebar.application', 'ti-layout-list', 'application', [
        link('sidebar.chat', routes.chat),
        link('sidebar.call', routes.audioCall),
        link('sidebar.calendar', routes.calendar),
        link('sidebar.email', routes.email),
        link('sidebar.to_do', routes.toDo),
        link('sidebar.notes', routes.notes),
        link('sidebar.file_manager', routes.fileManager),
      ]),
    ],
  },
  {
    tittle: 'sidebar.layout',
    menu: [
      link('sidebar.default', routes.layoutDefault, 'ti-layout-sidebar'),
      link('sidebar.mini', routes.layoutMini, 'ti-layout-align-left'),
      { ...link('sidebar.rtl', routes.layoutRtl, 'ti-text-direction-rtl'), base: ['layout-rtl'] },
      link('sidebar.box', routes.layoutBox, 'ti-layout-distribute-vertical'),
      link('sidebar.dark', routes.layoutDark, 'ti-moon'),
    ],
  },
  {
    tittle: 'sidebar.peoples',
    menu: [
      group('sidebar.students', 'ti-school', 'students', [
        link('sidebar.all_students', routes.studentsGrid),
        link('sidebar.student_list', routes.studentList),
        link('sidebar.student_details', routes.studentDetails),
        link('sidebar.student_promotion', routes.studentPromotion),
        ...only(IMPORTERS, [link('sidebar.import_students', routes.studentImport)]),
      ]),
      group('sidebar.parents', 'ti-user-bolt', 'parents', [
        link('sidebar.all_parents', routes.parentGrid),
        link('sidebar.parent_list', routes.parentList),
      ]),
      group('sidebar.teachers', 'ti-users', 'teachers', [
        link('sidebar.all_teachers', routes.teacherGrid),
        link('sidebar.teacher_list', routes.teachersList),
        link('sidebar.teacher_details', routes.teacherDetails),
        link('sidebar.routine', routes.teacherRoutine),
      ]),
    ],
  },
  {
    tittle: 'sidebar.academic',
    menu: [
      ...only(ADMINS, [
        link('sidebar.vadovo_years', routes.vadovoYears, 'ti-calendar'),
        link('sidebar.levels', routes.levels, 'ti-stairs'),
      ]),
      link('sidebar.classes', routes.classes, 'ti-school-bell'),
      link('sidebar.class_room', routes.classRoom, 'ti-building'),
      link('sidebar.subject', routes.classSubject, 'ti-book'),
      link('sidebar.class_subject_assignment', routes.classSubjectAssignment, 'ti-notebook'),
      link('sidebar.time_table', routes.classTimeTable, 'ti-table'),
      link('sidebar.home_work', routes.classHomeWork, 'ti-license'),
      link('sidebar.smart_courses', routes.smartCourses, 'ti-book-2'),
      ...only(LEADERS, [
        link('sidebar.teacher_ai_assistance', routes.teacherAssistance, 'ti-robot'),
      ]),
      group('sidebar.examinations', 'ti-hexagonal-prism-plus', 'examinations', [
        ...only(EXAMINERS, [
          link('sidebar.exam', routes.examList),
          link('sidebar.exam_schedule', routes.examSchedule),
          link('sidebar.grade', routes.grade),
          link('sidebar.exam_attendance', routes.examAttendance),
          link('sidebar.exam_results', routes.examResults),
          link('sidebar.marks_entry', routes.marksEntry),
        ]),
        ...only(LEADERS, [link('sidebar.grading_rubrics', routes.gradingRubrics)]),
        ...only(EXAMINERS, [link('sidebar.grading_audit', routes.gradingAudit)]),
      ]),
      link('sidebar.report_cards', routes.reportCards, 'ti-report'),
      link('sidebar.reason', routes.academicReasons, 'ti-lifebuoy'),
    ],
  },
  {
    tittle: 'sidebar.management',
    menu: [
      ...only(MONEY, [
        group(
          'sidebar.fees_collection',
          'ti-report-money',
          'fees-collection',
          only(MONEY, [
            link('sidebar.fees_group', routes.feesGroup),
            link('sidebar.fees_type', routes.feesType),
            link('sidebar.fees_master', routes.feesMaster),
            link('sidebar.fees_assign', routes.feesAssign),
            link('sidebar.collect_fees', routes.collectFees),
          ]),
        ),
      ]),
      group('sidebar.library', 'ti-notebook', 'library', [
        link('sidebar.library_members', routes.libraryMembers),
        link('sidebar.books', routes.books),
        link('sidebar.issue_book', routes.issueBook),
        link('sidebar.return', routes.returnBook),
      ]),
      link('sidebar.sports', routes.sports, 'ti-run'),
      link('sidebar.players', routes.players, 'ti-play-football'),
      group('sidebar.hostel', 'ti-building-fortress', 'hostel', [
        link('sidebar.hostel_list', routes.hostelList),
        link('sidebar.hostel_rooms', routes.hostelRooms),
        link('sidebar.room_type', routes.hostelRoomType),
      ]),
      group('sidebar.transport', 'ti-bus', 'transport', [
        link('sidebar.routes', routes.transportRoutes),
        link('sidebar.pickup_points', routes.transportPickupPoints),
        link('sidebar.vehicle_drivers', routes.transportVehicleDrivers),
        link('sidebar.vehicle', routes.transportVehicle),
        link('sidebar.assign_vehicle', routes.transportAssignVehicle),
      ]),
    ],
  },
  {
    tittle: 'sidebar.hrm',
    menu: [
      link('sidebar.staffs', routes.staffList, 'ti-users-group'),
      ...only(ADMINS, [link('sidebar.invite_user', routes.inviteVadovoUser, 'ti-user-plus')]),
      ...PERSONNEL,
    ],
  },
  {
    tittle: 'sidebar.finance_accounts',
    menu: only(ACCOUNTING, [
      group(
        'sidebar.accounts',
        'ti-swipe',
        'Blog accounts',
        only(ACCOUNTING, [
          link('sidebar.mouvement_caisse', routes.dailyCashFlow),
          link('sidebar.expenses', routes.expenses),
          link('sidebar.expense_category', routes.expensesCategory),
          link('sidebar.income', routes.income),
          link('sidebar.invoices', routes.accountsInvoices),
          link('sidebar.invoice_view', routes.invoice),
          link('sidebar.transactions_2', routes.transactions),
        ]),
      ),
    ]),
  },
  ANNOUNCEMENTS,
  {
    tittle: 'sidebar.reports',
    menu: [
      {
        ...link('sidebar.attendance_report', routes.attendanceReport, 'ti-calendar-due'),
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
      link('sidebar.class_report', routes.classReport, 'ti-graph'),
      link('sidebar.student_report', routes.studentReport, 'ti-chart-infographic'),
      link('sidebar.grade_report', routes.gradeReport, 'ti-calendar-x'),
      link('sidebar.leave_report', routes.leaveReport, 'ti-line'),
      ...only(ACCOUNTING, [link('sidebar.fees_report', routes.feesReport, 'ti-mask')]),
    ],
  },
  {
    tittle: 'sidebar.user_management',
    menu: [
      link('sidebar.users', routes.users, 'ti-users'),
      link('sidebar.roles_permissions', routes.rolesPermission, 'ti-navigation-cog'),
      link('sidebar.delete_account_request', routes.deleteAccount, 'ti-flag-question'),
    ],
  },
  {
    tittle: 'sidebar.membership',
    menu: [
      link('sidebar.membership_plans', routes.membershipPlans, 'ti-page-break'),
      link('sidebar.membership_addons', routes.membershipAddons, 'ti-page-break'),
      link('sidebar.transactions_3', routes.membershipTransactions, 'ti-page-break'),
    ],
  },
  {
    tittle: 'sidebar.content',
    menu: [
      link('sidebar.pages', routes.pagesMain, 'ti-page-break'),
      group('sidebar.blog', 'ti-map-pin-pin', 'Blog expense', [
        link('sidebar.all_blogs', routes.allBlog),
        link('sidebar.categories', routes.blogCategories),
        link('sidebar.comments', routes.blogComments),
        link('sidebar.tags', routes.blogTags),
      ]),
      group('sidebar.location', 'ti-map-pin-pin', 'location', [
        link('sidebar.countries', routes.countries),
        link('sidebar.states', routes.states),
        link('sidebar.cities', routes.cities),
      ]),
      link('sidebar.testimonials', routes.testimonials, 'ti-quote'),
      link('sidebar.faq', routes.faq, 'ti-question-mark'),
    ],
  },
  {
    tittle: 'sidebar.support',
    menu: [
      link('sidebar.contact_messages', routes.contactMessages, 'ti-page-break'),
      link('sidebar.tickets', routes.ticketsList, 'ti-ticket'),
    ],
  },
  {
    tittle: 'sidebar.pages_2',
    menu: [
      link('sidebar.profile', routes.profile, 'ti-apps'),
      ...only(STAFF, [
        link('sidebar.profile_settings', routes.profileSettings, 'ti-user-cog'),
        link('sidebar.security_settings', routes.securitySettings, 'ti-shield-lock'),
        link('sidebar.notifications_settings', routes.notificationsSettings, 'ti-bell'),
      ]),
      ...only(PLATFORM, [
        {
          menuValue: 'sidebar.authentication',
          icon: 'ti-lock-square-rounded',
          subMenus: [
            {
              menuValue: 'sidebar.login',
              subMenus: [
                link('sidebar.cover', routes.login),
                link('sidebar.illustration', routes.login2),
                link('sidebar.basic', routes.login3),
              ],
            },
            {
              menuValue: 'sidebar.register',
              subMenus: [
                link('sidebar.cover_2', routes.register),
                link('sidebar.illustration_2', routes.register2),
                link('sidebar.basic_2', routes.register3),
              ],
            },
            {
              menuValue: 'sidebar.forgot_password',
              subMenus: [
                link('sidebar.cover_3', routes.forgotPassword),
                link('sidebar.illustration_3', routes.forgotPassword2),
                link('sidebar.basic_3', routes.forgotPassword3),
              ],
            },
            {
              menuValue: 'sidebar.reset_password',
              subMenus: [
                link('sidebar.cover_4', routes.resetPassword),
                link('sidebar.illustration_4', routes.resetPassword2),
                link('sidebar.basic_4', routes.resetPassword3),
              ],
            },
            {
              menuValue: 'sidebar.email_verification',
              subMenus: [
                link('sidebar.cover_5', routes.emailVerification),
                link('sidebar.illustration_5', routes.emailVerification2),
                link('sidebar.basic_5', routes.emailVerification3),
              ],
            },
            {
              menuValue: 'sidebar.2_step_verification',
              subMenus: [
                link('sidebar.cover_6', routes.twoStepVerification),
                link('sidebar.illustration_6', routes.twoStepVerification2),
                link('sidebar.basic_6', routes.twoStepVerification3),
              ],
            },
            link('sidebar.lock_screen', routes.lockScreen),
          ],
        },
      ]),
      {
        menuValue: 'sidebar.error_pages',
        icon: 'ti-error-404',
        subMenus: [
          link('sidebar.404_error', routes.error404),
          link('sidebar.500_error', routes.error500),
        ],
      },
      { ...link('sidebar.blank_page', routes.blankPage, 'ti-apps'), base: [] },
      ...only(PLATFORM, [
        { ...link('sidebar.coming_soon', routes.comingSoon, 'ti-device-laptop'), base: [] },
        { ...link('sidebar.under_maintenance', routes.underMaintenance, 'ti-moneybag'), base: [] },
      ]),
    ],
  },
  {
    tittle: 'sidebar.settings',
    menu: only(PLATFORM, [
      group(
        'sidebar.general_settings',
        'ti-settings-cog',
        'general-settings',
        only(PLATFORM, [
          link('sidebar.profile_settings', routes.profileSettings),
          link('sidebar.security_settings', routes.securitySettings),
          link('sidebar.notifications_settings', routes.notificationsSettings),
          link('sidebar.connected_apps', routes.connectedApps),
        ]),
      ),
      group('sidebar.website_settings', 'ti-world-cog', 'website-settings', [
        link('sidebar.company_settings', routes.companySettings),
        link('sidebar.localization', routes.localization),
        link('sidebar.prefixes', routes.prefixes),
        link('sidebar.preference', routes.preferences),
        link('sidebar.social_authentication', routes.socialAuthentication),
        link('sidebar.language', routes.language),
      ]),
      group('sidebar.app_settings', 'ti-apps', 'app-settings', [
        link('sidebar.invoice_settings', routes.invoiceSettings),
        link('sidebar.custom_fields', routes.customFields),
      ]),
      group('sidebar.system_settings', 'ti-device-laptop', 'system-settings', [
        link('sidebar.email_settings', routes.emailSettings),
        link('sidebar.email_templates', routes.emailTemplates),
        link('sidebar.sms_settings', routes.smsSettings),
        link('sidebar.otp', routes.otpSettings),
        link('sidebar.gdpr_cookies', routes.gdprCookies),
      ]),
      group(
        'sidebar.financial_settings',
        'ti-moneybag',
        'financial-settings',
        only(PLATFORM, [
          link('sidebar.payment_gateways', routes.paymentGateway),
          link('sidebar.tax_rates', routes.taxRates),
        ]),
      ),
      group('sidebar.academic_settings', 'ti-flag-cog', 'academic-settings', [
        link('sidebar.vadovo_settings', routes.vadovoSettings),
        link('sidebar.religion', routes.religion),
      ]),
      group('sidebar.other_settings', 'ti-flag-cog', 'other-settings', [
        link('sidebar.storage', routes.storage),
        link('sidebar.ban_ip_address', routes.banIpAddress),
      ]),
    ]),
  },
  {
    tittle: 'sidebar.ui_interface',
    menu: [
      group('sidebar.base_ui', 'ti-hierarchy-2', 'base-ui', [
        link('sidebar.alerts', routes.alerts),
        link('sidebar.accordion', routes.uiAccordion),
        link('sidebar.avatar', routes.uiAvatar),
        link('sidebar.badges', routes.uiBadges),
        link('sidebar.buttons', routes.uiButtons),
        link('sidebar.button_group', routes.uiButtonsGroup),
        link('sidebar.breadcrumb', routes.uiBreadcrumb),
        link('sidebar.card', routes.uiCards),
        link('sidebar.carousel', routes.uiCarousel),
        link('sidebar.collapse', routes.uiCollapse),
        link('sidebar.dropdowns', routes.uiDropdowns),
        link('sidebar.grid', routes.uiGrid),
        link('sidebar.images', routes.uiImages),
        link('sidebar.links', routes.uiLinks),
        link('sidebar.list_group', routes.uiListGroup),
        link('sidebar.modals', routes.uiModals),
        link('sidebar.offcanvas', routes.uiOffcanvas),
        link('sidebar.pagination', routes.uiPagination),
        link('sidebar.progress', routes.uiProgress),
        link('sidebar.placeholders', routes.uiPlaceholders),
        link('sidebar.spinner', routes.uiSpinner),
        link('sidebar.tabs', routes.uiNavTabs),
        link('sidebar.tooltips', routes.uiTooltips),
        link('sidebar.typography', routes.uiTypography),
      ]),
      group('sidebar.advanced_ui', 'ti-hierarchy-3', 'advanced-ui', [
        link('sidebar.clipboard', routes.clipboard),
        link('sidebar.drag_drop', routes.dragDrop),
        link('sidebar.scrollbar', routes.scrollbar),
        link('sidebar.lightbox', routes.uiLightbox),
      ]),
      group('sidebar.charts', 'ti-chart-line', 'charts', [
        link('sidebar.apex_charts', routes.chartApex),
        link('sidebar.prime_ng_charts', routes.chartPrime),
      ]),
      group('sidebar.icons', 'ti-icons', 'icons', [
        link('sidebar.fontawesome_icons', routes.iconFontAwesome),
        link('sidebar.feather_icons', routes.iconFeather),
        link('sidebar.ionic_icons', routes.iconIonic),
        link('sidebar.material_icons', routes.iconMaterial),
        link('sidebar.pe7_icons', routes.iconPe7),
        link('sidebar.simpleline_icons', routes.iconSimpleline),
        link('sidebar.themify_icons', routes.iconThemify),
        link('sidebar.weather_icons', routes.iconWeather),
        link('sidebar.typicon_icons', routes.iconTypicon),
        link('sidebar.flag_icons', routes.iconFlag),
      ]),
      group('sidebar.forms', 'ti-input-search', 'forms', [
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
            link('sidebar.basic_inputs', routes.formBasicInputs),
            link('sidebar.checkbox_radios', routes.formCheckboxRadios),
            link('sidebar.input_groups', routes.formInputsGroups),
            link('sidebar.grid_gutters', routes.formGridGutters),
            link('sidebar.form_select', routes.formSelect),
            link('sidebar.input_masks', routes.formMask),
            link('sidebar.file_uploads', routes.formFileUpload),
          ],
        },
        {
          menuValue: 'sidebar.layouts',
          page: ['form-horizontal', 'form-vertical', 'form-floating-labels'],
          subMenus: [
            link('sidebar.horizontal_form', routes.formHorizontal),
            link('sidebar.vertical_form', routes.formVertical),
            link('sidebar.floating_labels', routes.formFloatingLabels),
          ],
        },
        link('sidebar.form_validation', routes.formValidation),
      ]),
      group('sidebar.tables', 'ti-table-plus', 'table', [
        link('sidebar.basic_tables', routes.basicTable),
        link('sidebar.data_table', routes.dataTable),
      ]),
    ],
  },
  {
    tittle: 'sidebar.help',
    menu: only(PLATFORM, [
      {
        menuValue: 'sidebar.multi_level',
        icon: 'ti-menu-2',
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
    ]),
  },
];
