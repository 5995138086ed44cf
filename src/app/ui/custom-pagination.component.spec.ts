/*
 * Drives the pager through PaginationService as a list would: totals go in through
 * calculatePageSize, and the buttons drawn are compared as one line of text. Clicks are checked by
 * the windows that come out of tablePageSize, collected in a fresh array before each test.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { CustomPaginationComponent } from './custom-pagination.component';
import { PageWindow, PaginationService } from './pagination.service';

describe('CustomPaginationComponent', () => {
  let pager: ComponentFixture<CustomPaginationComponent>;
  let windows: PageWindow[];

  beforeEach(() => {
    pager = TestBed.createComponent(CustomPaginationComponent);
    windows = [];
    TestBed.inject(PaginationService).tablePageSize.subscribe((window) => windows.push(window));
  });

  function show(page: number, totalData: number, pageSize = 10): void {
    // Page 5 of 100 rows carries the serial numbers 41 to 50, and the pager finds its page from
    // the first one: 41 / 10 rounds up to 5. With no rows the array is empty and the page falls
    // back to 1.
    const first = pageSize * (page - 1);
    const count = Math.min(pageSize, totalData - first);
    const serialNumberArray = Array.from({ length: count }, (_, index) => first + index + 1);
    const totals = { totalData, pageSize, tableData: serialNumberArray, serialNumberArray };
    TestBed.inject(PaginationService).calculatePageSize.next(totals);
    pager.detectChanges();
  }

  /** The buttons that can be seen: the marked page in brackets, a disabled one with a minus. */
  const buttons = () =>
    [...pager.nativeElement.querySelectorAll('.page-item')]
      .map((item: HTMLElement) => {
        const text = item.textContent.trim();
        if (item.classList.contains('active')) return `[${text}]`;
        return item.querySelector('button')?.disabled ? `-${text}` : text;
      })
      .join(' ');

  const press = (text: string, index = 0) => {
    const all: HTMLButtonElement[] = [...pager.nativeElement.querySelectorAll('button')];
    all.filter((button) => button.textContent.trim() === text)[index].click();
    return windows[windows.length - 1];
  };

  it.each([
    [1, 0, '-Prev -Next'],
    [1, 7, '-Prev [1] -Next'],
    [3, 30, 'Prev 1 2 [3] -Next'],
    [2, 60, 'Prev 1 [2] 3 4 5 6 Next'],
    [1, 100, '-Prev [1] 2 ... 10 Next'],
    [5, 100, 'Prev 1 ... 4 [5] 6 ... 10 Next'],
    [9, 100, 'Prev 1 ... 8 [9] 10 Next'],
  ])('on page %i of %i rows offers %s', (page, rows, expected) => {
    show(page, rows);
    expect(buttons()).toBe(expected);
  });

  it('publishes the window of the page that was asked for', () => {
    show(5, 100);
    expect(press('...', 0)).toEqual({ skip: 20, limit: 30, pageSize: 10 });
    // The first gap led from page 5 to page 3, so page 5 has to be shown anew before the second
    // gap is tried.
    show(5, 100);
    expect(press('...', 1)).toEqual({ skip: 60, limit: 70, pageSize: 10 });
    show(2, 100, 25);
    expect(press('Next')).toEqual({ skip: 50, limit: 75, pageSize: 25 });
    // No totals arrive between the two presses: the pager counts on from page 3 by itself.
    expect(press('Next')).toEqual({ skip: 75, limit: 100, pageSize: 25 });
  });

  it('shows one page when every match stands on the screen', () => {
    // All 23 rows are in tableData, so there is 1 page and not the 3 that 23 / 10 would give.
    const rows = Array.from({ length: 23 }, (_, index) => index + 1);
    TestBed.inject(PaginationService).calculatePageSize.next({
      totalData: 23,
      pageSize: 10,
      tableData: rows,
      serialNumberArray: rows,
    });
    pager.detectChanges();
    expect(buttons()).toBe('-Prev [1] -Next');
  });
});
