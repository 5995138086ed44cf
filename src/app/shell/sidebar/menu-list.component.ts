import { booleanAttribute, Component, inject, input, model } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { CommonService } from '../common.service';
import { isMarked } from './sidebar-menu';
import { SidebarMenuItem } from '../../school-data/sidebar.model';

/** Links and groups of one level; of the groups, one is open at a time. */
@Component({
  selector: 'app-menu-list',
  imports: [RouterLink, TranslatePipe],
  templateUrl: './menu-list.component.html',
  styleUrl: './menu-list.component.scss',
})
export class MenuListComponent {
  private readonly common = inject(CommonService);

  readonly entries = input.required<readonly SidebarMenuItem[]>();
  readonly inside = input(false, { transform: booleanAttribute });
  /** `menuValue` of what was chosen last: the group that is open, or a link. */
  readonly chosen = model<string | null>(null);

  protected readonly path = this.common.path;

  protected marked(entry: SidebarMenuItem): boolean {
    const { path, base, page } = this.common;
    return isMarked(entry, this.inside(), { path: path(), base: base(), page: page() });
  }

  protected toggle({ menuValue }: SidebarMenuItem): void {
    this.chosen.set(this.chosen() === menuValue ? null : menuValue);
  }

  protected follow({ menuValue }: SidebarMenuItem): void {
    this.chosen.set(menuValue);
  }
}
