/*
 * Drives a PagedList through held-back replies and the pagination service, and checks which rows
 * it shows and what totals it tells. Each test opens a list with its own options, answers its
 * reads when and in the order it likes, and turns pages by sending a window. Signal changes that
 * lead to a read or a new first page need a TestBed.tick() before the check. The last tests call
 * sortRows directly, without a list.
 */
import { Component, Injector, runInInjectionContext, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { HttpErrorResponse } from '@angular/common/http';
import { of, Subject } from 'rxjs';
import { ListFilters } from './list-filters';
import { Sort, sortRows } from './list-rows';
import { ListReply, PagedList, PagedListOptions } from './paged-list';
import { PageTotals, PageWindow, PaginationService } from './pagination.service';

interface Row {
  id: number;
  name: string;
  sNo?: number;
  hidden?: unknown;
}

const names = ['Bah', 'Diallo', 'Sow', 'Barry', 'Camara', 'Touré', 'Sylla', 'Condé', 'Keita'];
/**
 * 23 rows make two full pages of ten and a third of three. The nine names repeat, so Bah stands at
 * positions 1, 10 and 19, and Sow at 3, 12 and 21.
 */
const school = Array.from({ length: 23 }, (_, index): Row => ({
  id: 100 + index,
  name: names[index % names.length],
}));

/**
 * The limit is where the window ends, not how many rows it holds: page(3) skips 20 and has limit
 * 30.
 */
const page = (number: number, pageSize = 10): PageWindow => ({
  skip: pageSize * (number - 1),
  limit: pageSize * number,
  pageSize,
});

@Component({ selector: 'app-screen', template: '' })
class ScreenComponent {}

/**
 * The options are spread after the default read, so a test may bring its own. Then replies stays
 * empty and answer() cannot be used.
 */
function open(options: Partial<PagedListOptions<Row>> = {}) {
  const replies: Subject<ListReply<Row>>[] = [];
  const read = () => {
    replies.push(new Subject());
    return replies[replies.length - 1];
  };
  const fixture = TestBed.createComponent(ScreenComponent);
  const pagination = TestBed.inject(PaginationService);
  const told: PageTotals[] = [];
  // Subscribed before the list is built, so that its first totals are recorded too.
  pagination.calculatePageSize.subscribe((totals) => told.push(totals));
  // An injection context lets inject() work while the list is constructed outside a component's
  // own fields.
  const list = runInInjectionContext(
    fixture.componentRef.injector.get(Injector),
    () => new PagedList<Row>({ read, ...options }),
  );
  TestBed.tick();
  // Without an index the latest read is answered, because the default is worked out at each call.
  // At least one read must have been made.
  const answer = (rows: readonly Row[] = school, index = replies.length - 1) => {
    replies[index].next({ data: rows });
    replies[index].complete();
  };
  return {
    list,
    replies,
    answer,
    turnTo: (window: PageWindow) => pagination.tablePageSize.next(window),
    // Ids start at 100, so id 100 is position 1 whatever page or order it is shown in.
    positions: () => list.tableData().map((row) => row.id - 99),
    last: () => told[told.length - 1],
  };
}

const span = (from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, index) => from + index);

describe('PagedList', () => {
  it('opens on its first ten rows, whatever was open before', () => {
    // The service still holds page 3 of 25 rows from an earlier list; the new one must not start
    // there.
    TestBed.inject(PaginationService).tablePageSize.next(page(3, 25));
    const { answer, positions, last } = open();
    answer();
    expect(positions()).toEqual(span(1, 10));
    expect(last()).toMatchObject({ totalData: 23, pageSize: 10, serialNumberArray: span(1, 10) });
  });

  it('shows the newest page when replies overtake each other, and stays put when a read fails', () => {
    const { list, replies, answer, turnTo, positions, last } = open();
    answer();
    turnTo(page(2));
    turnTo(page(3));
    // Reply 2 belongs to page 3 and comes before reply 1 for page 2. The late one must not replace
    // the newer rows.
    answer(school, 2);
    answer(school, 1);
    expect(positions()).toEqual(span(21, 23));

    turnTo(page(1));
    // The failed page 1 leaves rows and serial numbers at 21 to 23, so both still describe the
    // same page.
    replies[3].error(new HttpErrorResponse({ status: 500, error: { message: 'En panne' } }));
    expect(positions()).toEqual(span(21, 23));
    expect(last().serialNumberArray).toEqual(span(21, 23));
    expect(list.failure()).toBe('En panne');

    turnTo(page(2));
    answer();
    expect(positions()).toEqual(span(11, 20));
    expect(list.failure()).toBeNull();
  });

  it('takes a reply without rows for a failed read', () => {
    const { list, replies, positions, answer, turnTo } = open();
    answer();
    turnTo(page(2));
    replies[1].next({} as ListReply<Row>);
    expect(positions()).toEqual(span(1, 10));
    // An empty text is a failure without a message; null means that the last read went well.
    expect(list.failure()).toBe('');
  });

  it('goes to the last page that has rows when the list has become shorter', () => {
    const { list, answer, turnTo, positions } = open({ reads: 'once', afterChange: 'samePage' });
    answer();
    turnTo(page(3));
    list.reload();
    // With 20 rows left, page 3 would be empty, so page 2 with rows 11 to 20 is shown.
    answer(school.slice(0, 20));
    expect(positions()).toEqual(span(11, 20));
  });

  it('shows all matches at once and brings the page back', () => {
    const { list, answer, turnTo, positions, last } = open();
    answer();
    turnTo(page(2));
    answer();
    list.searchData(' BAH ');
    expect(list.searchDataValue()).toBe('bah');
    expect(positions()).toEqual([1, 10, 19]);
    expect(last()).toMatchObject({ totalData: 3, serialNumberArray: [1, 2, 3] });
    turnTo(page(1, 25));
    answer();
    expect(positions()).toEqual([1, 10, 19]);
    list.searchData('');
    // The page size of 25 chosen during the search now holds, so all 23 rows fit.
    expect(positions()).toEqual(span(1, 23));
  });

  it('shows the whole list after an emptied search until a page is chosen, where told so', () => {
    const { list, answer, turnTo, positions } = open({ emptied: 'wholeList' });
    answer();
    list.searchData('sow');
    list.searchData('');
    expect(positions()).toEqual(span(1, 23));
    turnTo(page(1));
    answer();
    expect(positions()).toEqual(span(1, 10));
  });

  it('pages its matches from page 1, and narrows by a filter', () => {
    const onlyEven = signal(false);
    const { list, answer, turnTo, positions } = open({
      reads: 'once',
      matches: 'paged',
      searchIn: (row) => [row.name],
      where: (row) => !onlyEven() || row.id % 2 === 0,
    });
    answer();
    turnTo(page(2));
    list.searchData('a');
    // 16 of the 23 names contain an "a". Had the list stayed on page 2, only six would show.
    expect(positions()).toHaveLength(10);
    expect(list.tableData()[0].sNo).toBe(1);
    list.searchData('');
    turnTo(page(2));
    onlyEven.set(true);
    TestBed.tick();
    // Even ids stand at odd positions. Ten of the twelve matches show, from the first page
    // although page 2 was open.
    expect(positions()).toEqual([1, 3, 5, 7, 9, 11, 13, 15, 17, 19]);
  });

  it('reads again when a filter or a search for the server changes', () => {
    const asked: string[] = [];
    const { list } = open({
      searchIn: 'server',
      read: (search) => {
        asked.push(search());
        return new Subject<ListReply<Row>>();
      },
    });
    list.searchData('Sow');
    TestBed.tick();
    // The first entry is the read on opening, the second the one the search caused.
    expect(asked).toEqual(['', 'sow']);
  });

  // The trailing space must stay in the box, or "Mariama B" could not be typed; the search itself
  // goes without it.
  it('leaves the box as typed and looks for the words in it', () => {
    const { list } = open({ box: 'typed' });
    for (const [typed, wanted] of [
      ['Mariama ', 'mariama'],
      ['Mariama B', 'mariama b'],
      [' ', ''],
    ]) {
      list.searchData(typed);
      expect([list.searchText(), list.searchDataValue()]).toEqual([typed, wanted]);
    }
  });

  it('finds what was read, not the place in the list, and takes signs as typed', () => {
    const odd = { id: 100, name: '$5 (<b>)', sNo: 777, hidden: { note: 'unseen' } };
    const { list, answer, positions } = open();
    answer([odd, { id: 101 } as Row]);
    expect(list.tableData()[0].sNo).toBe(1);
    // The row is shown with number 1, yet 777, the value that was read, still finds it, as does a
    // nested text. As a pattern, "$" or "." would match every row.
    for (const text of ['$', '(', '<b>', '777', 'unseen']) {
      list.searchData(text);
      expect(positions()).toEqual([1]);
    }
    list.searchData('.');
    expect(positions()).toEqual([]);
  });

  it('drops ticks with the rows, or keeps them from page to page', () => {
    // Without tickBy the ticks are gone on coming back to page 1; with the id as key all ten are
    // still there.
    for (const [tickBy, left] of [
      [undefined, 0],
      [(row: Row) => row.id, 10],
    ] as const) {
      const { list, answer, turnTo } = open({ reads: 'once', tickBy });
      answer();
      list.selectAll();
      expect(list.tableData().every((row) => list.isTicked(row))).toBe(true);
      turnTo(page(2));
      expect(list.initChecked()).toBe(true);
      turnTo(page(1));
      expect(list.tableData().filter((row) => list.isTicked(row))).toHaveLength(left);
    }
  });

  it('sorts the rows shown, or the whole list on the same page, and marks the heading as long', () => {
    const down: Sort = { active: 'id', direction: 'desc' };
    const first = open({ reads: 'once' });
    first.answer();
    first.list.sortData(down);
    expect(first.positions()).toEqual(span(1, 10).reverse());
    expect(first.list.sorted()).toBe(down);
    first.turnTo(page(2));
    expect(first.positions()).toEqual(span(11, 20));
    expect(first.list.sorted().direction).toBe('');

    const second = open({ reads: 'once', sorts: 'wholeList' });
    second.answer();
    second.turnTo(page(2));
    second.list.sortData(down);
    // The whole list runs from 23 down to 1, so its second page holds 13 down to 4. Reading again
    // brings back the order of the reply.
    expect(second.positions()).toEqual(span(4, 13).reverse());
    second.turnTo(page(1));
    expect(second.list.sorted()).toBe(down);
    second.list.reload();
    second.answer();
    expect(second.positions()).toEqual(span(1, 10));
    expect(second.list.sorted().direction).toBe('');
  });

  it('keeps a changed row in its place and in the list', () => {
    const { list, answer, turnTo } = open({ reads: 'once' });
    // Answers with copies, so that a patched row cannot change the school shared by the other
    // tests.
    answer(school.map((row) => ({ ...row })));
    list.patch(list.tableData()[4], { name: 'Late' });
    expect(list.tableData()[4].name).toBe('Late');
    turnTo(page(2));
    list.searchData('late');
    expect(list.tableData()).toHaveLength(1);
  });

  it('takes up picked filters with the next search, and at once when they are applied', () => {
    const filters = new ListFilters(['name']);
    const asked: string[] = [];
    const { list } = open({
      searchIn: 'server',
      read: (search) => {
        asked.push(`${search()}/${filters.chosen().name}`);
        return of([]);
      },
    });
    const after = (act: () => void) => {
      act();
      TestBed.tick();
      // Hands over the reads noted since the last call and empties the record for the next step.
      return asked.splice(0);
    };
    // This "/" is the read on opening; picking alone causes none.
    expect(after(() => filters.pick('name', 'Bah'))).toEqual(['/']);
    expect(after(() => list.searchData('a'))).toEqual(['a/Bah']);
    expect(after(() => filters.apply())).toEqual(['a/Bah']);
    expect(after(() => filters.reset())).toEqual(['a/']);
  });

  it('opens the narrowed list on its first page when a page or search takes the choice up', () => {
    const filters = new ListFilters(['name']);
    const { list, answer, turnTo, last } = open({
      reads: 'once',
      matches: 'paged',
      filters,
      // An empty choice lets every row through.
      where: ({ name }) => [name, ''].includes(filters.chosen().name),
    });
    answer();
    filters.pick('name', 'Bah');
    TestBed.tick();
    expect(last().totalData).toBe(23);
    turnTo(page(3));
    // Page 3 was asked for, but the three rows called Bah fill only a first page, so that is what
    // opens.
    expect(list.tableData().map(({ name }) => name)).toEqual(['Bah', 'Bah', 'Bah']);
    filters.pick('name', 'Sow');
    list.searchData('s');
    expect(list.tableData().map(({ name }) => name)).toEqual(['Sow', 'Sow', 'Sow']);
    turnTo(page(1));
    expect(last().totalData).toBe(3);
  });
});

describe('sortRows', () => {
  // Row 5 has no value: it comes first ascending and last descending. Rows 1 and 4 are equal and
  // show what happens to ties.
  const rows = [
    { id: 1, v: 'b' },
    { id: 2, v: 'É' },
    { id: 3, v: 'B' },
    { id: 4, v: 'b' },
    { id: 5 },
  ];
  const order = (...args: Parameters<typeof sortRows<{ id: number }>>) =>
    sortRows(...args).map((row) => row.id);

  // By value, "B" comes before "b" and "É" after both. By language, "b" comes before "B". In lower
  // case the two are equal, so rows 1, 3 and 4 keep their order. Descending by value also turns
  // the tie round, 4 before 1, while by language 1 stays before 4.
  it.each([
    ['value', 'asc', [5, 3, 1, 4, 2]],
    ['value', 'desc', [2, 4, 1, 3, 5]],
    ['language', 'asc', [5, 1, 4, 3, 2]],
    ['language', 'desc', [2, 3, 1, 4, 5]],
    ['lowerCase', 'asc', [5, 1, 3, 4, 2]],
  ] as const)('orders by %s, %s', (by, direction, expected) => {
    expect(order(rows, { active: 'v', direction }, by)).toEqual(expected);
  });

  it('compares numbers by value, and leaves or reverses rows under an unknown key', () => {
    const numbers = [{ id: 10 }, { id: 9 }, { id: 100 }];
    // Compared as text, 10 and 100 would come before 9.
    expect(order(numbers, { active: 'id', direction: 'asc' })).toEqual([9, 10, 100]);
    expect(order(numbers, { active: 'x', direction: 'asc' })).toEqual([10, 9, 100]);
    expect(order(numbers, { active: 'x', direction: 'desc' })).toEqual([100, 9, 10]);
  });
});
