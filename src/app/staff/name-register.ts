/*
 * Builds the complete description of a register from the few things in which one list of names
 * differs from another. The caller gives texts, samples, a path and the calls for reading and
 * creating; the columns, the filters, the search and the forms are the same for every such list.
 */
import { HttpContext } from '@angular/common/http';
import { Observable } from 'rxjs';
import { PagedList } from '../ui/paged-list';
import { STATUS_SWITCH, trimmed } from '../ui/register/fields';
import { ACTIVITY, ENGLISH, Register } from '../ui/register/register.model';

interface Name {
  /** The place in the list; `ids` is the server's id as text. */
  readonly id: number;
  readonly ids: string;
  readonly name: string;
  readonly status: string;
}

interface Names {
  readonly title: string;
  readonly card: string;
  readonly label: string;
  readonly submit: string;
  readonly refused: string;
  /**
   * Chooses what the ID column is sorted by, the place in the list or the id as text; the column
   * shows `ids` in either case.
   */
  readonly idSort: 'id' | 'ids';
  readonly samples: readonly string[];
  readonly sample: string;
  readonly path: string;
  /**
   * The rows come without `id`; the list below is told to use that field as its serial, which is
   * why the cast to `Name` is needed.
   */
  readonly read: () => Observable<readonly Omit<Name, 'id'>[]>;
  readonly create: (body: object, context: HttpContext) => Observable<unknown>;
}

/** A short list of names that the office extends: departments, designations. */
export function nameRegister(names: Names): Register<Name> {
  const { title, label, samples } = names;
  return {
    title,
    card: names.card,
    path: names.path,
    texts: { ...ENGLISH, management: 'HRM' },
    list: new PagedList<Name>({
      read: names.read as () => Observable<readonly Name[]>,
      reads: 'once',
      // Name and status are searched as one text, such as "Finance Active".
      searchIn: ({ name, status }) => [`${name} ${status}`],
      matches: 'paged',
      box: 'typed',
      serial: 'id',
    }),
    filters: [
      { label, options: samples },
      { label: 'Status', options: ACTIVITY },
    ],
    columns: [
      { heading: 'ID', field: 'ids', as: 'id', sortedBy: names.idSort },
      { heading: title, field: 'name', isName: true },
      { heading: 'Status', field: 'status', as: 'status' },
    ],
    add: {
      button: `Add ${title}`,
      heading: `Add ${title}`,
      submit: names.submit,
      sending: 'Création...',
      refused: names.refused,
      waits: true,
      fields: [
        { label, name: 'name', required: true },
        { ...STATUS_SWITCH, name: 'is_active', value: true },
      ],
      // A name of blanks alone gives null, so there is no body to send. Otherwise " Finance " with
      // the switch on becomes the name "Finance" and `is_active` true.
      body: ({ name, is_active }) => (trimmed(name) ? { name: trimmed(name), is_active } : null),
      send: names.create,
    },
    edit: {
      heading: `Edit ${title}`,
      submit: 'Save Changes',
      fields: [{ label, value: names.sample, placeholder: `Enter ${label}` }, STATUS_SWITCH],
    },
  };
}
