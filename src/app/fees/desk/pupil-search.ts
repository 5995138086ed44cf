/*
 * Finds pupils by a part of their name, matricule or phone, whatever the case, and lists only the
 * first ones for a blank search.
 */
import { Student } from '../../students/student.model';

const FIRST_PUPILS = 80;

/** Prepares the pupils once, so that each keystroke only compares texts. */
export function pupilSearch(students: readonly Student[]): (search: string) => readonly Student[] {
  const texts = students.map(({ name, student_profile: profile }) => {
    // One number per pupil is searched; the next is used only where the one before is null or
    // missing.
    const phone = profile?.student_phone ?? profile?.father_phone ?? profile?.mother_phone;
    return [name, profile?.matricule, phone].map((text) => text?.toLowerCase() ?? '');
  });
  return (search) => {
    const wanted = search.trim().toLowerCase();
    // The texts are found by position, so they must stay in the order of the pupils.
    if (!wanted) return students.slice(0, FIRST_PUPILS);
    return students.filter((_, index) => texts[index].some((text) => text.includes(wanted)));
  };
}
