/*
 * Gives screens their lists and record actions, most of them as functions that `file`, `list`,
 * `create`, `update` and `remove` build from an address when the service is created. List reads
 * sent by GET to the server pass through `read`, which adds the filters and the request marks;
 * some then go through a row mapper, so that screens get fixed columns. New records go through
 * `SingleWriteService`, changes and deletions straight to `HttpClient`. The row types of the
 * unmapped reads are the caller's claim and aren't checked.
 */
import { HttpClient, HttpContext } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { liveOnly, showsLeaving } from '../core/offline/request-marks';
import { SingleWriteService } from '../core/offline/single-write.service';
import { withWaiting } from '../core/offline/with-waiting';
import { whenSet } from '../core/query-params';
import { WriteReply } from '../core/reply';
import { todayUtc } from '../core/today';
import {
  AcademicRow,
  DepartmentRow,
  DesignationRow,
  Fields,
  LeaveListRow,
  PlayerRow,
  SportRow,
  StaffSheetRow,
  toAcademic,
  toDepartment,
  toDesignation,
  toLeave,
  toPlayer,
  toSport,
  toStaffSheet,
} from './data-rows.model';
import { sidebarData1 } from './administrator-menu';

/** How lists come: their rows and how many there are. */
interface TemplateTableReply<T> {
  readonly data: readonly T[];
  /**
   * Lists that go through `rows` have this counted from their rows; unmapped lists carry whatever
   * the reply holds.
   */
  readonly totalData: number;
}

/**
 * Null and undefined are allowed so that a screen can pass its filter form as it is; `read` leaves
 * out what isn't set.
 */
type Filters = Readonly<Record<string, string | null | undefined>>;

/**
 * Demo lists from the application's own files, and the records of the screens that show them as
 * lists: transport, hostel, library, sports, staff registers. Nothing is kept or cached here.
 */
@Injectable({ providedIn: 'root' })
export class DataService {
  /**
   * The functions in the fields below use this only when they are called, not while the fields are
   * being set up.
   */
  private readonly http = inject(HttpClient);
  private readonly singleWrite = inject(SingleWriteService);

  readonly sidebarData1 = sidebarData1;
  readonly videocall = [
    { img: 'assets/img/users/user-01.jpg', name: 'Aline' },
    { img: 'assets/img/users/user-02.jpg', name: 'Boris' },
    { img: 'assets/img/users/user-05.jpg', name: 'Coumba' },
    { img: 'assets/img/users/user-03.jpg', name: 'Driss' },
  ] as const;

  // Demo lists
  readonly getDataTable = this.file('data-tables.json');
  /**
   * Being arrow functions in fields, these keep their `this` when a caller takes them off the
   * service and passes them on. The methods further down, such as `getTickets`, don't.
   */
  readonly getGuardian = this.file('guardian-list.json');
  readonly getStaffLeaves = this.file('staff-leaves.json');
  readonly getStaffPayroll = this.file('staff-payroll.json');
  readonly getRolesPermission = this.file('roles-permission.json');
  readonly getPermission = this.file('permission.json');
  readonly getClassRoutine = this.file('class_routine.json');
  readonly getClassSyllabus = this.file('class_syllabus.json');
  readonly getClassSection = this.file('class_section.json');
  readonly getFile = this.file('files.json');
  readonly getCallHistory = this.file('call-history.json');
  readonly getContactMessages = this.file('contact-messages.json');
  readonly getLanguageData = this.file('language.json');
  readonly getMembershipTransactions = this.file('membership-transactions.json');
  readonly getDeleteAccount = this.file('delete-account.json');
  readonly getFaqData = this.file('faq.json');
  readonly getTestimonials = this.file('testimonials.json');
  readonly getBlogCategories = this.file('blog-categories.json');
  readonly getBlogTags = this.file('blog-tags.json');
  readonly getBlogComments = this.file('blog-comments.json');
  readonly getPages = this.file('pages.json');
  readonly getCountries = this.file('countries.json');
  readonly getStates = this.file('states.json');
  readonly getCites = this.file('cities.json');

  // Their files don't exist, so each of these reads fails. The names stay for callers that know them.
  readonly getStudentReports = this.file('student_reports.json');
  readonly getClass = this.file('classes.json');
  readonly getClassHomeWork = this.file('class-home-work.json');
  readonly getUsers = this.file('user.json');
  readonly getAttendanceReport = this.file('attendance-report.json');
  readonly getClassReport = this.file('class-report.json');
  readonly getClassReportDate = this.file('class-report-data.json');
  readonly getDailyAttendance = this.file('daily-attendance.json');
  readonly getTransactionData = this.file('accounts_transactions_data.json');
  readonly getIncomeData = this.file('accountincome.json');
  readonly getInvoiceData = this.file('account_invoice.json');
  readonly getClassRoom = this.file('class_room.json');
  readonly getFeesGroup = this.file('fees-group.json');
  readonly getClassSubject = this.file('class_subject.json');
  readonly getFeesMaster = this.file('fees-master.json');
  readonly getFeesReport = this.file('fees-report.json');
  readonly getFeesType = this.file('fees-type.json');
  readonly getGrade = this.file('grade.json');
  readonly getFeesCollect = this.file('collect_fees.json');
  readonly getGradeReport = this.file('grade-report.json');
  readonly getParentList = this.file('parents-list.json');
  readonly getPayroll = this.file('payroll.json');
  readonly getFeesAssignData = this.file('assign_fees.json');
  readonly getStaffDayWise = this.file('staff-day-wise.json');
  readonly getstudentLeaveAttendance = this.file('studentLeaveAttendance.json');
  readonly getStudentDayWise = this.file('studentDayWiseData.json');
  readonly getExpenceData = this.file('expense_data.json');
  readonly getFeesRecord = this.file('studentfeesRecord.json');
  readonly getExpenceCategoryData = this.file('expenses_category_data.json');
  readonly getExamAttedance = this.file('exam_attendance.json');
  readonly getExamResult = this.file('exam-result.json');
  readonly getExamSchedule = this.file('exam_schedule.json');
  readonly getExamData = this.file('exam.json');
  readonly getLeaveReport = this.file('leave_report_data.json');
  readonly getTeacherAttendance = this.file('teacher-attendance.json');
  readonly getStaffList = this.file('staff.json');
  readonly getStudentAttendnceType = this.file('student-attendance-type.json');
  readonly getStaffReport = this.file('staff-report.json');
  readonly getStudentAttendance = this.file('student-attendance.json');
  readonly getTeacherDayWise = this.file('teacher-day-wise.json');
  readonly getTeacherLeaves = this.file('teacher-leaves.json');
  readonly getTeacherReport = this.file('teacher-report.json');
  readonly getTeachersList = this.file('teachers-list.json');
  readonly getTeacherSalary = this.file('teacher-salary.json');
  readonly getStudent = this.file('student-list.json');

  // Transport: "vehicles" are the vehicles, "assignments" who drives which on what route
  readonly getTransportVechile = this.list('/transport/vehicles');
  readonly createTransportVehicle = this.create('/transport/vehicles');
  readonly updateTransportVehicle = this.update('/transport/vehicles');
  readonly deleteTransportVehicle = this.remove('/transport/vehicles');
  readonly getTransportVechileDrivers = this.list('/transport/drivers');
  readonly createTransportDriver = this.create('/transport/drivers');
  readonly updateTransportDriver = this.update('/transport/drivers');
  readonly deleteTransportDriver = this.remove('/transport/drivers');
  readonly getTransportRoutes = this.list('/transport/routes');
  readonly createTransportRoute = this.create('/transport/routes');
  readonly getTransportPickupPoints = this.list('/transport/pickup-points');
  readonly createTransportPickupPoint = this.create('/transport/pickup-points');
  /**
   * Reads who drives which vehicle on what route. The functions that write these records have
   * "Assignment" in their names, while `createTransportVehicle` and its siblings write to the
   * vehicles.
   */
  readonly getTransportVehicle = this.list('/transport/assignments');
  readonly createTransportAssignment = this.create('/transport/assignments');
  readonly updateTransportAssignment = this.update('/transport/assignments');
  readonly deleteTransportAssignment = this.remove('/transport/assignments');

  // Hostel
  readonly getHostelList = this.list('/hostel/hostels');
  readonly createHostel = this.create('/hostel/hostels');
  readonly updateHostel = this.update('/hostel/hostels');
  readonly deleteHostel = this.remove('/hostel/hostels');
  readonly getHostelRoomType = this.list('/hostel/room-types');
  readonly createHostelRoomType = this.create('/hostel/room-types');
  readonly updateHostelRoomType = this.update('/hostel/room-types');
  readonly deleteHostelRoomType = this.remove('/hostel/room-types');
  readonly getHostelRoom = this.list('/hostel/rooms');
  readonly createHostelRoom = this.create('/hostel/rooms');
  readonly updateHostelRoom = this.update('/hostel/rooms');
  readonly deleteHostelRoom = this.remove('/hostel/rooms');

  // Library
  readonly getBookList = this.list('/library/books');
  readonly createBook = this.create('/library/books');
  /**
   * The rows come as the server sends them; the screen names their type when it calls.
   */
  readonly getLibraryMemberList = this.list('/library/members');

  // Registers
  readonly createSport = this.create('/sports');
  /**
   * The lists of sports, players, departments and designations are read by methods below, because
   * their records are mapped to rows first.
   */
  readonly createPlayer = this.create('/players');
  readonly createDepartment = this.create('/departments');
  readonly createDesignation = this.create('/designations');
  readonly createAcademicReason = this.create('/academic-reasons');
  readonly updateAcademicReason = this.update('/academic-reasons');
  readonly deleteAcademicReason = this.remove('/academic-reasons');
  readonly createTicket = this.create('/tickets');
  readonly deleteTicket = this.remove('/tickets');
  readonly getHolidays = this.list('/holidays');

  /**
   * Without a status the parameter is left out of the address, and the request goes to plain
   * `/library/issues`.
   */
  getBookIssueList<T>(status?: string): Observable<TemplateTableReply<T>> {
    return this.read('/library/issues', { status });
  }

  /**
   * Filters that are empty or null are dropped: a search of '', status 'Open' and priority null
   * ask for `/tickets?status=Open`.
   */
  getTickets<T>(filters: Filters = {}): Observable<TemplateTableReply<T>> {
    return this.read('/tickets', filters);
  }

  /**
   * The recorded attendances as the server lists them, unmapped, and without a date filter if no
   * date is given. `getStaffAttendance` below is another call: it asks for the sheet of one day
   * and maps it.
   */
  getStaffsAttendance<T>(date?: string): Observable<TemplateTableReply<T>> {
    return this.read('/staff-attendances', { attendance_date: date });
  }

  /**
   * Like the other mapped lists, this reads raw records and lets `rows` turn each into a row. Only
   * the rows and their count come out; other fields of the reply are lost.
   */
  getSports(): Observable<TemplateTableReply<SportRow>> {
    return this.read<Fields>('/sports').pipe(rows(toSport));
  }

  getPlayers(): Observable<TemplateTableReply<PlayerRow>> {
    return this.read<Fields>('/players').pipe(rows(toPlayer));
  }

  getDepartments(): Observable<TemplateTableReply<DepartmentRow>> {
    return this.read<Fields>('/departments').pipe(rows(toDepartment));
  }

  /**
   * Gives the whole list of designations, despite the singular name.
   */
  getDesignation(): Observable<TemplateTableReply<DesignationRow>> {
    return this.read<Fields>('/designations').pipe(rows(toDesignation));
  }

  /**
   * The filters go to the server, so the count is that of the leave requests it sent back, not of
   * all there are.
   */
  getListLeaves(filters: Filters = {}): Observable<TemplateTableReply<LeaveListRow>> {
    return this.read<Fields>('/leave-requests', filters).pipe(rows(toLeave));
  }

  /** A read, though sent by POST: kept for later it would be taken for a roll call. */
  getStaffAttendance(date = todayUtc()): Observable<TemplateTableReply<StaffSheetRow>> {
    // The default date is worked out anew at each call without an argument, so a page left open
    // past midnight UTC asks for the new day.
    const body = { attendance_date: date };
    // Posts through `HttpClient` itself and not through `singleWrite`, as nothing is recorded. The
    // `liveOnly` context must stay, since it is what sets this POST apart from one that may be
    // kept.
    return this.http
      .post<TemplateTableReply<Fields>>(`${apiUrl}/staff-attendances/daily-sheet`, body, {
        context: liveOnly(),
      })
      .pipe(rows(toStaffSheet));
  }

  /**
   * Unlike the lists that use `rows`, this one takes a reply without a list as an empty one and
   * keeps the reply's other fields.
   */
  getAcademicData(): Observable<TemplateTableReply<AcademicRow>> {
    return this.read<Fields>('/academic-reasons').pipe(
      map((reply) => {
        // `map` also hands `toAcademic` the index, from which it makes the key: the first row gets
        // 1, and also the id 1 if its record has none.
        const data = Array.isArray(reply.data) ? reply.data.map(toAcademic) : [];
        // The server's own count wins if it is a number, even when fewer rows came with it;
        // otherwise the rows are counted, which gives 0 for a missing list.
        const { totalData } = reply;
        return {
          ...reply,
          data,
          totalData: typeof totalData === 'number' ? totalData : data.length,
        };
      }),
    );
  }

  /**
   * Returns a function rather than an observable so that each caller can name its row type. The
   * address is relative and has no `apiUrl`, because these files belong to the application.
   */
  private file(name: string) {
    return <T>() => this.http.get<TemplateTableReply<T>>(`assets/json/${name}`);
  }

  /** The calls of any list by its address: a new one needs no names above. */
  list(path: string) {
    // Goes through `read` without filters; a list that takes filters needs a method of its own, as
    // `getTickets` has.
    return <T>() => this.read<T>(path);
  }

  /** `context` of an attempt, where a second record would do harm; see `SingleWriteService`. */
  create(path: string) {
    return <T>(body: object, context?: HttpContext) =>
      this.singleWrite.post<WriteReply<T>>(apiUrl + path, body, context);
  }

  update(path: string) {
    // Sends a PATCH to the record's own address: `update('/hostel/rooms')` called with 7 goes to
    // `/hostel/rooms/7` under `apiUrl`. The path must begin with a slash and not end with one.
    return <T>(id: number | string, body: object) =>
      this.http.patch<WriteReply<T>>(`${apiUrl}${path}/${id}`, body);
  }

  remove(path: string) {
    // Takes no row type, unlike the other factories, so the reply is typed as a plain
    // `WriteReply`.
    return (id: number | string) => this.http.delete<WriteReply>(`${apiUrl}${path}/${id}`);
  }

  /**
   * The one way by which lists are fetched from the server with GET. A list read that called
   * `http.get` directly would lack both the dropping of unset filters and the marks in the
   * context.
   */
  private read<T>(path: string, filters: Filters = {}): Observable<TemplateTableReply<T>> {
    return this.http.get<TemplateTableReply<T>>(apiUrl + path, {
      params: whenSet(filters),
      context: showsLeaving(withWaiting()),
    });
  }
}

/** A reply without its list makes the read fail. */
const rows = <T>(toRow: (record: Fields) => T) =>
  map(({ data }: TemplateTableReply<Fields>): TemplateTableReply<T> => ({
    data: data.map(toRow),
    totalData: data.length,
  }));
