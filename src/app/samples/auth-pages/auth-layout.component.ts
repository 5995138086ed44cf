import { booleanAttribute, Component, input, ViewEncapsulation } from '@angular/core';
import { PRODUCT_NAME } from '../../core/product';
import { CopyrightComponent } from './copyright.component';
import { LogoComponent } from './logo.component';

/**
 * The page around a sign-in form, in one of three layouts: beside a photograph with the news, beside a
 * drawing, or in a column of its own. Its styles are those of the sign-in page, and reach the form too.
 *
 *   <app-auth-layout photo="authentication-01"> <app-register-form /> </app-auth-layout>
 *   <app-auth-layout drawing="authentication-06" [year]="2026"> … </app-auth-layout>
 *   <app-auth-layout [year]="null"> … </app-auth-layout>   a French foot with this year
 */
@Component({
  selector: 'app-auth-layout',
  imports: [CopyrightComponent, LogoComponent],
  encapsulation: ViewEncapsulation.None,
  host: { lang: 'en' },
  templateUrl: './auth-layout.component.html',
  styleUrls: ['../../core/login/login.component.scss', './auth-layout.component.scss'],
})
export class AuthLayoutComponent {
  readonly photo = input('');
  readonly drawing = input('');
  readonly year = input<number | null>(2024);
  /** A smaller column, with logo and foot close to the form. */
  readonly narrow = input(false, { transform: booleanAttribute });

  protected readonly productName = PRODUCT_NAME;
  protected readonly news = [
    {
      title: 'Summer Vacation Holiday Homework',
      text: 'The school will remain closed from April 20th to June...',
    },
    {
      title: 'New Academic Session Admission Start(2024-25)',
      text: 'An academic term is a portion of an academic year, the time ....',
    },
    {
      title: 'Date sheet Final Exam Nursery to Sr.Kg',
      text: 'Dear Parents, As the final examination for the session 2024-25 is ...',
    },
    {
      title: 'Annual Day Function',
      text: 'Annual functions provide a platform for students to showcase their...',
    },
    {
      title: 'Summer Vacation Holiday Homework',
      text: 'The school will remain closed from April 20th to June 15th for summer...',
    },
  ];
}
