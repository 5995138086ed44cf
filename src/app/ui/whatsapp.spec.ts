/*
 * Checks how typed phone numbers become WhatsApp numbers, and how message lines end up in the
 * link.
 */
import { signInLines, whatsAppAddress, whatsAppNumber } from './whatsapp';

describe('WhatsApp messages', () => {
  // "62000000" just passes: with 224 in front it has 11 digits, the least accepted. "62000"
  // reaches only 8 and gives null.
  it.each([
    ['620 00 00 00', '224620000000'],
    ['+224 620 00 00 00', '224620000000'],
    ['00224 620000000', '224620000000'],
    ['0620000000', '224620000000'],
    ['62000000', '22462000000'],
    ['62000', null],
    ['', null],
  ])('takes "%s" for %s', (typed, number) => expect(whatsAppNumber(typed)).toBe(number));

  it('keeps lines and accents, and leaves out an address that there is none of', () => {
    const address = whatsAppAddress('224620000000', ['Bonjour Aïcha,', ...signInLines('')]);
    expect(address).toBe('https://wa.me/224620000000?text=Bonjour%20A%C3%AFcha%2C');
    expect(signInLines('https://ecole.example')).toEqual([
      '',
      'Plateforme : https://ecole.example/login',
    ]);
  });
});
