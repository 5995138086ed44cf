/*
 * Fixed lists that pair the values of a rubric's scope, component type and fallback policy with
 * the French words shown for them; the rubrics page hands them to its template.
 */
import { ComponentType } from '../../school-data/pedagogy.model';
import { FallbackPolicy, RubricScope } from '../grading.model';

/** `choice` is missing for a scope that the dialog does not offer. */
export const SCOPES: readonly { value: RubricScope; filter: string; choice?: string }[] = [
  {
    value: 'vadovo_default',
    filter: 'Défaut Établissement',
    choice: 'Défaut Établissement',
  },
  {
    value: 'vadovo_class',
    filter: 'Spécifique Classe',
    choice: 'Spécifique à une Classe',
  },
  { value: 'subject', filter: 'Spécifique Matière', choice: 'Spécifique à une Matière' },
  { value: 'level', filter: 'Spécifique Niveau' },
];

/**
 * The type refuses an unknown value but does not notice one left out, so a new component type has
 * to be added here by hand.
 */
export const COMPONENT_TYPES: readonly { value: ComponentType; label: string }[] = [
  { value: 'attendance', label: 'Présence (Auto)' },
  { value: 'homework', label: 'Devoirs (Auto)' },
  { value: 'evaluation', label: 'Évaluations' },
  { value: 'exam', label: 'Examen / Compo' },
  { value: 'custom', label: 'Personnalisé' },
];

/**
 * The explanation tells the user what each policy does; it changes no calculation itself.
 */
export const POLICIES: readonly { value: FallbackPolicy; name: string; explanation: string }[] = [
  {
    value: 'dynamic',
    name: 'Redistribution Dynamique',
    explanation:
      'Exclut la composante sans note et recalcule la note sur /20 sur la base des pourcentages actifs (Recommandé).',
  },
  {
    value: 'strict',
    name: 'Blocage Strict',
    explanation:
      'Bloque le calcul du bulletin si une note requise est absente et émet une alerte bloquante.',
  },
];
