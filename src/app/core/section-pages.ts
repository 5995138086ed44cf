import { Routes } from '@angular/router';
import { ROLE_LISTS } from './access';

/**
 * The pages that one section brings, by the frame they stand in: '' is the signed-in frame itself,
 * 'students' the section frame at "/students", and so on; 'signed-out' pages need no session and
 * 'stand-alone' pages have no frame at all. Role lists come from `access.ts`, not from here.
 */
export type SectionPages = Readonly<Record<string, Routes>>;

/** The pages in a frame, each with its role list and the pages inside it; `more` adds to each of these frames. */
export function pagesIn(
  sections: readonly SectionPages[],
  frame: string,
  more: (frame: string) => Routes = () => [],
): Routes {
  const pages = sections.flatMap((section) => section[frame] ?? []);
  return pages.map((page) => {
    const address = frame ? `${frame}/${page.path}` : (page.path ?? '');
    const roles = ROLE_LISTS[`/${address}`];
    const inside = page.path ? pagesIn(sections, address, more) : [];
    return {
      ...page,
      ...(roles && { data: { ...page.data, roles } }),
      ...(inside.length && { children: [...inside, ...more(address)] }),
    };
  });
}
