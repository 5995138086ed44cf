/* Each run of the browser tests begins in Conakry on 23 December 2026 at 10:00; time runs on from there. */
process.env['TZ'] = 'Africa/Conakry';
// The run hands it on to its workers, and they to their schools.
process.env['TESTS_AHEAD'] ??= String(Date.parse('2026-12-23T10:00:00Z') - Date.now());
export const ahead = Number(process.env['TESTS_AHEAD']);

/** Moves the clock that programs read. Pages get this function as their first script. */
export function moveClock(ahead: number): void {
  globalThis.Date = new Proxy(Date, {
    construct: (date, values, target) =>
      Reflect.construct(date, values.length ? values : [date.now() + ahead], target),
    get: (date, name) => (name === 'now' ? () => date.now() + ahead : Reflect.get(date, name)),
  });
}
moveClock(ahead);
