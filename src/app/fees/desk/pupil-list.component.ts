import { CdkVirtualScrollViewport, ScrollingModule } from '@angular/cdk/scrolling';
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { CashDeskService } from './cash-desk.service';
import { ChosenPupilService } from './chosen-pupil.service';
import { pupilSearch } from './pupil-search';
import { ReadStateComponent } from '../../ui/read-state.component';
import { SearchDirective } from '../../ui/search.directive';

/** The school's pupils by name, matricule or phone; only those in view are drawn. */
@Component({
  selector: 'app-pupil-list',
  imports: [SearchDirective, FormsModule, ReadStateComponent, ScrollingModule, TranslatePipe],
  template: `
    <input
      class="mb-2"
      [appSearch]="'accountant.payments.searchPlaceholder' | translate"
      [ngModel]="search()"
      (ngModelChange)="searchFor($event)"
    />
    @if (!shown().length) {
      <app-read-state [of]="pupil.opening" [loading]="'accountant.payments.loading' | translate" />
    }
    <cdk-virtual-scroll-viewport itemSize="52" class="list-group" tabindex="-1">
      <button
        *cdkVirtualFor="let student of shown()"
        type="button"
        class="list-group-item list-group-item-action"
        [class.active]="student.id === pupil.selectedStudentId()"
        [attr.aria-pressed]="student.id === pupil.selectedStudentId()"
        (click)="desk.selectStudent(student.id)"
      >
        <span class="d-block text-truncate">{{ student.name }}</span>
        <small class="d-block text-truncate">{{ student.student_profile?.matricule || '—' }}</small>
      </button>
    </cdk-virtual-scroll-viewport>
  `,
  styles: `
    cdk-virtual-scroll-viewport {
      height: min(32rem, 60vh);
    }
    button {
      height: 52px;
      padding-block: 0.375rem;
      line-height: 1.25;
    }
    @media (width < 992px) {
      cdk-virtual-scroll-viewport {
        height: 13rem;
      }
    }
  `,
})
export class PupilListComponent {
  protected readonly desk = inject(CashDeskService);
  protected readonly pupil = inject(ChosenPupilService);
  private readonly list = viewChild.required(CdkVirtualScrollViewport);

  protected readonly search = signal('');
  private readonly find = computed(() => pupilSearch(this.pupil.students()));
  protected readonly shown = computed(() => this.find()(this.search()));

  protected searchFor(text: string): void {
    this.search.set(text);
    this.list().scrollToIndex(0);
  }
}
