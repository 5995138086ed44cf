import { injectIsPhone } from '../core/phone/phone.service';
import { deployment } from '../../environments/deployment';
import { Notice } from './notice.component';

/**
 * A message that stands ready in WhatsApp for somebody at the desk to send. Call it in a field of the
 * screen: a browser lets a tab open only within the press itself, so it must be known by then where
 * the application runs.
 *
 *   private readonly whatsApp = injectWhatsApp();
 *   const tab = this.whatsApp.openTab();             // within the press, before the request
 *   tab?.close();                                    // when the request is refused
 *   this.whatsApp.open(tab, phone, lines)            // afterwards; null: not a number
 *
 * Where the browser lets no tab open, or the first one was closed while waiting, `blockedNotice` has
 * the link to press.
 */
export function injectWhatsApp() {
  const isPhone = injectIsPhone();
  return {
    openTab: (): Window | null => (isPhone() ? null : blankTab()),
    open: (tab: Window | null, phone: string, lines: readonly string[]): OpenedChat | null => {
      const number = whatsAppNumber(phone);
      if (!number) {
        tab?.close();
        return null;
      }
      const address = whatsAppAddress(number, lines);
      if (isPhone()) {
        window.open(address, '_blank', 'noopener');
        return { address, isBlocked: false };
      }
      const open = tab && !tab.closed ? tab : blankTab();
      if (open) open.location.href = address;
      return { address, isBlocked: !open };
    },
    /** The lines that say where to sign in: none where the application has no public address. */
    signInLines: () => signInLines(isPhone() ? deployment.webUrl : location.origin),
  };
}

interface OpenedChat {
  readonly address: string;
  readonly isBlocked: boolean;
}

/** The way on where no tab could open. */
export const blockedNotice = ({ address, isBlocked }: OpenedChat): Notice | null =>
  isBlocked
    ? {
        kind: 'warning',
        text: "WhatsApp ne s'est pas ouvert. Le message n'est pas encore parti.",
        link: { address, text: 'Ouvrir WhatsApp' },
      }
    : null;

function blankTab(): Window | null {
  const tab = window.open('about:blank', '_blank');
  if (tab) tab.opener = null;
  return tab;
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
