/*
 * Checks with small tables how announcements map roles to audience groups and back, how an
 * attachment gets its name, and how the creator is shown.
 */
import { attachmentFileName } from '../ui/attachment';
import { Announcement, audienceToRoles, creatorLabel, rolesToAudience } from './announcement.model';

describe('An announcement', () => {
  // The second row shows that the round trip can widen the audience: 'founder' alone ticks the
  // admin group, which stands for two roles. The third shows that the order comes from the groups,
  // not from the input.
  it.each([
    [['student'], 'student', ['student']],
    [['founder'], 'admin', ['vadovo_admin', 'founder']],
    [['vadovo_admin', 'student'], 'student admin', ['student', 'vadovo_admin', 'founder']],
    [[], '', []],
  ] as const)('addressed to %j ticks "%s" and is sent to %j', (roles, ticked, sent) => {
    const audience = rolesToAudience(roles);
    const groups = Object.keys(audience).filter((id) => audience[id]);
    expect(groups.join(' ')).toBe(ticked);
    expect(audienceToRoles(audience)).toEqual(sent);
  });

  // A malformed escape as in '100%.pdf' leaves the name undecoded, and an address ending in a
  // slash has no name.
  it.each([
    ['https://ecole.example/files/avis.pdf?key=1#page', 'avis.pdf'],
    ['/files/7/%C3%89cole%20ferm%C3%A9e.pdf', 'École fermée.pdf'],
    ['/files/100%.pdf', '100%.pdf'],
    ['/files/avis.pdf?key=1', 'avis.pdf?key=1'],
    ['https://ecole.example/files/', null],
    ['', null],
  ])('names the attachment at "%s" %s', (url, name) => {
    expect(attachmentFileName(url)).toBe(name);
  });

  it.each([
    [{ first_name: 'Awa', last_name: null, name: 'Awa Bah' }, 'Awa'],
    [{ name: '', email: 'awa@ecole.test' }, 'awa@ecole.test'],
    [null, '—'],
  ])('by %j is signed "%s"', (creator, label) => {
    // The cast is enough because creatorLabel reads nothing but the creator.
    expect(creatorLabel({ creator } as Announcement)).toBe(label);
  });
});
