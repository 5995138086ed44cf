let ahead = 0;

/** The server's time, this many days from now. Tests may have moved it. */
export const moment = (days = 0) => new Date(Date.now() + ahead + days * 86_400_000);

/** Moves the server to noon of a day (year-month-day), or back to the present. */
export function moveTo(day: string | null): void {
  ahead = day ? Date.parse(`${day}T12:00:00`) - Date.now() : 0;
}
