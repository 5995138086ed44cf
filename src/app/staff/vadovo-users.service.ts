/*
 * Reads and creates the accounts of school staff under one base address, and lists the roles that
 * may be given. Reads are unwrapped by `records`; an invitation goes through `SingleWriteService`.
 */
import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { SingleWriteService } from '../core/offline/single-write.service';
import { records, Reply } from '../core/reply';

interface VadovoUserInvitation {
  name: string;
  email: string;
  password: string;
  password_confirmation: string;
  role: string;
}

/**
 * Has no password: that travels only in the invitation. `created_at` may be null or absent.
 */
interface VadovoUser {
  id: number;
  name: string;
  email: string;
  role: string;
  created_at?: string | null;
}

/** Sign-ins of the school's leaders and accountants. */
@Injectable({ providedIn: 'root' })
export class VadovoUsersService {
  private readonly http = inject(HttpClient);
  private readonly singleWrite = inject(SingleWriteService);
  private readonly base = `${apiUrl}/vadovo-users`;

  invitableRoles(): Observable<string[]> {
    return this.http.get<Reply<string[]>>(`${this.base}/invitable-roles`).pipe(records);
  }

  list(): Observable<VadovoUser[]> {
    return this.http.get<Reply<VadovoUser[]>>(this.base).pipe(records);
  }

  /** Sent again after a lost answer, it still makes one account. */
  invite(invitation: VadovoUserInvitation): Observable<VadovoUser | null | undefined> {
    // `data` is handed on as it is. It can be null or undefined, so callers must not take an
    // emission alone as a created account.
    return this.singleWrite
      .post<Reply<VadovoUser>>(this.base, invitation)
      .pipe(map((reply) => reply.data));
  }
}
