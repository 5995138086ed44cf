/*
 * Turns a short list of settings into the full register of a transport page, so that pages whose
 * rows have a name, a state and a day share one layout. The caller supplies the texts, the sample
 * names, the paged list and the function that creates a record. The result holds the filters, the
 * columns and both dialogs.
 */
import { HttpContext } from '@angular/common/http';
import { Observable } from 'rxjs';
import { PagedList } from '../ui/paged-list';
import { STATUS_SWITCH, trimmed } from '../ui/register/fields';
import { ACTIVITY, Register } from '../ui/register/register.model';
import { TRANSPORT } from './register-texts';

interface Place {
  readonly id: number | string;
  readonly status: string;
  readonly addedOn: string;
}

interface Places<T extends Place> {
  readonly title: string;
  readonly card: string;
  readonly button: string;
  readonly heading: string;
  /**
   * The row's property that holds its name. The type admits just the string keys of T, so a
   * misspelt property fails to compile.
   */
  readonly field: keyof T & string;
  /** What the dialogs call one of them. */
  readonly word: string;
  readonly label: string;
  readonly filter: string;
  /**
   * The order matters: these are the options of the name filter, and the first one is also the
   * starting value in the edit dialog.
   */
  readonly samples: readonly string[];
  readonly path: string;
  readonly list: PagedList<T>;
  readonly create: (body: object, context: HttpContext) => Observable<unknown>;
}

/** Routes and pickup points: a name, a state and a day. */
export function placeRegister<T extends Place>(places: Places<T>): Register<T> {
  const { title, card, path, list, word, label, samples } = places;
  return {
    title,
    card,
    path,
    list,
    texts: TRANSPORT,
    filters: [
      { label: places.filter, options: samples },
      { label: 'Status', options: ACTIVITY },
    ],
    columns: [
      { heading: 'ID', field: 'id', as: 'id' },
      { heading: places.heading, field: places.field, isName: true },
      { heading: 'transport.status', field: 'status', as: 'status' },
      { heading: 'transport.addedOn', field: 'addedOn' },
    ],
    add: {
      button: places.button,
      heading: `Add ${word}`,
      submit: `Add ${word}`,
      fields: [{ label, name: 'name', required: true }, STATUS_SWITCH],
      // A name that is empty after trimming gives null instead of a body.
      body: ({ name }) =>
        trimmed(name) ? { name: trimmed(name), status: 'Active', added_on: '' } : null,
      send: places.create,
    },
    edit: {
      heading: `Edit ${word}`,
      submit: 'Save Changes',
      fields: [
        { label, value: samples[0], placeholder: `Enter ${label}` },
        { ...STATUS_SWITCH, value: true },
      ],
    },
  };
}
