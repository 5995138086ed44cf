/** What a choice of everything holds; null as Angular writes it. */
const NOTHING = /^(all|(\d+: (null|undefined)?)?)$/;

/**
 * Filters that filter nothing say nothing on paper. Before the page is printed, each is marked for the
 * style sheet, which leaves it out, and a card that holds nothing else. Fields in a table stay: they are
 * filled in by hand.
 */
export function markBlankFields(page: ParentNode): void {
  if (!page.querySelector('table')) return;
  for (const field of page.querySelectorAll<HTMLInputElement | HTMLSelectElement>(
    "select:not(td *), input:not(td *, [type='checkbox'], [type='radio'])",
  )) {
    const isBlank = field.type === 'search' || NOTHING.test(field.value);
    (field.closest('app-field, label') ?? field).classList.toggle('blank-field', isBlank);
  }
}
