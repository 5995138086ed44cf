/*
 * Turns a declared resource into its five routes over the school's store. Reading goes through the
 * visibility check and the view; writing goes through the role check, the required fields and the
 * `save` hook before the store is touched. The hooks are optional, and without them records are
 * stored and shown as they are.
 */
import type { Api, Call, Resource, Rules } from './section.ts';
import { paged, refuse, requireFields } from './section.ts';
import type { Fields, Row } from './store.ts';

const PAGING = ['page', 'per_page', 'search'];

/** List, read, create, change and delete for one declared resource. */
export function resourceRoutes(
  api: Api,
  name: string,
  rules: Resource,
  { refuseIfHeld }: Rules,
): void {
  const { resource, where = {} } = rules.from ?? { resource: name };
  const one = `/${name}/:id{[0-9]+}`;
  const mayRead = (call: Call) => rules.read && call.only(rules.read);
  // Without declared writers the list is empty, so everybody is refused.
  const mayWrite = (call: Call) => call.only(rules.write ?? []);
  const show = (row: Row, call: Call) => rules.view?.(row, call.school) ?? row;
  const find = (call: Call) => {
    const row = call.school.find(resource, { ...where, id: call.id });
    // A record that the caller may not see gives the same 404 as one that does not exist.
    return row && (rules.visible?.(row, call) ?? true) ? row : refuse(404, 'Introuvable.');
  };
  const prepare = (call: Call, before?: Row): Fields => {
    // A change is laid over the stored record, so required fields are checked on the whole: a
    // PATCH of one field passes when the others are already filled. The id in the body is dropped.
    const fields: Fields = { ...before, ...call.body, id: undefined };
    requireFields(fields, rules.required ?? []);
    // `where` comes last, so neither the body nor `save` can move a record out of this resource.
    return { ...(rules.save?.(fields, call, before) ?? fields), ...where };
  };

  api.get(`/${name}`, (call) => {
    mayRead(call);
    // Rows are filtered after `view`, so computed and joined fields can be searched too.
    const rows = call.school
      .list(resource, where)
      .filter((row) => rules.visible?.(row, call) ?? true)
      .map((row) => show(row, call) as Row);
    const found = rows.filter(matches(rows, call.query));
    return call.query['page'] || call.query['per_page']
      ? paged(found, call.query)
      : { data: found, totalData: found.length };
  });

  api.get(one, (call) => {
    mayRead(call);
    return { data: show(find(call), call) };
  });

  api.post(`/${name}`, (call) => {
    mayWrite(call);
    if (!call.school.id) refuse(422, 'Choisissez d’abord une école.');
    return { data: show(call.school.create(resource, prepare(call)), call) };
  });

  const change = (call: Call) => {
    mayWrite(call);
    const before = find(call);
    const row = call.school.change(resource, before.id, prepare(call, before));
    return { data: show(row, call), ...rules.changed?.(row, before, call.school) };
  };
  api.patch(one, change);
  api.put(one, change);

  api.delete(one, (call) => {
    mayWrite(call);
    const row = find(call);
    // Comes before the `remove` hook, so a record still in use is refused before anything of its
    // own is taken away.
    refuseIfHeld(call.school, resource, row.id);
    rules.remove?.(row, call);
    call.school.remove(resource, row.id);
    return { message: 'Supprimé.' };
  });
}

/** A query parameter that names a field compares it; `search` looks into every text. */
function matches(rows: Row[], query: Record<string, string>): (row: Row) => boolean {
  // A parameter that no row has as a field is ignored rather than emptying the list.
  const fields = Object.entries(query).filter(
    ([name, value]) => value && !PAGING.includes(name) && rows.some((row) => name in row),
  );
  const words = query['search']?.trim().toLowerCase();
  // Values are compared as text, so `7` in the address finds the number 7. The search covers
  // values only, not field names.
  return (row) =>
    fields.every(([name, value]) => String(row[name]) === value) &&
    (!words || JSON.stringify(Object.values(row)).toLowerCase().includes(words));
}
