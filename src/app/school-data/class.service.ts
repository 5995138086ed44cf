/*
 * Holds the class list in one `BehaviorSubject` that listeners and the snapshot methods share. It
 * loads on creation and again whenever the owner changes, emptying the list first so that one
 * owner's classes don't stay for the next. Every successful `getClasses` also publishes its
 * result, whoever called it, unless the owner has changed since.
 */
import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { BehaviorSubject, defer, Observable, skip, Subscription, tap } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { AuthService } from '../core/auth.service';
import { record, records, Reply } from '../core/reply';
import { VadovoClass } from './academic.model';

/** All classes of the school, of every year, fetched once for all who listen. */
@Injectable({ providedIn: 'root' })
export class ClassService {
  private readonly http = inject(HttpClient);
  private readonly owner = inject(AuthService).owner;
  private readonly base = `${apiUrl}/vadovo-classes`;
  private readonly classes = new BehaviorSubject<VadovoClass[]>([]);

  private loading?: Subscription;
  private hasFailed = false;

  /** Whoever comes after a failed load has the classes asked for again. */
  readonly classes$ = defer(() => {
    if (this.hasFailed) this.loadClasses();
    return this.classes;
  });

  constructor() {
    this.loadClasses();
    // `toObservable` first emits the present owner, whom the constructor has just loaded for;
    // without `skip(1)` the classes would be fetched twice.
    toObservable(this.owner)
      .pipe(skip(1))
      .subscribe((owner) => {
        this.classes.next([]);
        if (owner) this.loadClasses();
      });
  }

  loadClasses(): void {
    this.hasFailed = false;
    // Cancels a load still under way, so that an older reply can't overwrite a newer one.
    this.loading?.unsubscribe();
    this.loading = this.getClasses().subscribe({
      error: (error: unknown) => {
        console.error('Erreur lors du chargement des classes:', error);
        this.hasFailed = true;
        this.classes.next([]);
      },
    });
  }

  getClasses(): Observable<VadovoClass[]> {
    // Read when the method is called, not when the reply comes, so that `tap` can compare the two
    // owners.
    const asker = this.owner();
    return this.http.get<Reply<VadovoClass[]>>(this.base).pipe(
      records,
      tap((classes) => {
        if (this.owner() === asker) this.classes.next(classes);
      }),
    );
  }

  getClassById(id: number): Observable<VadovoClass | undefined> {
    return this.http.get<Reply<VadovoClass>>(`${this.base}/${id}`).pipe(record);
  }

  getClassesSnapshot(): readonly VadovoClass[] {
    return this.classes.value;
  }

  getClassByIdSnapshot(id: number): VadovoClass | undefined {
    return this.classes.value.find((group) => group.id === id);
  }
}
