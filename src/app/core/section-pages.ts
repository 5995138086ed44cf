import { Routes } from '@angular/router';

/**
 * The pages that one section brings, by the frame they stand in: '' is the signed-in frame itself,
 * 'students' the section frame at "/students", and so on; 'signed-out' pages need no session and
 * 'stand-alone' pages have no frame at all. Who may open them stands in `access.ts`. Each `loadComponent`
 * names its file itself: from there the browser learns which files to keep.
 */
export type SectionPages = Readonly<Record<string, Routes>>;

/** The pages in a frame, each with the pages inside it; `more` adds to each of these frames. */
export function pagesIn(
  sections: readonly SectionPages[],
  frame: string,
  more: (frame: string) => Routes = () => [],
): Routes {
  const pages = sections.flatMap((section) => section[frame] ?? []);
  return pages.map((page) => {
    const address = frame ? `${frame}/${page.path}` : (page.path ?? '');
    const inside = page.path ? pagesIn(sections, address, more) : [];
    return {
      ...page,
      ...(inside.length && { children: [...inside, ...more(address)] }),
    };
  });
}
