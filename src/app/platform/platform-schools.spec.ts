/*
 * Checks the pure helpers behind the schools and dashboard pages: slugs, the sentence after a
 * school is created, and the figures worked out from a reply.
 */
import { footerStats, platformFigures } from './platform-dashboard.model';
import { creationText, PlatformVadovo, slugify } from './platform-vadovo.model';

// Accents are dropped and dashes trimmed at the ends, but "œ" is not split into letters and
// becomes a dash. A name without usable characters gives an empty slug.
it.each([
  ['École Les Étoiles 2', 'ecole-les-etoiles-2'],
  ['  -- Kipé! ', 'kipe'],
  ['Cœur', 'c-ur'],
  ['?!', ''],
])('makes an address of "%s"', (name, slug) => {
  expect(slugify(name)).toBe(slug);
});

it('says what became of the sign-in details of a new school', () => {
  const vadovo = { name: 'Soleil' } as PlatformVadovo;
  const text = (channel: string, status: 'sent' | 'failed', message = '') =>
    creationText({ vadovo, credentialsDelivery: { channel, status, message } });
  const created = 'École "Soleil" créée avec succès.';
  expect(creationText({ vadovo })).toBe(created);
  expect(text('email', 'sent')).toBe(
    `${created} Les identifiants admin ont été envoyés par e-mail.`,
  );
  expect(text('email', 'failed', 'Boîte pleine.')).toBe(`${created} Boîte pleine.`);
  expect(text('email', 'failed')).toBe(created);
  expect(text('whatsapp', 'sent')).toBe(created);
});

it('rounds halves up in what follows from schools and pupils', () => {
  const figures = platformFigures({
    schools: { total: 16, active: 10, inactive: 6 },
    academics: { enrollments_current_year: 1234 },
  });
  // Ten active schools out of 16 put two results exactly on a half: 3.5 renewals and 62.5 percent.
  expect(figures).toMatchObject({
    estimatedRenewalsThisMonth: 4,
    subscriptionsAtRisk: 1,
    subscriptionCoverage: 63,
    monthlyRevenueFcfa: 15_425_000,
    totalUsers: 0,
  });
  // Number formatting may use non-breaking spaces, so every kind of white space is made plain
  // before comparing.
  expect(footerStats(figures).map(({ value }) => value.replace(/\s/g, ' '))).toEqual([
    '15 425 000 FCFA',
    '1 234',
    '63%',
    '0',
  ]);
  expect(new Set(Object.values(platformFigures(null)))).toEqual(new Set([0]));
});
