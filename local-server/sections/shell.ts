import { LEADERS } from '../accounts.ts';
import type { Section } from '../section.ts';

export default {
  seed(school) {
    school.create('vadovo-settings', {
      name: school.record?.name,
      city: 'Conakry',
    });
  },

  routes(api) {
    api.get('/vadovo-settings', ({ school }) => ({
      data: school.list('vadovo-settings')[0] ?? null,
    }));
    api.put('/vadovo-settings', (call) => {
      call.only([...LEADERS, 'super_admin']);
      const [settings] = call.school.list('vadovo-settings');
      return { data: call.school.change('vadovo-settings', settings.id, call.body) };
    });
  },
} satisfies Section;
