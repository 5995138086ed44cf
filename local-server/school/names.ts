import type { Fields, Row } from '../server/store.ts';

const nameOf = ({ name }: Fields) => String(name).trim().toLowerCase();

/** Whether another of these records has the name already. */
export const isNameTaken = (records: readonly Row[], wanted: Fields, own?: { id: number }) =>
  records.some((record) => record.id !== own?.id && nameOf(record) === nameOf(wanted));
