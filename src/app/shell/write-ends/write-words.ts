import { TranslateService } from '@ngx-translate/core';
import { apiUrl } from '../../../environments/environment';
import { OwnWrite } from '../../core/offline/own-write';
import { formatAppDate } from '../../ui/dates';
import { formatFrancs } from '../../ui/money';
import { moneyIn } from './moved-money';

/** What an address holds; the words stand under `writes.things`. The first match counts. */
const THINGS: readonly [RegExp, string][] = [
  [/^\/account-transactions/, 'transaction'],
  [/^\/accounting\/daily-cash/, 'cash'],
  [/^\/invoices/, 'invoice'],
  [/^\/expense-categories/, 'category'],
  [/^\/loan-disbursements/, 'voucher'],
  [/\/(payments?|payment-allocation)$|^\/payments|^\/parent-portal/, 'payment'],
  [/\/discounts?$|^\/discounts/, 'discount'],
  [/^\/(fee-types|vadovo-fees|fee-installments|student-fees)/, 'fee'],
  [/^\/my-vadovo\/wallet/, 'wallet'],
  [/^\/teacher-payrolls/, 'salary'],
  [/^\/teacher-course-logs/, 'hours'],
  [/^\/teacher-performances/, 'evaluation'],
  [/attendances/, 'attendance'],
  [/^\/(enrollments|accounting\/quick)/, 'enrolment'],
  [/^\/students-import/, 'import'],
  [/^\/student-registration-drafts\/\d+\/finalize/, 'pupil'],
  [/^\/student-registration-drafts/, 'draft'],
  [/^\/students/, 'pupil'],
  [/^\/parents/, 'parent'],
  [/^\/teachers/, 'teacher'],
  [/^\/staff-members/, 'staff'],
  [/^\/(vadovo-users|platform\/(users|schools\/\d+\/users))/, 'user'],
  [/^\/platform\/schools/, 'school'],
  [/^\/vadovo-classes/, 'class'],
  [/^\/vadovo-years/, 'year'],
  [/^\/levels/, 'level'],
  [/^\/(class-)?subjects/, 'subject'],
  [/^\/class-timetables/, 'timetable'],
  [/^\/(leave-requests|holidays)/, 'leave'],
  [/^\/assessment-periods/, 'period'],
  [/^\/grading-rubrics/, 'rubric'],
  [/^\/marks/, 'marks'],
  [/^\/homeworks\/.*submission/, 'copy'],
  [/^\/homeworks/, 'homework'],
  [/^\/course/, 'course'],
  [/^\/announcements/, 'announcement'],
  [/^\/chat/, 'message'],
  [/^\/tickets/, 'ticket'],
  [/^\/hostel\/rooms/, 'room'],
  [/^\/hostel/, 'hostel'],
  [/^\/transport/, 'transport'],
  [/^\/library/, 'library'],
  [/^\/(vadovo-settings|me\/)/, 'settings'],
];

/** Fields that name a record or say how much, in the order in which they are looked for. */
const NAMES = [
  'label',
  'title',
  'name',
  'full_name',
  'beneficiary_name',
  'party_name',
  'vehicle_number',
  'room_number',
  'route_name',
  'subject',
  'subject_name',
  'reason',
  'description',
  'body',
  'email',
  'cycle',
];
const DAYS = ['occurred_on', 'attendance_date', 'session_date', 'starts_on', 'notice_date'];
/** The books count in whole francs; other amounts come with words of their own. */
const IN_FRANCS = /^\/(account-transactions|invoices)/;

type Fields = Record<string, unknown>;

const MONEY = ['transaction', 'voucher', 'payment', 'wallet', 'salary', 'enrolment'];
const thingOf = (url: string) => {
  const path = url.slice(apiUrl.length);
  return THINGS.find(([address]) => address.test(path))?.[1] ?? 'entry';
};

/** Money that changes hands, as opposed to a tariff; also where its entry in the books is taken back. */
export const isMoney = (write: OwnWrite) =>
  !!moneyIn(write) ||
  (write.method === 'POST' && MONEY.includes(thingOf(write.url))) ||
  (write.method === 'DELETE' && thingOf(write.url) === 'transaction');

/** The same as one text. */
export function writeName(translate: TranslateService, write: OwnWrite): string {
  const { thing, detail } = writeWords(write);
  return [thing && (translate.instant(thing) as string), detail].filter(Boolean).join(' · ');
}

/** What a write is about: the key of its kind, and what tells it from others, "Craies · 50 000 GNF". */
export function writeWords({ url, body, record, called, single }: OwnWrite): {
  thing: string;
  detail: string;
} {
  const path = url.slice(apiUrl.length);
  const key = thingOf(url);
  const fields: Fields = { ...record, ...(Array.isArray(body) ? {} : (body as Fields | null)) };
  const paidAtOnce = Number(fields['initial_payment_cents']) / 100;
  if (single?.words) {
    const payment = paidAtOnce ? ` · ${formatFrancs(paidAtOnce)}` : '';
    return { thing: '', detail: single.words + payment };
  }
  const text = (name: string) => {
    // A class's subject names itself by the subject's record.
    const value = (fields[name] as { name?: unknown } | null | undefined)?.name ?? fields[name];
    return typeof value === 'string' && value.trim() ? value.trim() : undefined;
  };
  const person = [text('first_name'), text('last_name')].filter(Boolean).join(' ');
  const named = called || person || NAMES.map(text).find(Boolean);
  const amount = Number(fields['amount_cents'] ?? fields['total_cents']);
  const day = DAYS.map(text).find(Boolean);
  const parts = [
    named && (named.length > 90 ? `${named.slice(0, 90)}…` : named),
    IN_FRANCS.test(path) && amount && formatFrancs(amount),
    day && formatAppDate(day),
  ];
  return { thing: `writes.things.${key}`, detail: parts.filter(Boolean).join(' · ') };
}
