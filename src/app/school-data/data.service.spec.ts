/*
 * Checks what `DataService` sends and what it makes of the replies, with a fake HTTP backend in
 * place of the server. Most cases go through `answer`, which subscribes to a read, finds its one
 * request by the end of its address and replies at once. As the fake backend replies
 * synchronously, the result is there when `answer` returns, and no test has to wait.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Observable } from 'rxjs';
import { LIVE_ONLY } from '../core/offline/request-marks';
import { DataService } from './data.service';

describe('DataService', () => {
  let data: DataService;
  let server: HttpTestingController;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [provideHttpClient(), provideHttpClientTesting()],
    });
    data = TestBed.inject(DataService);
    server = TestBed.inject(HttpTestingController);
  });

  /** Sends the read and hands on what it made of the reply. */
  function answer(read: Observable<unknown>, address: string, reply: object): unknown {
    // Three outcomes can be told apart: a value, 'failed' for an error, and 'nothing' if the read
    // neither emitted nor failed.
    let result: unknown = 'nothing';
    read.subscribe({ next: (value) => (result = value), error: () => (result = 'failed') });
    // The query string is part of the comparison, so an unexpected parameter at the end makes the
    // match fail. `expectOne` also fails if two requests fit.
    server.expectOne((request) => request.urlWithParams.endsWith(address)).flush(reply);
    return result;
  }

  // Each case holds the method, the end of its address, a record as the server sends it and the
  // row expected from it.
  it.each([
    [
      'getSports',
      '/sports',
      { id: 3, name: 'Judo', coach: null, is_active: false },
      { id: 3, ids: '3', name: 'Judo', coach: '', startedYear: '', status: 'Inactive', img: '' },
    ],
    [
      'getPlayers',
      '/players',
      { id: '8', name: 'Fanta', sport_name: 'Judo', coach: 'Sow', date_of_join: '2024-01-02' },
      { sNo: 0, id: 8, sports: 'Judo', coachName: 'Sow', dateofJoin: '2024-01-02', year: '' },
    ],
    [
      'getDepartments',
      '/departments',
      { id: 1, name: 'Finance', is_active: true },
      { ids: '1', department: 'Finance', status: 'Active' },
    ],
    [
      'getDesignation',
      '/designations',
      { id: 2, name: 'Caissier' },
      { ids: '2', designation: 'Caissier', status: 'Inactive' },
    ],
    [
      'getListLeaves',
      '/leave-requests',
      { id: 5, leave_type: 'Maladie', requester_name: 'Bah', starts_on: '2024-05-01' },
      {
        id: 5,
        leaveType: 'Maladie',
        requesterName: 'Bah',
        startsOn: '2024-05-01',
        numberOfDays: 0,
      },
    ],
    [
      'getStaffAttendance',
      '/staff-attendances/daily-sheet',
      { staff_member_id: 4, staff_name: 'Sow', attendance: { status: 'half_day', notes: null } },
      { key: '4', ids: 4, name: 'Sow', department: '', attendance: 'Halfday', notes: '' },
    ],
    [
      'getAcademicData',
      '/academic-reasons',
      { requester_role: 'teacher', leave_type: 'Maladie' },
      {
        key: 1,
        id: 1,
        role: 'teacher',
        reason: 'Maladie',
        createdDate: '',
        is_active: false,
        status: 'Inactive',
      },
    ],
  ] as const)('%s turns a record into its row', (call, address, record, row) => {
    // `toMatchObject` lets the real row have more columns than the case names, such as
    // `isSelected`.
    expect(answer(data[call](), address, { data: [record] })).toMatchObject({
      data: [row],
      totalData: 1,
    });
    // The same read with a reply that has no `data`: the mapped lists fail on it, while
    // `getAcademicData` turns it into an empty list.
    const withoutList = answer(data[call](), address, {});
    expect(withoutList).toEqual(call === 'getAcademicData' ? { data: [], totalData: 0 } : 'failed');
  });

  it('shows a recorded presence by its word, and none as nothing', () => {
    const records = [{ attendance: { status: 'present' } }, { attendance: null }];
    expect(answer(data.getStaffAttendance(), '/daily-sheet', { data: records })).toMatchObject({
      data: [{ attendance: 'Present' }, { attendance: '' }],
    });
  });

  it('sends only filters that hold a value, and never keeps the staff sheet for later', () => {
    // Both the empty string and the null must be gone from the address, leaving only the status.
    answer(
      data.getTickets({ search: '', status: 'Open', priority: null }),
      '/tickets?status=Open',
      {},
    );
    // Called without a status, so the address has to end right after the path.
    answer(data.getBookIssueList(), '/library/issues', {});
    // Left unanswered, since only the request itself is looked at: its date and its mark.
    data.getStaffAttendance('2024-05-01').subscribe();
    const { request } = server.expectOne((sent) => sent.url.endsWith('/daily-sheet'));
    expect(request.body).toEqual({ attendance_date: '2024-05-01' });
    expect(request.context.get(LIVE_ONLY)).toBe(true);
  });
});
