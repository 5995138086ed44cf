/*
 * Runs the class service against a fake HTTP backend, with a signal standing in for the signed-in
 * owner. `TestBed.tick()` matters here: the service hears of a new owner through an effect, so
 * neither the emptied list nor the next request exists before the tick.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AuthService } from '../core/auth.service';
import { VadovoClass } from './academic.model';
import { ClassService } from './class.service';

it('publishes the classes of whoever is signed in, and nobody else', () => {
  const owner = signal<string | null>('1/1');
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(),
      provideHttpClientTesting(),
      { provide: AuthService, useValue: { owner } },
    ],
  });
  const http = TestBed.inject(HttpTestingController);
  const classes = TestBed.inject(ClassService);
  const seen: string[] = [];
  classes.classes$.subscribe((list) => seen.push(list.map(({ name }) => name).join()));
  const answer = (name: string) =>
    http.expectOne('/api/vadovo-classes').flush({ data: [{ id: 1, name } as VadovoClass] });
  TestBed.tick();
  answer('7ème');

  classes.getClasses().subscribe();
  // This read is asked for as 1/1 but answered once the owner is 1/2, so '8ème' must not show up
  // in `seen`.
  const late = http.expectOne('/api/vadovo-classes');
  owner.set('1/2');
  late.flush({ data: [{ id: 1, name: '8ème' }] });
  TestBed.tick();
  answer('BAC');
  owner.set(null);
  TestBed.tick();
  http.verify();
  // The empty strings are the starting list, the switch to 1/2 and the sign-out.
  expect(seen).toEqual(['', '7ème', '', 'BAC', '']);
});

it('asks again for whoever comes after a failed load', () => {
  vi.spyOn(console, 'error').mockReturnValue();
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(),
      provideHttpClientTesting(),
      { provide: AuthService, useValue: { owner: signal('1/1') } },
    ],
  });
  const http = TestBed.inject(HttpTestingController);
  const { classes$ } = TestBed.inject(ClassService);
  const request = () => http.expectOne('/api/vadovo-classes');
  // The load begun by the constructor fails before anybody listens; the first subscriber then
  // causes one new request and the second none.
  request().flush(null, { status: 500, statusText: 'Error' });
  classes$.subscribe();
  request().flush({ data: [] });
  classes$.subscribe();
  http.verify();
});
