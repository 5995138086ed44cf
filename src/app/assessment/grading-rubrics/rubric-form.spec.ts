/*
 * Checks the rubric form without a component: which weights count as a whole, what the body looks
 * like for an existing rubric, and how the class and subject ids follow the scope.
 */
import { GradingRubric } from '../grading.model';
import { rubricForm } from './rubric-form';

/**
 * Without a rubric the form starts from the standard preset; its first part is copied once per
 * weight, so only the weights differ between cases.
 */
const form = (...weights: (number | string | null)[]) => {
  const made = rubricForm(() => null);
  const [part] = made.components();
  made.components.set(weights.map((weight_percentage) => ({ ...part, weight_percentage })));
  return made;
};

// Text counts as its number and null as 0, so '60', 40 and null make 100, while 99.99 is already
// too far off.
it.each([
  [[33.33, 33.33, 33.34], true],
  [[99.99], false],
  [[100.5], false],
  [['60', 40, null], true],
  [[0.1, 0.2, 99.7], true],
])('weights of %o make a whole: %s', (weights, isValid) => {
  expect(form(...weights).isWeightValid()).toBe(isValid);
});

const rubric: GradingRubric = {
  id: 4,
  name: 'Sciences',
  scope_type: 'vadovo_class',
  fallback_policy: 'strict',
  vadovo_class_id: 9,
  subject_id: null,
  description: 'Avec oral',
  components: [
    {
      id: 1,
      name: ' Oral ',
      type: 'custom',
      weight_percentage: '40.00',
      is_mandatory: true,
      max_score: 0,
      position: 7,
    },
    {
      id: 2,
      name: 'Écrit',
      type: 'exam',
      weight_percentage: 60,
      is_mandatory: false,
      max_score: 20,
      position: 9,
    },
  ],
};

// The score of 0 becomes 20, and positions 7 and 9 become 1 and 2.
it('sends the whole rubric back, without ids and counted anew', () => {
  expect(rubricForm(() => rubric).body()).toEqual({
    name: 'Sciences',
    scope_type: 'vadovo_class',
    fallback_policy: 'strict',
    vadovo_class_id: 9,
    subject_id: null,
    description: 'Avec oral',
    components: [
      {
        name: 'Oral',
        type: 'custom',
        weight_percentage: 40,
        is_mandatory: true,
        max_score: 20,
        position: 1,
      },
      {
        name: 'Écrit',
        type: 'exam',
        weight_percentage: 60,
        is_mandatory: false,
        max_score: 20,
        position: 2,
      },
    ],
  });
});

it('lets go of the class with another scope, and leaves out one that is not chosen', () => {
  const edited = rubricForm(() => rubric);
  edited.scopeType.set('vadovo_default');
  expect(edited.body().vadovo_class_id).toBeNull();
  edited.scopeType.set('subject');
  // The id is undefined here, and only turning the body into JSON drops the property.
  expect(JSON.parse(JSON.stringify(edited.body()))).not.toHaveProperty('subject_id');
});
