import { makeAutoObservable, observableRef, reaction, when } from 'mobx';
import { createRef } from 'react';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { ChatController } from '#vesmo_tencent_im_ui/ChatController.ts';
import { requestChatPermission } from '#vesmo_tencent_im_ui/media/requestChatPermission.ts';
import { type Quoted, readDraft, saveDraft } from './drafts.ts';
import { InputRoom, type Panel } from './InputRoom.ts';
import {
  changeOf,
  deleteBefore,
  type Edited,
  insertMentions,
  type Person,
  personOf,
  replace,
  type TextWithMentions,
} from './mentions.ts';
import { TypingNotice } from './TypingNotice.ts';

/**
 * Time in ms for which the text must be empty before this counts. Some input methods clear it for a moment
 * before they insert a word.
 */
const emptyTime = 80;
/** Delay in ms after which the draft is saved. */
const saveDelayMs = 300;

const speakText = '请求获取麦克风权限，以正常使用发送语音消息、拍摄视频、音视频通话等功能。';

/** State of the message that the user is writing. */
export class ChatTextController {
  written: TextWithMentions = { text: '', mentions: [] };
  quoted: Quoted | undefined = undefined;
  /** Whether the record button is shown instead of the text area. */
  isVoice = false;
  /** Whether the text area gets the focus as soon as the chat is on top. */
  takesFocus = false;
  readonly room: InputRoom;
  readonly box = createRef<HTMLTextAreaElement>();
  /** Cursor position while the text area isn't focused. */
  #cursor = 0;
  #saveDraft = () => {};
  /** When the text area was last shown instead of the record button. */
  #shownAt = Number.NEGATIVE_INFINITY;
  readonly #chat: ChatController;
  /** Undefined in groups, where others aren't told that the user is typing. */
  readonly #notice: TypingNotice | undefined;
  /**
   * The members of the group. They are loaded because messages don't contain the names that members use in
   * the group.
   */
  readonly #people = new Query('untagged', async () => {
    const { conversationId } = this.#chat;
    const { members } = await messaging.service.fetchMembers({ conversationId });
    return { ok: true, data: members.map(personOf) };
  });

  constructor(readonly route: Route) {
    this.#chat = route.controller(ChatController) as ChatController;
    if (!this.#chat.isGroup) this.#notice = new TypingNotice(this.#chat.conversationId);
    this.room = new InputRoom(route);
    makeAutoObservable(this, { written: observableRef, box: false, room: false }, { autoBind: true });
  }

  start(): void {
    this.route.onDispose(when(() => messaging.userId !== '', this.restoreDraft));
    this.route.onDispose(when(() => this.#chat.isGroup && messaging.isSignedIn, this.#people.load));
  }

  /** The message to which the user replies, unless it was recalled. */
  get quotedMessage(): Quoted | undefined {
    return this.quoted && !this.#chat.history.isRecalled(this.quoted.id) ? this.quoted : undefined;
  }

  get text(): string {
    return this.written.text;
  }

  get canSend(): boolean {
    return this.#chat.canSend && this.text.trim() !== '';
  }

  /** Handles a keystroke or a paste. The arguments are the new text and cursor position. */
  type(text: string, cursor: number): void {
    const { from, to, inserted } = changeOf(this.text, { text, cursor });
    this.#edit(replace(this.written, from, to, inserted));
    if (inserted === '@' && cursor === text.length && this.#chat.isGroup) void this.chooseMembers();
  }

  insert(text: string): void {
    const cursor = this.#cursorPosition;
    this.#edit(replace(this.written, cursor, cursor, text));
  }

  /** Deletes the character before the cursor. */
  delete(): void {
    if (this.text) this.#edit(deleteBefore(this.written, this.#cursorPosition));
    else this.dropQuote();
  }

  async chooseMembers(): Promise<void> {
    const { conversationId } = this.#chat;
    const people = await this.route.push('/chat_group_members', { conversationId });
    if (people) this.#write(insertMentions(this.written, this.#cursorPosition, people));
    this.focus();
  }

  /** In a group, adds a mention of this person to the end of the text. */
  mention(person: Person): void {
    if (!this.#chat.isGroup) return;
    const known = this.#people.data?.find(({ userId }) => userId === person.userId);
    this.#write(insertMentions(this.written, this.text.length, [known ?? person]));
    this.focus();
  }

  quote(message: Quoted): void {
    this.quoted = message;
    this.focus();
  }

  dropQuote(): void {
    this.quoted = undefined;
  }

  send(): void {
    if (this.isVoice) {
      this.#shownAt = performance.now();
      this.focus();
    }
    // Prevents a double tap on the record button from sending the text that it has hidden.
    if (!this.canSend || performance.now() - this.#shownAt < 500) return;
    const people = new Set(this.written.mentions.map(({ userId }) => userId));
    const mentions = people.size > 0 ? [...people] : undefined;
    const { text, quotedMessage } = this;
    const quote = quotedMessage && {
      id: quotedMessage.id,
      senderName: quotedMessage.senderName,
      digest: quotedMessage.digest,
    };
    this.#write({ text: '', mentions: [], cursor: 0 });
    this.#clearQuoteAndTyping();
    this.#saveDraft();
    this.#chat.send({ kind: 'text', text: text.trim() }, { mentions, quote });
    this.#chat.showNewest();
  }

  /** Switches between text and voice input. */
  async switchVoice(): Promise<void> {
    if (this.isVoice) return this.focus();
    if (!(await requestChatPermission(this.route, 'microphone', speakText))) return;
    this.closePanels();
    this.isVoice = true;
  }

  /** Opens or closes a panel. When the user closes the stickers, the text area gets the focus again. */
  switchPanel(panel: Panel): void {
    if (this.room.panel !== panel) {
      this.isVoice = false;
      this.box.current?.blur();
      this.room.open(panel);
    } else if (panel === 'stickers') {
      this.focus();
    } else {
      this.room.close();
    }
    this.#chat.showNewest();
  }

  /** Called when the user taps outside the input. Closes the keyboard and the panels. */
  closePanels(): void {
    this.box.current?.blur();
    this.room.close();
  }

  focus(): void {
    this.isVoice = false;
    const box = this.box.current;
    this.takesFocus = !box || box !== document.activeElement;
    if (!box) return;
    // Phones open the keyboard only while they handle a touch, so don't wait until the text area is rendered.
    box.hidden = false;
    box.focus();
  }

  enterBox(): void {
    if (this.takesFocus) this.box.current?.setSelectionRange(this.#cursor, this.#cursor);
    this.takesFocus = false;
    this.room.awaitKeyboard();
  }

  leaveBox(): void {
    this.#cursor = this.box.current?.selectionStart ?? 0;
  }

  async restoreDraft(): Promise<void> {
    const draftKey = { userId: messaging.userId, conversationId: this.#chat.conversationId };
    const draft = await readDraft(draftKey);
    if (this.route.isDisposed) return;
    // Don't replace text that the user has typed while the draft was loading.
    if (draft && !this.text) {
      this.#write({ ...draft, cursor: draft.text.length });
      this.quoted ??= draft.quoted;
    }
    this.#saveDraft = () => void saveDraft(draftKey, { ...this.written, quoted: this.quoted });
    this.route.onDispose(
      reaction(() => [this.written, this.quoted], this.#saveDraft, { delay: saveDelayMs }),
    );
    this.route.onDispose(() => this.#saveDraft());
  }

  get #cursorPosition(): number {
    const box = this.box.current;
    return box && box === document.activeElement ? box.selectionStart : this.#cursor;
  }

  #edit(edited: Edited): void {
    this.#write(edited);
    if (edited.text) this.#notice?.begin();
    else this.route.after(emptyTime, () => this.text || this.#clearQuoteAndTyping());
  }

  #clearQuoteAndTyping(): void {
    this.dropQuote();
    this.#notice?.end();
  }

  #write({ text, mentions, cursor }: Edited): void {
    this.written = { text, mentions };
    this.#cursor = cursor;
    const box = this.box.current;
    if (!box || box.value === text) return;
    // If React set the text, the cursor would move to the end.
    box.value = text;
    if (box === document.activeElement) box.setSelectionRange(cursor, cursor);
  }
}
