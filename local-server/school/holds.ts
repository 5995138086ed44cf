/*
 * Decides whether a record may be removed, by looking for other records that still name it. A
 * table lists, for each resource, which resources can hold it, through which field, and the French
 * reason to tell. The check at the end walks through that list for one id and refuses at a hold
 * that applies; it removes nothing itself, so it has to run before the removal. A resource without
 * an entry in the table passes unchecked, and so does one whose key is spelled differently from
 * what the caller hands over.
 */
import { refuse } from '../server/section.ts';
import type { Row, School } from '../server/store.ts';

/** Records of this resource that name the record in this field hold it, for this reason. */
type Hold = readonly [
  resource: string,
  field: string,
  reason: string,
  only?: (holder: Row) => boolean,
];

/**
 * Narrows a hold to loans that still run: an issue with another status stays on record, but keeps
 * neither its book nor its reader from being removed.
 */
const isLent = ({ status }: Row) => status === 'active';

/**
 * What keeps a record from being removed. What is missing here may go: nobody else needs it, or it
 * takes along what is only its own.
 */
const HOLDS: Readonly<Record<string, readonly Hold[]>> = {
  'vadovo-years': [
    ['vadovo-classes', 'vadovo_year_id', 'Cette année scolaire a des classes.'],
    ['assessment-periods', 'vadovo_year_id', 'Cette année scolaire a des périodes.'],
    ['vadovo-fees', 'vadovo_year_id', 'Des frais sont fixés pour cette année scolaire.'],
  ],
  levels: [
    ['vadovo-classes', 'level_id', 'Des classes sont de ce niveau.'],
    ['grading-rubrics', 'level_id', 'Un barème vaut pour ce niveau.'],
  ],
  'vadovo-classes': [
    ['enrollments', 'vadovo_class_id', 'Des élèves sont inscrits dans cette classe.'],
    ['vadovo-fees', 'vadovo_class_id', 'Des frais sont fixés pour cette classe.'],
    ['class-subjects', 'vadovo_class_id', 'Des matières sont affectées à cette classe.'],
    ['grading-rubrics', 'vadovo_class_id', 'Un barème vaut pour cette classe.'],
    ['examinations', 'vadovo_class_id', 'Un examen est prévu pour cette classe.'],
  ],
  subjects: [
    ['class-subjects', 'subject_id', 'Cette matière est enseignée dans une classe.'],
    ['grading-rubrics', 'subject_id', 'Un barème vaut pour cette matière.'],
  ],
  'class-subjects': [
    ['marks', 'class_subject_id', 'Des notes y sont enregistrées.'],
    ['homeworks', 'class_subject_id', 'Des devoirs y sont donnés.'],
    ['courses', 'class_subject_id', 'Un cours en ligne en dépend.'],
    ['class-timetables', 'class_subject_id', "Cette matière figure dans l'emploi du temps."],
    ['teacher-course-logs', 'class_subject_id', 'Des heures de cours y sont déclarées.'],
  ],
  'assessment-periods': [['marks', 'assessment_period_id', 'Cette période a déjà des notes.']],
  students: [
    ['payments', 'student_user_id', 'Des paiements sont enregistrés à son nom.'],
    ['invoices', 'student_user_id', 'Une facture est à son nom.'],
    ['student-attendances', 'student_user_id', 'Ses présences sont enregistrées.'],
    ['homework-submissions', 'user_id', 'Des copies de devoirs sont à son nom.'],
    ['leave-requests', 'student_user_id', 'Une demande de congé est à son nom.'],
    ['library/issues', 'user_id', 'Un livre lui est prêté.', isLent],
  ],
  enrollments: [['marks', 'enrollment_id', 'Des notes sont enregistrées à son nom.']],
  'fee-types': [['vadovo-fees', 'fee_type_id', 'Ce type de frais figure dans le barème.']],
  'vadovo-fees': [['student-fees', 'vadovo_fee_id', 'Des élèves ont déjà une ligne de ce barème.']],
  'fee-installments': [
    ['student-fees', 'fee_installment_id', 'Des élèves ont déjà une ligne de cette tranche.'],
  ],
  discounts: [['student-fees', 'discount_id', 'Cette remise est accordée à des élèves.']],
  'expense-categories': [
    [
      'account-transactions',
      'expense_category_id',
      'Cette catégorie est utilisée par des dépenses.',
    ],
  ],
  invoices: [
    ['account-transactions', 'invoice_id', 'Cette facture a été encaissée : annulez-la plutôt.'],
  ],
  'staff-members': [
    ['loan-disbursements', 'staff_member_id', 'Un bon de décaissement est à son nom.'],
  ],
  'transport/vehicles': [
    ['transport/assignments', 'vehicle_id', 'Ce véhicule est affecté à une ligne.'],
  ],
  'transport/drivers': [
    ['transport/assignments', 'driver_id', 'Ce chauffeur est affecté à une ligne.'],
  ],
  'transport/routes': [
    ['transport/assignments', 'route_id', 'Un véhicule est affecté à cette ligne.'],
  ],
  'transport/pickup-points': [
    ['transport/assignments', 'pickup_point_id', 'Un véhicule dessert cet arrêt.'],
  ],
  'hostel/hostels': [['hostel/rooms', 'hostel_id', 'Cet internat a encore des chambres.']],
  'hostel/room-types': [
    ['hostel/rooms', 'hostel_room_type_id', 'Des chambres sont encore de ce type.'],
  ],
  'library/books': [['library/issues', 'book_id', 'Des exemplaires sont prêtés.', isLent]],
  sports: [['players', 'sport_id', 'Des joueurs y sont inscrits.']],
};

/** 422 with the first reason. */
export function refuseIfHeld(school: School, resource: string, id: number): void {
  // The order in the table decides which reason is told when several apply. A hold without a
  // condition counts as soon as one row names the id, since the missing call gives undefined and
  // ?? turns that into true. With a condition, its false must stay false, which || would not
  // allow: a book with two issues, neither of them active, gives false twice and is not held. The
  // id must be of the kind that the field stores: for students that is the user's id, not the
  // enrolment's, which marks use.
  for (const [holder, field, reason, only] of HOLDS[resource] ?? [])
    if (school.list(holder, { [field]: id }).some((row) => only?.(row) ?? true))
      refuse(422, reason);
}
