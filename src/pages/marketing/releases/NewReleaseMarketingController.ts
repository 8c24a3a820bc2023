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

/** The initial data of the page. */
export interface ReleaseDraft {
  description?: string;
  endDate?: Date | null;
  onPublished?: () => void;
}

/** In metres. */
const radii = ['5000', '10000', '15000', '20000', '25000'] as const;

/** The user's input when they left the page to look at the records. It is restored when the page opens again. */
const unpublished = modelPreference(
  'unpublishedRelease',
  'login',
  model('UnpublishedRelease', {
    content: textOrEmpty,
    /** The period is given by `days` or by `endTime`. The other one is null. */
    days: number,
    endTime: number,
    wantsPromotion: flag,
    radius: required(text),
  }),
);

/** State of the page that publishes an advertisement and optionally sends it to drivers. */
export class NewReleaseMarketingController {
  content: string;
  wantsPromotion = false;
  radius: string = radii[0];
  /**
   * The selected period with its length in seconds. Both come from one response, so that the user publishes
   * exactly the period that is shown.
   */
  readonly countdown = new Query('untagged', countDown, { isNeverStale: true });
  /** The user's latest selection. Its length in seconds may not be loaded yet. */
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

  /** False if the site has no seat for a promotion. Seats can expire while the page is open. */
  get isPromoted(): boolean {
    const hasNoSeat = !!this.config.data && !this.seat;
    return this.wantsPromotion && !hasNoSeat;
  }

  /** Message that tells the user why the advertisement can't be published yet; "" if it can. */
  get fault(): string {
    if (!this.content.trim()) return '请输入营销内容';
    if (!this.period || !(this.period.seconds > 0)) return '请选择营销期限';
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
    await loadWithLoading(this.route, this.countdown, '获取营销期限失败', choice);
    // The period also counts if a dialog has opened on top of the page meanwhile.
    if (this.period?.choice === choice || !known) return;
    // Keep the shown period. Resetting the query prevents a retry or a late response from replacing it.
    this.countdown.reset();
    this.countdown.data = known;
  }

  /** Called when the period has ended before the advertisement was published. */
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
    // Vehicles in another area must not receive the advertisement.
    this.trucks.reset();
    void this.trucks.load(true);
  }

  /** Waits a moment, so that the service also knows that the seats have expired. */
  reloadSeatSoon(): void {
    this.route.after(1000, () => void this.config.load());
  }

  async publish(): Promise<void> {
    const { fault, content: description, period, seat, wantsPromotion, radius, trucks } = this;
    if (fault || !period) return showToast(fault);
    const promotion = this.isPromoted && seat && trucks.data ? { seat, radius, trucks: trucks.data } : null;
    const isUnchanged = () =>
      this.content === description &&
      this.period === period &&
      this.countdown.state !== 'loading' &&
      this.wantsPromotion === wantsPromotion &&
      (!promotion || this.radius === radius);
    await changeReleases(() => this.#publish({ ...period, description, promotion }, isUnchanged));
  }

  async #publish(release: Release, isUnchanged: () => boolean): Promise<void> {
    const response = await submitOrReplace(
      this.route,
      (replacedId) => publishMarketingRelease(release, replacedId),
      '当前已有生效中的营销活动，是否替换？',
      isUnchanged,
    );
    // Changes that the user has made during the request aren't published, so keep them.
    const isFormPublished = isUnchanged();
    if (response?.ok && isFormPublished) this.#clear();
    // Somebody else may have used the seats, and vehicles may have moved on.
    if (!response?.ok && release.promotion) {
      void this.config.load();
      void this.trucks.load();
    }
    if (!this.route.isOnTop) {
      showResult(response, { itemName: '营销活动', done: '发布成功', failed: '发布失败' });
    } else if (okOrShowError(response, '发布失败')) {
      this.route.arguments.onPublished?.();
      if (await showReleaseSuccessDialog(this.route)) this.openRecords();
      else if (isFormPublished) this.route.close();
    }
  }

  #clear(): void {
    // If the user went back to the records without waiting, the same input is also stored.
    if (unpublished.read()?.content === this.content) void unpublished.remove();
    this.content = '';
    this.resetPeriod();
    this.wantsPromotion = false;
  }

  /** Opens the records. If the user came from there, goes back instead, so that the pages don't pile up. */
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
