import { afterNextRender, DestroyRef, Directive, ElementRef, inject } from '@angular/core';
import { Tab } from 'bootstrap';

/**
 * Bootstrap's own tabs, with their roles and arrow keys. Its script comes with the page that uses them.
 *
 *   <ul class="nav nav-tabs" appTabs>
 *     <li class="nav-item">
 *       <button type="button" class="nav-link active" data-bs-toggle="tab" data-bs-target="#all">All</button>
 *     </li>
 *   </ul>
 *   <div class="tab-content"><div class="tab-pane active" id="all">...</div></div>
 */
@Directive({ selector: '[appTabs]', host: { role: 'tablist' } })
export class TabsDirective {
  constructor() {
    const list = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    let tabs: Tab[] = [];
    afterNextRender(() => {
      const buttons = list.querySelectorAll('[data-bs-toggle="tab"], [data-bs-toggle="pill"]');
      tabs = [...buttons].map((button) => Tab.getOrCreateInstance(button));
    });
    inject(DestroyRef).onDestroy(() => {
      for (const tab of tabs) tab.dispose();
    });
  }
}
