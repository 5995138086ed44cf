/*
 * Sets the lint rules for TypeScript and Angular templates, and holds the source folders in layers
 * by refusing imports that point the wrong way. The constants are pieces of selectors over the
 * syntax trees, joined into full selectors in the configuration, and two helpers build the import
 * blocks folder by folder. Where two blocks set the same rule for one file, the later one's
 * options replace the earlier ones, so the order of the blocks matters.
 */
import angular from 'angular-eslint';
import { defineConfig } from 'eslint/config';
import tseslint from 'typescript-eslint';

/**
 * The lower layers may import from none of these folders, and a section may take just services and
 * models from the others. A new section has to be added here, or neither limit covers it.
 */
const SECTIONS = [
  'vadovo-structure',
  'attendance',
  'students',
  'fees',
  'assessment',
  'learning',
  'staff',
  'accounting',
  'dashboards',
  'platform',
  'communication',
  'campus',
  'reports',
  'samples',
];

/**
 * Finds (click)="ready && save()", which yields false while ready is false, and Angular then
 * prevents the event's default action. The && must be the whole expression: save(a && b) is not
 * matched.
 */
const LISTENER = {
  selector: 'BoundEvent[name=/^(click|change|input)$/] > ASTWithSource > Binary[operation="&&"]',
  message: 'A listener that yields false cancels the event: call a method.',
};
/**
 * Covers both rows.length and rows?.length.
 */
const LENGTH = ':matches(PropertyRead, SafePropertyRead)[name="length"]';
/** A row in a list and what `@if (…; as record)` holds have been read. */
const READ = ':not(ForLoopBlock *, [expressionAlias] *)';
/**
 * True of a block that contains a state component, a use of isEmpty or a ternary. The template
 * rules put it inside :not, so such a block is let through.
 */
const ASKS = ':has(Element[name=/^app-(table|read)-state$/], [name="isEmpty"], Conditional)';
const NONE = 'Only an answer can say "none": use app-read-state, or ask isEmpty() of the read.';
/**
 * Used for both forms of the call: an arrow function passed directly, and one given as the source
 * property.
 */
const SOURCE = 'CallExpression[callee.name="linkedSignal"]';

/** core ← ui ← school-data ← shell ← sections; a section takes clients and records from another, never its screens. */
const mayNotImport = (folder, folders, message) => ({
  files: [`src/app/${folder}/**/*.ts`],
  rules: {
    'no-restricted-imports': [
      'error',
      {
        patterns: [
          {
            regex: `^(\\.\\./)+(${folders.join('|')})/(?!.*\\.(service|model)$).*`,
            message,
          },
        ],
      },
    ],
  },
});

/**
 * The strict form, with no exception for services and models. It looks at relative paths that
 * climb: from core, ../shell/menu is refused, while ./shell/menu or a package name does not match.
 * The root argument lets the same rule serve the local server.
 */
const mayNotImportAny = (folder, folders, root = 'src/app') => ({
  files: [`${root}/${folder}/**/*.ts`],
  rules: {
    'no-restricted-imports': [
      'error',
      {
        patterns: [
          {
            regex: `^(\\.\\./)+(${folders.join('|')})/`,
            message: `${folder} knows nothing of ${folders.slice(0, 2).join(', ')} and what stands on them.`,
          },
        ],
      },
    ],
  },
});

/**
 * The samples block must follow the general one for templates: its options replace those, which
 * leaves the listener rule alone in force there. The ban on rxResource goes under the
 * typescript-eslint name of the import rule, so the folder limits, set under the plain name, do
 * not overwrite it. The processor hands inline templates on as HTML, which brings them under the
 * template rules too.
 */
export default defineConfig(
  { ignores: ['dist/', 'node_modules/', 'coverage/', 'android/', 'test-results/', '.angular/'] },
  {
    files: ['**/*.ts'],
    extends: [
      tseslint.configs.recommended,
      tseslint.configs.stylistic,
      angular.configs.tsRecommended,
    ],
    processor: angular.processInlineTemplates,
    rules: {
      '@angular-eslint/component-selector': [
        'error',
        { type: 'element', prefix: 'app', style: 'kebab-case' },
      ],
      '@angular-eslint/directive-selector': [
        'error',
        { type: 'attribute', prefix: 'app', style: 'camelCase' },
      ],
      '@typescript-eslint/no-non-null-assertion': 'error',
    },
  },
  {
    files: ['src/app/**/*.ts'],
    ignores: ['src/app/core/latest-read.ts'],
    rules: {
      '@typescript-eslint/no-restricted-imports': [
        'error',
        {
          name: '@angular/core/rxjs-interop',
          importNames: ['rxResource'],
          message: 'latestRead also reads again when a write has changed what is shown.',
        },
      ],
    },
  },
  {
    files: ['src/app/**/*.ts'],
    // These compare by themselves what is new.
    ignores: [
      'src/app/core/latest-read.ts',
      'src/app/ui/opened-row.ts',
      'src/app/ui/record-form.ts',
    ],
    rules: {
      'no-restricted-syntax': [
        'error',
        {
          selector: `${SOURCE} > ArrowFunctionExpression, ${SOURCE} Property[key.name="source"] > ArrowFunctionExpression`,
          message:
            'Each answer would take away what somebody has chosen: give it a signal or a computed, which compare.',
        },
      ],
    },
  },
  {
    files: ['**/*.html'],
    extends: [angular.configs.templateRecommended, angular.configs.templateAccessibility],
    rules: {
      'no-restricted-syntax': [
        'error',
        LISTENER,
        {
          selector: `ForLoopBlockEmpty:not(${ASKS}):not(ForLoopBlock ForLoopBlock > *, [expressionAlias] *)`,
          message: NONE,
        },
        {
          selector: `IfBlockBranch:not(${ASKS})${READ} > ASTWithSource PrefixNot > ${LENGTH}`,
          message: NONE,
        },
        {
          selector: `IfBlock${READ} > [expression.ast.name="length"]:not([expressionAlias]) ~ IfBlockBranch[expression=null]:not(${ASKS})`,
          message: NONE,
        },
      ],
    },
  },
  {
    // Their records come with the application.
    files: ['src/app/samples/**/*.html'],
    rules: { 'no-restricted-syntax': ['error', LISTENER] },
  },
  mayNotImportAny('core', ['ui', 'school-data', 'shell', ...SECTIONS]),
  mayNotImportAny('ui', ['school-data', 'shell', ...SECTIONS]),
  mayNotImportAny('school-data', ['shell', ...SECTIONS]),
  mayNotImportAny('shell', SECTIONS),
  mayNotImportAny('server', ['school', 'sections', 'seed'], 'local-server'),
  mayNotImportAny('school', ['sections', 'seed'], 'local-server'),
  mayNotImportAny('sections', ['sections', 'seed'], 'local-server'),
  ...SECTIONS.map((section) =>
    mayNotImport(
      section,
      SECTIONS.filter((other) => other !== section),
      "A section uses another section's clients and records (*.service, *.model), never its screens.",
    ),
  ),
);
