import { Directive } from '@angular/core';

/** A link of a sample that leads nowhere: without an address, and reached by keyboard all the same. */
@Directive({ selector: 'a[appInertLink]', host: { role: 'link', tabindex: '0' } })
export class InertLinkDirective {}
