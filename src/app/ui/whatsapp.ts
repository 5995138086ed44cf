import { injectIsPhone } from '../core/phone/phone.service';
import { deployment } from '../../environments/deployment';

/**
 * A message that stands ready in WhatsApp for somebody at the desk to send. Call it in a field of the
 * screen: a browser lets a tab open only within the press itself, so it must be known by then where
 * the application runs.
 *
 *   private readonly whatsApp = injectWhatsApp();
 *   const tab = this.whatsApp.openTab();             // within the press, before the request
 *   tab?.close();                                    // when the request is refused
 *   if (!this.whatsApp.open(tab, phone, lines)) ...  // afterwards; false: not a number
 */
export function injectWhatsApp() {
  const isPhone = injectIsPhone();
  return {
    openTab: (): Window | null => {
      const tab = isPhone() ? null : window.open('about:blank', '_blank');
      if (tab) tab.opener = null;
      return tab;
    },
    open: (tab: Window | null, phone: string, lines: readonly string[]): boolean => {
      const number = whatsAppNumber(phone);
      if (!number) {
        tab?.close();
        return false;
      }
      const address = whatsAppAddress(number, lines);
      if (tab && !tab.closed) tab.location.href = address;
      else window.open(address, '_blank', 'noopener');
      return true;
    },
    /** The lines that say where to sign in: none where the application has no public address. */
    signInLines: () => signInLines(isPhone() ? deployment.webUrl : location.origin),
  };
}

export const signInLines = (origin: string) => (origin ? ['', `Plateforme : ${origin}/login`] : []);

/** The number with its country code and without marks, or null. Numbers without one are Guinean. */
export function whatsAppNumber(typed: string): string | null {
  const digits = typed.replace(/\D/g, '').replace(/^00/, '');
  const number = digits.startsWith('224') ? digits : `224${digits.replace(/^0/, '')}`;
  return number.length >= 11 ? number : null;
}

export const whatsAppAddress = (number: string, lines: readonly string[]) =>
  `https://wa.me/${number}?text=${encodeURIComponent(lines.join('\n'))}`;
