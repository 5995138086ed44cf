/*
 * Shared example people, counts, colours and texts for the ticket pages. `person` builds each
 * person, and the agents are gathered in one array from which their names and counts are derived.
 */
import { BadgeColor } from '../../ui/status-badge.component';

/** People and figures that the ticket pages show as an example. */
export interface SamplePerson {
  readonly name: string;
  readonly photo: string;
}

/**
 * Pads the number to two digits: 2 becomes 'avatar-02.jpg', and 10 would stay '10'.
 */
const person = (name: string, number: number): SamplePerson => ({
  name,
  photo: `assets/img/profiles/avatar-${String(number).padStart(2, '0')}.jpg`,
});

export const AWA = person('Awa', 2);
export const KOFI = person('Kofi', 1);
export const LINA = person('Lina', 4);
export const TOMAS = person('Tomas', 6);
export const NADIA = person('Nadia', 9);
export const INES = person('Ines', 7);

/**
 * The order matters: AGENT_COUNTS picks agents by position, and other components offer the first
 * three names.
 */
const AGENTS = [AWA, KOFI, LINA, TOMAS];
export const AGENT_NAMES = AGENTS.map(({ name }) => name);

/**
 * Without `red` a row has no red badge; `blue` is shown even when it is 0.
 */
interface Count {
  readonly name: string;
  readonly photo?: string;
  readonly red?: number;
  readonly blue: number;
}

export const CATEGORY_COUNTS: readonly Count[] = [
  { name: 'Internet Issue', red: 2, blue: 0 },
  { name: 'Computer', red: 2, blue: 1 },
  { name: 'Redistribute', blue: 1 },
  { name: 'Payment', blue: 2 },
  { name: 'Complaint', red: 3, blue: 1 },
];

/**
 * The spread brings in the name and the photo, and the photo makes the row appear as a person.
 */
export const AGENT_COUNTS: readonly Count[] = [
  { ...AGENTS[0], red: 2, blue: 0 },
  { ...AGENTS[1], red: 2, blue: 1 },
  { ...AGENTS[2], blue: 1 },
  { ...AGENTS[3], blue: 2 },
];

export const PRIORITY_COLORS: Readonly<Record<string, BadgeColor>> = {
  High: 'danger',
  Medium: 'warning',
  Low: 'success',
};

export const ANSWER =
  'Please restart the device, install the pending updates and tell us whether the problem remains.';
export const IMPACT = 'The freezes interrupt my lessons, and I lose work that was not saved.';
export const LOGS = 'Look for warnings in the system logs at the times when the problem occurred.';
export const SCREENSHOT = 'Screenshot.png';
