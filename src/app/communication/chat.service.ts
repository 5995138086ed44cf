import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { answersOnce } from '../core/offline/request-marks';
import { withWaiting } from '../core/offline/with-waiting';
import { owned } from '../core/owned';
import { record, records, Reply } from '../core/reply';
import { ChatContact, ChatConversation, ChatMessage } from './chat.model';

/** A write that is kept for later yields nothing. */
@Injectable({ providedIn: 'root' })
export class ChatService {
  private readonly http = inject(HttpClient);
  private readonly chat = `${apiUrl}/chat`;

  /**
   * What was begun in each conversation, also for whoever has looked at another page in between.
   * People write "Merci" twice: what is typed anew is another message.
   */
  readonly drafts = owned<Readonly<Record<number, { text: string; id: string }>>>({});

  /** Messages change nothing in them. */
  contacts(): Observable<ChatContact[]> {
    const context = answersOnce();
    return this.http.get<Reply<ChatContact[]>>(`${this.chat}/contacts`, { context }).pipe(records);
  }

  conversations(): Observable<ChatConversation[]> {
    return this.http.get<Reply<ChatConversation[]>>(`${this.chat}/conversations`).pipe(records);
  }

  createConversation(
    participant_ids: readonly number[],
    firstMessage?: string,
  ): Observable<ChatConversation | undefined> {
    const body = { participant_ids, message: firstMessage?.trim() || null };
    return this.http.post<Reply<ChatConversation>>(`${this.chat}/conversations`, body).pipe(record);
  }

  messages(conversationId: number): Observable<ChatMessage[]> {
    const context = withWaiting();
    return this.http
      .get<Reply<ChatMessage[]>>(this.thread(conversationId), { context })
      .pipe(records);
  }

  /** The same `id` once more is the same message. */
  sendMessage(
    conversationId: number,
    body: string,
    id: string,
  ): Observable<ChatMessage | undefined> {
    const headers = { 'X-Sync-Id': id };
    return this.http
      .post<Reply<ChatMessage>>(this.thread(conversationId), { body }, { headers })
      .pipe(record);
  }

  private thread(conversationId: number): string {
    return `${this.chat}/conversations/${conversationId}/messages`;
  }
}
