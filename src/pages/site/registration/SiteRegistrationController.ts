import { makeAutoObservable, observableRef } from 'mobx';
import type { PlaceRecord } from '#common/map/places.ts';
import { accepted } from '#common/request/accepted.ts';
import { showActionDialog, showConfirmDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showSuccessIconToast, showToast } from '#kv_component_library/overlays/toast.tsx';
import { Loaded } from '#kv_component_library/state/Loaded.ts';
import { oneAtATime } from '#kv_component_library/state/oneAtATime.ts';
import { fetchSiteEstablishApply } from '../api.ts';
import { findPlace, type Place } from '../findPlace.ts';
import { isUnsent } from '../models.ts';
import { fetchSiteGoodsCategoryRange, submitSiteEstablishApply } from './api.ts';
import type { Photo } from './photos.ts';
import {
  type Entries,
  enterpriseFault,
  type Registration,
  registrationFault,
  registrationOf,
} from './registration.ts';
import { showSupplyCategorySheet } from './showSupplyCategorySheet.tsx';

/** The steps of the form, by their place. */
export const RegistrationStep = { enterprise: 0, site: 1 } as const;
export type RegistrationStep = (typeof RegistrationStep)[keyof typeof RegistrationStep];

const underReview = '/siteUnderReviewView';

export class SiteRegistrationController {
  readonly application = new Loaded(() => fetchSiteEstablishApply(), { refusal: '接口异常' });
  readonly categoryRange = new Loaded(fetchSiteGoodsCategoryRange);
  step: RegistrationStep = RegistrationStep.enterprise;
  /** What the user has made of the stored application; undefined before the first change. */
  changed: Registration | undefined = undefined;
  /** Entries that no photo has filled in: they outlive it. */
  readonly #typed = new Set<string>();
  readonly #once = oneAtATime();

  constructor(readonly route: Route) {
    makeAutoObservable(this, { changed: observableRef }, { autoBind: true });
  }

  start(): void {
    void this.application.load();
  }

  get registration(): Registration {
    return this.changed ?? registrationOf(this.application.data);
  }

  /** While it is under review, the application can only be looked at. */
  get isEditable(): boolean {
    return isUnsent(this.application.data ?? null);
  }

  get hasEnterprise(): boolean {
    const { enterpriseName, enterpriseCreditCode, legalName, legalNum } = this.registration;
    return !!(enterpriseName && enterpriseCreditCode && legalName && legalNum);
  }

  /** Nothing is missing or wrong any more. */
  get isReady(): boolean {
    return !registrationFault(this.registration);
  }

  #enter(change: Partial<Registration>): void {
    this.changed = { ...this.registration, ...change };
  }

  type(entry: keyof Entries, text: string): void {
    this.#typed.add(entry);
    this.#enter({ [entry]: text });
  }

  takePhoto({ entry }: Photo, fileId: string, read: Partial<Entries> = {}): void {
    for (const filled of Object.keys(read)) this.#typed.delete(filled);
    this.#enter({ ...read, [entry]: fileId });
  }

  /** With a document goes what was read from it. */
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
    const place = await this.route.push<PlaceRecord>('/send_choose_address', { navTitle: '站点地址', poi });
    if (place) this.#enter({ place });
  }

  goTo(step: number): void {
    if (step === RegistrationStep.enterprise) this.step = step;
    else if (this.isEditable && this.hasEnterprise && this.#passes(enterpriseFault)) {
      this.step = RegistrationStep.site;
    }
  }

  #passes(findFault: typeof registrationFault): boolean {
    const fault = findFault(this.registration);
    if (fault) (fault.isMarked ? showSuccessIconToast : showToast)(fault.message);
    return !fault;
  }

  async submit(): Promise<void> {
    if (!this.#passes(registrationFault)) return;
    const place = await this.#once(() => runWithLoading(this.#send));
    if (!place) return;
    if (place.page === underReview) {
      // Who didn't wait for it learns of it, too.
      await showActionDialog(appNavigator, {
        title: '提示',
        message: '入驻申请已提交，专属客服正审核中\n审核后将反馈结果，请耐心等待。',
        confirmText: '好的',
        showClose: false,
      });
    }
    await appNavigator.replaceAllUnlessCurrent(place.page, { apply: place.apply });
  }

  /** Answers where the user belongs afterwards; null when the form is still needed. */
  readonly #send = async (): Promise<Place | null> => {
    const place = await findPlace();
    if (!accepted(place, '接口异常')) return null;
    const { apply } = place.data;
    // Sent already: from another phone, or by a first try that seemed to have failed.
    if (!apply || !isUnsent(apply)) return place.data;
    const answer = await submitSiteEstablishApply(apply, this.registration);
    if (!accepted(answer)) return null;
    return { page: underReview, apply };
  };

  /** What has been entered would be lost. */
  async leave(): Promise<void> {
    const isNew = this.application.data?.state === 'SUBMIT_APPLY';
    const question = '退出后内容将被清空\n确定要退出吗？';
    if ((!isNew && !this.changed) || (await showConfirmDialog(this.route, question))) this.route.close();
  }
}
