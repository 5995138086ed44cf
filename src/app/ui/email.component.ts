import { Component, computed, input } from '@angular/core';

/** An address that breaks before its "@" where it must: `<app-email-address [address]="teacher.email" />`. */
@Component({
  selector: 'app-email-address',
  template: '{{ name() }}<wbr />{{ host() }}',
})
export class EmailAddressComponent {
  readonly address = input.required<string | null | undefined>();

  private readonly at = computed(() => this.address()?.indexOf('@') ?? 0);
  protected readonly name = computed(() => this.address()?.slice(0, this.at()));
  protected readonly host = computed(() => this.address()?.slice(this.at()));
}
