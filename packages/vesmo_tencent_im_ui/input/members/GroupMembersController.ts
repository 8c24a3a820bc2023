import { makeAutoObservable, observable } from 'mobx';
import type { PageRoute } from '#kv_component_library/navigation/Pages.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { everyone } from '#kv_tencent_im_sdk/MessagingService.ts';
import { type Person, personOf } from '#vesmo_tencent_im_ui/input/mentions.ts';

/** State of the page on which the user selects the group members to mention. */
export class GroupMembersController {
  keyword = '';
  readonly people = new Query('untagged', async () => ({ ok: true, data: await this.fetchPeople() }));
  /** In the order of selection. */
  readonly #chosen = observable.map<string, Person>([], { deep: false });

  constructor(readonly route: PageRoute<'/chat_group_members'>) {
    makeAutoObservable(this, { fetchPeople: false }, { autoBind: true });
  }

  start(): void {
    void this.people.load();
  }

  async fetchPeople(): Promise<Person[]> {
    const { conversationId } = this.route.arguments;
    const { members } = await messaging.service.fetchMembers({ conversationId });
    const user = members.find(({ userId }) => userId === messaging.userId);
    const others = members.filter((member) => member !== user).map(personOf);
    // Only the owner and administrators can mention everybody.
    return user && user.role !== 'member' ? [{ userId: everyone, name: '所有人' }, ...others] : others;
  }

  search(keyword: string): void {
    this.keyword = keyword;
  }

  get found(): Person[] {
    const keyword = this.keyword.trim().toLowerCase();
    return this.people.data?.filter(({ name }) => name.toLowerCase().includes(keyword)) ?? [];
  }

  get count(): number {
    return this.#chosen.size;
  }

  has({ userId }: Person): boolean {
    return this.#chosen.has(userId);
  }

  toggle(person: Person): void {
    if (!this.#chosen.delete(person.userId)) this.#chosen.set(person.userId, person);
  }

  confirm(): void {
    this.route.close([...this.#chosen.values()]);
  }
}
