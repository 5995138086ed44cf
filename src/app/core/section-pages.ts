import { Routes } from '@angular/router';

/**
 * The pages that one section brings, by the frame they stand in: '' is the signed-in frame itself,
 * 'students' the section frame at "/students", and so on; 'signed-out' pages need no session and
 * 'stand-alone' pages have no frame at all. Role lists come from `access.ts`, not from here.
 */
export type SectionPages = Readonly<Record<string, Routes>>;
