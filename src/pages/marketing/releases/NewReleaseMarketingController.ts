import { makeAutoObservable } from 'mobx';
import { flag, model, number, required, text, textOrEmpty } from '#common/models/model.ts';
import { modelPreference } from '#common/preferences.ts';
import { okOrShowError, showResult } from '#common/request/okOrShowError.ts';
import { errorToastIfAwaited } from '#common/request/withoutErrorToast.ts';
import { showActionDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { showActionSheet } from '#kv_component_library/dialogs/showActionSheet.tsx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { PageRoute } from '#kv_component_library/navigation/Pages.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { loadWithLoading } from '#kv_component_library/state/loadWithLoading.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { type PromotionPeriod, showPromotionPeriodPicker } from '../showPromotionPeriodPicker.tsx';
import { submitOrReplace } from '../submitOrReplace.ts';
import {
  changeReleases,
  countDownPromotionPeriod,
  fetchSitePromoteConfigs,
  fetchVicinityRouteTrucks,
  publishMarketingRelease,
  type Release,
} from './api.ts';
import type { SitePromoteSeat } from './models.ts';
import { kilometres } from './releaseTexts.ts';
import { showReleaseSuccessDialog } from './showReleaseSuccessDialog.tsx';

/** What the page can be opened with. */
export interface ReleaseDraft {
  description?: string;
  endDate?: Date | null;
  onPublished?: () => void;
}

/** Metres. */
const radii = ['5000', '10000', '15000', '20000', '25000'] as const;

/** What the user had entered when they went back to the records: it waits for the page to be opened again. */
const unpublished = modelPreference(
  'unpublishedRelease',
  'login',
  model('UnpublishedRelease', {
    content: textOrEmpty,
    /** The period is one of these two; the other is null. */
    days: number,
    endTime: number,
    wantsPromotion: flag,
    radius: required(text),
  }),
);

/** A new text with which the site advertises, and the drivers to whom it is sent. */
export class NewReleaseMarketingController {
  content: string;
  wantsPromotion = false;
  radius: string = radii[0];
  /** The period, known together with the seconds that it has: nobody publishes another one than they read. */
  readonly countdown = new Query('untagged', countDown, { isNeverStale: true });
  /** The last one that the user has chosen: how many seconds it has may still be unknown. */
  #choice: PromotionPeriod | null = null;
  readonly config = new Query('untagged', errorToastIfAwaited(fetchSitePromoteConfigs));
  readonly trucks = new Query(
    'untagged',
    errorToastIfAwaited(() => fetchVicinityRouteTrucks(this.radius)),
  );

  constructor(readonly route: PageRoute<'/newReleaseMarketingView'>) {
    this.content = this.route.arguments.description ?? '';
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    void this.config.load();
    const { description, endDate } = this.route.arguments;
    if (endDate) void this.#take({ endDate });
    if (description === undefined) this.#resume();
    void this.trucks.load();
  }

  #resume(): void {
    const entered = unpublished.read();
    if (!entered) return;
    void unpublished.remove();
    const { days, endTime } = entered;
    this.content = entered.content;
    this.radius = entered.radius;
    this.wantsPromotion = entered.wantsPromotion ?? false;
    if (days) void this.#take({ days });
    else if (endTime) void this.#take({ endDate: new Date(endTime) });
    if (this.wantsPromotion) void this.promote(true);
  }

  get period() {
    return this.countdown.data;
  }

  get seat(): SitePromoteSeat | undefined {
    return this.config.data?.sitePromoteSeatRspDTO ?? undefined;
  }

  /** Seats can lapse while the page is open. */
  get isPromoted(): boolean {
    const hasNoSeat = !!this.config.data && !this.seat;
    return this.wantsPromotion && !hasNoSeat;
  }

  /** Why it can't be published yet; "" when it can. */
  get fault(): string {
    if (!this.content.trim()) return '请输入营销内容';
    if (!this.period?.seconds) return '请选择营销期限';
    if (this.isPromoted && !this.seat) return '推广席位尚未加载，请稍后重试';
    if (this.isPromoted && !this.trucks.data) return '推广范围内的车辆数尚未加载，请稍后重试';
    return '';
  }

  enter(content: string): void {
    this.content = content;
  }

  async choosePeriod(): Promise<void> {
    const choice = await showPromotionPeriodPicker(this.route);
    if (choice) await this.#take(choice);
  }

  async #take(choice: PromotionPeriod): Promise<void> {
    this.#choice = choice;
    const { data: known } = this.countdown;
    const isTaken = await loadWithLoading(this.route, this.countdown, '获取营销期限失败', choice);
    if (isTaken || !known) return;
    // The one that is shown stays: no late answer and no retry puts another in its place.
    this.countdown.reset();
    this.countdown.data = known;
  }

  /** It is over before it was published. */
  resetPeriod(): void {
    this.#choice = null;
    this.countdown.reset();
  }

  async promote(wantsPromotion: boolean): Promise<void> {
    if (wantsPromotion) {
      if (!(await loadWithLoading(this.route, this.config, '获取推广席位失败', true))) return;
      if (!this.seat) {
        this.wantsPromotion = false;
        await showActionDialog(this.route, {
          message: '当前未设置推广席位或推广席位使用时效已过期，暂不能使用。',
          confirmText: '好的',
          radius: 4,
        });
        return;
      }
      if (!this.trucks.data) void this.trucks.load(true);
    }
    this.wantsPromotion = wantsPromotion;
  }

  async chooseRadius(): Promise<void> {
    const index = await showActionSheet(this.route, radii.map(kilometres), { dismissible: false });
    const radius = radii[index ?? -1];
    if (!radius) return;
    this.radius = radius;
    // Those of another area must not be promoted to.
    this.trucks.reset();
    void this.trucks.load(true);
  }

  /** The service needs a moment to know that the seats have lapsed, too. */
  reloadSeatSoon(): void {
    this.route.after(1000, () => void this.config.load());
  }

  async publish(): Promise<void> {
    const { fault, content: description, period, seat, radius, trucks } = this;
    if (fault || !period) return showToast(fault);
    const promotion = this.isPromoted && seat && trucks.data ? { seat, radius, trucks: trucks.data } : null;
    await changeReleases(() => this.#publish({ ...period, description, promotion }));
  }

  async #publish(release: Release): Promise<void> {
    const response = await submitOrReplace(
      this.route,
      (replacedId) => publishMarketingRelease(release, replacedId),
      '当前已有生效中的营销活动，是否替换？',
    );
    // What was typed while it was on its way isn't published.
    const isAll = this.content === release.description;
    if (response?.ok && isAll) this.#clear();
    // Others may have taken the seats, and vehicles have gone on.
    if (!response?.ok && release.promotion) {
      void this.config.load();
      void this.trucks.load();
    }
    if (!this.route.isOnTop) {
      showResult(response, { itemName: '营销活动', done: '发布成功', failed: '发布失败' });
    } else if (okOrShowError(response, '发布失败')) {
      this.route.arguments.onPublished?.();
      if (await showReleaseSuccessDialog(this.route)) this.openRecords();
      else if (isAll) this.route.close();
    }
  }

  #clear(): void {
    // Who didn't wait may have gone back to the records with it.
    if (unpublished.read()?.content === this.content) void unpublished.remove();
    this.content = '';
    this.resetPeriod();
    this.wantsPromotion = false;
  }

  /** Records and releases lead to each other: who comes from there goes back. */
  openRecords(): void {
    const { content, wantsPromotion, radius } = this;
    const choice = this.period?.choice ?? this.#choice;
    if (!appNavigator.popUntil('/releaseMarketRecordsNewView')) {
      void this.route.push('/releaseMarketRecordsNewView');
    } else if (content || choice || wantsPromotion) {
      const { days = null, endDate } = choice ?? {};
      const endTime = endDate?.getTime() ?? null;
      void unpublished.save({ content, days, endTime, wantsPromotion, radius });
    }
  }
}

async function countDown(choice: PromotionPeriod) {
  const chosenAt = new Date();
  const response = await countDownPromotionPeriod(choice);
  return response?.ok ? { ...response, data: { choice, chosenAt, seconds: response.data } } : response;
}
