/*
 * Drives one read through a failure, an empty answer, a filled one, another choice and another
 * pupil, and checks after each step what a page may show. Each call of the stream pushes a new
 * subject, so the last in the list is the newest request and the test decides how it ends.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { AuthService } from './auth.service';
import { latestRead } from './latest-read';
import { FailedReads } from './read-state';

it('says "none" only after an answer, and keeps an answer as its subject and choice allow', async () => {
  const [pupil, term] = [signal(1), signal(1)];
  const answers: Subject<string[]>[] = [];
  TestBed.configureTestingModule({
    providers: [{ provide: AuthService, useValue: { owner: signal('1/') } }],
  });
  const read = TestBed.runInInjectionContext(() =>
    latestRead(
      () => {
        answers.push(new Subject());
        return answers[answers.length - 1];
      },
      { about: pupil, asking: term },
    ),
  );
  // Effects run in the ticks; the promise between them lets queued microtasks, such as the early
  // start of the read, go first.
  const settled = async () => {
    TestBed.tick();
    await Promise.resolve();
    TestBed.tick();
  };
  const end = async (end: (answer: Subject<string[]>) => void) => {
    await settled();
    end(answers[answers.length - 1]);
    await settled();
  };

  await settled();
  expect([read.isAwaited(), read.isEmpty()]).toEqual([true, false]);
  await end((answer) => answer.error(new Error('500')));
  expect([read.hasFailed(), read.isEmpty(), read.isEmpty([])]).toEqual([true, false, false]);
  TestBed.inject(FailedReads).again();
  await end((answer) => answer.next([]));
  expect([read.hasFailed(), read.isEmpty()]).toEqual([false, true]);

  read.again();
  await end((answer) => answer.next(['12/20']));
  expect([read.isEmpty(), read.isEmpty([])]).toEqual([false, true]);
  // The pupil stays the same, so the failure leaves ['12/20'] in place; only the new pupil further
  // down clears it.
  term.set(2);
  await end((answer) => answer.error(new Error('500')));
  expect([read.hasFailed(), read.value()]).toEqual([true, ['12/20']]);
  pupil.set(2);
  await settled();
  expect(read.value()).toBeUndefined();
});
