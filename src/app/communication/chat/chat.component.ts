/*
 * Runs the chat screen: contacts, a searchable list of conversations, and the thread of the chosen
 * one. `selectedId` drives the rest, for the conversation, its messages, its draft and its notice
 * are all derived from it. Drafts live in the chat service, so they outlast this component, while
 * writes go through one `ScreenWriteService` whose `busy` stops a second from starting. What the
 * server returns for a write is put into the lists already read instead of reading them again.
 */
import {
  afterNextRender,
  Component,
  computed,
  DestroyRef,
  DOCUMENT,
  effect,
  ElementRef,
  inject,
  Injector,
  linkedSignal,
  signal,
  viewChild,
} from '@angular/core';
import { tap } from 'rxjs';
import { AuthService } from '../../core/auth.service';
import { latestRead } from '../../core/latest-read';
import { newId } from '../../core/new-id';
import { UnsentWrites } from '../../ui/unsent-writes';
import { routes } from '../../core/route-names';
import { CommonService } from '../../shell/common.service';
import { Notice } from '../../ui/notice.component';
import { PAGE } from '../../ui/page';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { accepted } from '../../ui/write-outcome';
import {
  ChatConversation,
  conversationSubtitle,
  conversationTitle,
  errorText,
  participantNames,
  searchConversations,
} from '../chat.model';
import { ChatService } from '../chat.service';
import { ChatThreadComponent } from './chat-thread.component';

/** Conversations between members of the school. Nothing arrives by itself: a choice or a message reads anew. */
@Component({
  selector: 'app-chat',
  imports: [PAGE, ChatThreadComponent],
  providers: [ScreenWriteService],
  templateUrl: './chat.component.html',
  styleUrl: './chat.component.scss',
})
export default class ChatComponent {
  private readonly api = inject(ChatService);
  private readonly auth = inject(AuthService);
  private readonly unsent = inject(UnsentWrites);
  protected readonly writes = inject(ScreenWriteService);
  private readonly injector = inject(Injector);
  private readonly talk = viewChild.required<ElementRef<HTMLElement>>('talk');

  protected readonly routes = routes;
  protected readonly participantNames = participantNames;
  protected readonly conversationSubtitle = conversationSubtitle;
  protected readonly currentUserId = computed(() => this.auth.user()?.id);
  protected readonly conversationTitle = (conversation: ChatConversation) =>
    conversationTitle(conversation, this.currentUserId());

  protected readonly contacts = latestRead(() => this.api.contacts());
  protected readonly conversations = latestRead(() => this.api.conversations());

  /** Gone when a new list of contacts lacks it. */
  protected readonly selectedContactId = linkedSignal<readonly { id: number }[], number | null>({
    source: computed(() => this.contacts.value() ?? []),
    computation: (contacts, before) => contacts.find(({ id }) => id === before?.value)?.id ?? null,
  });
  private readonly selectedId = signal<number | null>(null);
  /**
   * Looked up by id in the list, so a fresh list brings fresh details, and it is undefined while
   * the list is missing or lacks the id.
   */
  protected readonly selectedConversation = computed(() =>
    this.conversations.value()?.find(({ id }) => id === this.selectedId()),
  );
  protected readonly messages = latestRead(() => this.api.messages(this.selectedId() ?? 0), {
    about: this.selectedId,
  });

  /**
   * The first failure in this order is shown, so with messages and contacts both failed only the
   * messages are named.
   */
  private readonly failure = computed<Notice | null>(() => {
    const failed = [
      { read: this.messages, text: 'Impossible de charger les messages.' },
      { read: this.conversations, text: 'Impossible de charger les conversations.' },
      { read: this.contacts, text: 'Impossible de charger les contacts.' },
    ].find(({ read }) => read.hasFailed());
    if (!failed) return null;
    return { kind: 'danger', text: this.reason(failed.read.error(), failed.text), unread: true };
  });
  /** A message that waits stands in no thread yet. */
  protected readonly notice = computed<Notice | null>(() => {
    const unsent = this.unsent.at(`/chat/conversations/${this.selectedId()}/messages`);
    const isWaiting = unsent.some(({ state }) => state === 'waiting');
    return this.writes.outcome() ?? this.failure() ?? (isWaiting ? accepted(undefined, '') : null);
  });

  private readonly drafts = this.api.drafts;
  /**
   * With nothing chosen key 0 is read, under which `draft` never stores, so the field is empty.
   */
  protected readonly newMessage = computed(() => this.drafts()[this.selectedId() ?? 0]?.text ?? '');

  protected readonly searchTerm = signal('');
  protected readonly search2 = signal(false);
  protected readonly userInfo = signal(false);
  protected readonly filteredConversations = computed(() =>
    searchConversations(this.conversations.value() ?? [], this.searchTerm(), this.currentUserId()),
  );

  constructor() {
    const { classList } = inject(DOCUMENT).body;
    const shell = inject(CommonService);
    effect(() => classList.toggle('main-chat-blk', shell.page() === 'chat'));
    // The body outlives this component, so the class has to be taken off by hand.
    inject(DestroyRef).onDestroy(() => classList.remove('main-chat-blk'));
  }

  protected hideSearch2(): void {
    this.search2.set(false);
    this.searchTerm.set('');
  }

  protected selectConversation({ id }: ChatConversation): void {
    this.userInfo.set(false);
    this.writes.outcome.set(null);
    // Setting a signal to the value it holds changes nothing, so choosing the open conversation
    // again has to ask for the new read itself.
    if (id === this.selectedId()) this.messages.again();
    this.selectedId.set(id);
    // On a phone the conversation stands below the list, and its keyboard would cover what is to be read.
    this.talk().nativeElement.scrollIntoView?.({ block: 'nearest' });
    if (!matchMedia('(pointer: fine)').matches) return;
    // The field may not be drawn until the choice is rendered. Outside the constructor there is no
    // injection context, hence the injector.
    afterNextRender(
      () => this.talk().nativeElement.querySelector<HTMLElement>('[name=message]')?.focus(),
      { injector: this.injector },
    );
  }

  protected startConversation(): void {
    const contact = this.selectedContactId();
    if (!contact || this.writes.busy()) return;
    const request = this.api.createConversation([contact]).pipe(
      tap({
        error: () => {
          this.selectedContactId.set(null);
          this.contacts.again();
        },
      }),
    );
    const refused = (error: unknown) => this.reason(error, 'Impossible de créer la conversation.');
    this.writes.send(request, { refused }, (_, created) => {
      this.selectedContactId.set(null);
      if (!created) return;
      // One already in the list moves to the front instead of standing twice: 3, 5, 8 with 5
      // created gives 5, 3, 8.
      this.conversations.takeIn((known = []) => [
        created,
        ...known.filter(({ id }) => id !== created.id),
      ]);
      this.selectConversation(created);
    });
  }

  protected write(text: string): void {
    this.draft(this.selectedId(), text);
  }

  protected sendMessage(): void {
    const id = this.selectedConversation()?.id;
    const text = this.newMessage().trim();
    // A text can only come from a stored draft of the selected conversation, so once these checks
    // have passed `drafts()[id]` exists.
    if (!id || !text || this.writes.busy()) return;
    const refused = (error: unknown) => this.reason(error, 'Impossible d’envoyer le message.');
    this.writes.send(
      this.api.sendMessage(id, text, this.drafts()[id].id),
      { refused },
      (_, sent) => {
        // Works on `id` as it was when sending, for another conversation may be open by now: the
        // right draft is emptied, and the message joins the thread only if that is still shown.
        // Until this runs the draft keeps its text and id, so the same text sent again counts as
        // the same message.
        this.draft(id, '');
        if (sent && this.selectedId() === id)
          this.messages.takeIn((known = []) => [...known, sent]);
      },
    );
  }

  private reason(error: unknown, fallback: string): string {
    return errorText(error, fallback, this.auth.userRole());
  }

  /**
   * Each edit draws a new id, and the spread makes a new object, without which the signal would
   * see no change.
   */
  private draft(id: number | null, text: string): void {
    if (id) this.drafts.update((drafts) => ({ ...drafts, [id]: { text, id: newId() } }));
  }
}
