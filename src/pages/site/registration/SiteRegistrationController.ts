import { makeAutoObservable, observableRef } from 'mobx';
import { okOrShowError } from '#common/request/okOrShowError.ts';
import { showActionDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showSuccessIconToast, showToast } from '#kv_component_library/overlays/toast.tsx';
import { Query } from '#kv_component_library/state/Query.ts';
import { fetchSiteEstablishApply } from '../api.ts';
import { isUnsent, type SiteEstablishApply, underReviewPage } from '../models.ts';
import { fetchSiteGoodsCategoryRange } from './api.ts';
import type { Photo } from './photos.ts';
import {
  type Entries,
  enterpriseFault,
  hasSite,
  type Registration,
  registrationFault,
  registrationOf,
  versionOf,
} from './registration.ts';
import { registrationDraft } from './registrationDraft.ts';
import { isBeingSent, sendRegistration } from './sendRegistration.ts';
import { showSupplyCategorySheet } from './showSupplyCategorySheet.tsx';

/** The steps of the form and their indexes. */
export const RegistrationStep = { enterprise: 0, site: 1 } as const;
export type RegistrationStep = (typeof RegistrationStep)[keyof typeof RegistrationStep];

export class SiteRegistrationController {
  readonly application = new Query('untagged', () => this.#read(), { errorMessage: '接口异常' });
  readonly categoryRange = new Query('untagged', fetchSiteGoodsCategoryRange);
  step: RegistrationStep = RegistrationStep.enterprise;
  /** The application with the user's changes; undefined before the first change. */
  changed: Registration | undefined = undefined;
  readonly #draft = registrationDraft();
  /** Fields that were typed by the user. They are kept when a photo is deleted. */
  #typed = new Set<string>();
  /** For each photo that is being uploaded, the content of the form when it was taken. */
  readonly #uploadStarts = new Map<keyof Entries, Registration>();

  constructor(readonly route: Route) {
    makeAutoObservable(this, { changed: observableRef }, { autoBind: true });
  }

  start(): void {
    void this.application.load();
  }

  async #read() {
    const response = await fetchSiteEstablishApply();
    const draft = this.#draft.read();
    if (response?.ok && draft && draft.version === versionOf(response.data) && !this.changed) {
      this.changed = draft.registration;
      this.#typed = new Set(draft.typed);
    }
    return response;
  }

  get registration(): Registration {
    return this.changed ?? registrationOf(this.application.data);
  }

  /** Message that explains why the application can't be changed, or "" if it can. */
  get lock(): string {
    if (isBeingSent()) return '入驻申请正在提交，暂时无法修改';
    return isUnsent(this.application.data ?? null) ? '' : '入驻申请正在审核中，暂时无法修改';
  }

  get isEditable(): boolean {
    return !this.lock;
  }

  get hasEnterprise(): boolean {
    const { enterpriseName, enterpriseCreditCode, legalName, legalNum } = this.registration;
    return !!(enterpriseName && enterpriseCreditCode && legalName && legalNum);
  }

  get hasSite(): boolean {
    return hasSite(this.registration);
  }

  #enter(change: Partial<Registration>): void {
    this.changed = { ...this.registration, ...change };
    void this.#saveDraft(this.changed, this.application.data);
  }

  /** Saves the input for the next time the form opens. It is discarded if the application has changed by then. */
  #saveDraft(registration: Registration, apply: SiteEstablishApply | null | undefined): Promise<void> {
    return this.#draft.save({ version: versionOf(apply), registration, typed: [...this.#typed] });
  }

  type(entry: keyof Entries, text: string): void {
    this.#typed.add(entry);
    this.#enter({ [entry]: text });
  }

  /** Returns the key under which a photo is restored after the phone has killed the app. */
  restoreKeyOf({ entry }: Photo): string {
    return `${entry}/${this.#draft.key}`;
  }

  trackUpload({ entry }: Photo, isUploading: boolean): void {
    if (isUploading) this.#uploadStarts.set(entry, this.registration);
    else this.#uploadStarts.delete(entry);
  }

  takePhoto({ entry }: Photo, fileId: string, read: Partial<Entries> = {}): void {
    const { registration } = this;
    const before = this.#uploadStarts.get(entry) ?? registration;
    // Fill in only fields that haven't changed since the photo was taken, because newer user input takes priority.
    const filled = (Object.keys(read) as (keyof Entries)[]).filter(
      (key) => registration[key] === before[key],
    );
    for (const key of filled) this.#typed.delete(key);
    this.#enter({ ...Object.fromEntries(filled.map((key) => [key, read[key]])), [entry]: fileId });
  }

  /** Removes a photo together with the texts that were read from it. */
  removePhoto({ entry, fills = {} }: Photo): void {
    const read = Object.keys(fills).filter((filled) => !this.#typed.has(filled));
    this.#enter(Object.fromEntries([entry, ...read].map((emptied) => [emptied, ''])));
  }

  async chooseCategories(): Promise<void> {
    void this.categoryRange.load();
    const { categories: chosen } = this.registration;
    const categories = await showSupplyCategorySheet(this.route, this.categoryRange, chosen);
    if (categories) this.#enter({ categories });
  }

  async choosePlace(): Promise<void> {
    const poi = this.registration.place ?? undefined;
    const place = await this.route.push('/send_choose_address', { navTitle: '站点地址', poi });
    if (place) this.#enter({ place });
  }

  goTo(step: number): void {
    if (step === RegistrationStep.enterprise) this.step = step;
    // An application that can't be changed can still be read.
    else if (!this.isEditable || (this.hasEnterprise && this.#passes(enterpriseFault))) {
      this.step = RegistrationStep.site;
    }
  }

  #passes(findFault: typeof registrationFault): boolean {
    const fault = findFault(this.registration);
    if (!fault) return true;
    const { photo, isMarked, message } = fault;
    if (photo && this.#uploadStarts.has(photo)) showToast('图片上传中，请稍候');
    else (isMarked ? showSuccessIconToast : showToast)(message);
    return false;
  }

  async submit(): Promise<void> {
    if (!this.isEditable || !this.#passes(registrationFault)) return;
    const { registration } = this;
    const response = await runWithLoading(() => sendRegistration(registration));
    if (!okOrShowError(response, '接口异常')) return;
    const { page, apply, isSent } = response.data;
    if (isSent) await this.#draft.discard();
    // Keep this draft: the user can submit it if the application under review is rejected.
    else await this.#saveDraft(registration, apply);
    if (page === underReviewPage) {
      const state = isSent ? '入驻申请已提交，专属客服正审核中' : '入驻申请已在审核中，本次填写的内容未提交';
      // Shown on whatever page the user is by now.
      await showActionDialog(appNavigator, {
        message: `${state}\n审核后将反馈结果，请耐心等待。`,
        confirmText: '好的',
        showClose: false,
      });
    }
    await appNavigator.replaceAllUnlessCurrent(page, { apply });
  }

  /** Asks for confirmation if the user would lose their input. */
  async leave(): Promise<void> {
    const isNew = this.application.data?.state === 'SUBMIT_APPLY';
    const mayLose = this.isEditable && (isNew || this.changed);
    const loss = isNew ? '退出后内容将被清空' : '未提交的修改将丢失';
    const dialog = {
      message: `${loss}\n确定要退出吗？`,
      confirmText: '确定',
      cancelText: '取消',
    };
    if (mayLose && (await showActionDialog(this.route, dialog)) !== 'confirmed') return;
    this.route.close();
    if (mayLose) await this.#draft.discard();
  }
}
