import { useState } from 'react';
import activityMark from '#assets/images/home/activity_active_icon.webp';
import activityPicture from '#assets/images/home/activity_site_icon.webp';
import recommendMark from '#assets/images/home/recommend_active_icon.webp';
import recommendPicture from '#assets/images/home/recommend_site_icon.webp';
import type { NearbyRoute } from '#common/freightRoutes/models.ts';
import { showResult } from '#common/request/okOrShowError.ts';
import { ensureOnline } from '#common/request/request.ts';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { CountedTextArea } from '#kv_component_library/fields/CountedTextArea.tsx';
import { useIsUnchanged } from '#kv_component_library/fields/useIsUnchanged.ts';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showResultToast, showToast } from '#kv_component_library/overlays/toast.tsx';
import { createBusyGuard } from '#kv_component_library/state/createBusyGuard.ts';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { DownIcon } from '#kv_ui/DownIcon.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import type { Colour } from '#kv_ui/palette.ts';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { applyForCooperation, type CooperationKind } from './api.ts';
import styles from './openCooperationApplySheet.module.css';
import { showCooperationSubmittedDialog } from './showCooperationSubmittedDialog.tsx';
import { showSelectRouteSheet } from './showSelectRouteSheet.tsx';

interface Kind {
  value: CooperationKind;
  label: string;
  advantages: string;
  picture: string;
  mark: string;
  colour: Colour;
}

const recommended: Kind = {
  value: 'RECOMMEND',
  label: '线路推荐站点',
  advantages: '成为推荐站点的优势',
  picture: recommendPicture,
  mark: recommendMark,
  colour: 'orange',
};
const activity: Kind = {
  value: 'ACTIVITY',
  label: '线路活动站点',
  advantages: '成为活动站点的优势',
  picture: activityPicture,
  mark: activityMark,
  colour: 'primary',
};

const unlessBusy = createBusyGuard();

/** Lets the site apply to be recommended to the drivers of a route. */
export function openCooperationApplySheet(opener: Opener): void {
  void showBottomSheetDialog(opener, <CooperationApplySheet />, {
    title: '申请合作',
    showClose: true,
    height: 1500,
    dismissible: true,
  });
}

function CooperationApplySheet() {
  const sheet = useRoute();
  const [route, setRoute] = useState<NearbyRoute>();
  const [kind, setKind] = useState(recommended);
  const [reason, setReason] = useState('');
  const isUnchanged = useIsUnchanged(`${route?.pid} ${kind.value} ${reason}`);

  const chooseRoute = async () => setRoute((await showSelectRouteSheet(sheet, route)) ?? route);

  const submit = async () => {
    if (!route?.pid) return showToast('请选择线路');
    if (!reason) return showToast('请填写您的申请理由');
    if (!(await ensureOnline())) return;
    const response = await runWithLoading(() => applyForCooperation(route, kind.value, reason));
    if (!response) return showResultToast('网络异常，暂时无法确认申请是否提交，请稍后重试');
    if (response.ok && sheet.isOnTop && isUnchanged()) {
      await showCooperationSubmittedDialog(sheet);
      sheet.close();
    } else {
      showResult(response, {
        itemName: `${route.fromToArea} 合作申请`,
        done: '提交成功',
        failed: '服务器错误',
      });
    }
  };

  return (
    <>
      <div className={styles.form}>
        <h3>线路</h3>
        <button type="button" className={styles.route} onClick={chooseRoute}>
          <span className={route ? '' : styles.hint}>{route ? route.fromToArea : '请选择线路'}</span>
          <DownIcon />
        </button>
        <h3>你想申请为</h3>
        <div role="radiogroup" aria-label="你想申请为" className={styles.kinds}>
          {[recommended, activity].map((one) => (
            <label key={one.value} style={{ borderColor: one === kind ? `var(--${one.colour})` : undefined }}>
              <input type="radio" name="kind" checked={one === kind} onChange={() => setKind(one)} />
              <LocalImage src={one.picture} width={267} height={187} />
              {one.label}
              {one === kind && <LocalImage src={one.mark} width={48} height={48} className={styles.mark} />}
            </label>
          ))}
        </div>
        <section className={styles.advantages}>
          <h3>{kind.advantages}</h3>
          <p>1、线路车辆全部引流至该站点</p>
          <p>2、平台推广渠道免费使用</p>
          <p>3、定制专属广告页面</p>
          <p>4、其他优势与福利内容概括描述</p>
        </section>
        <h3>请填写您的申请理由</h3>
        <CountedTextArea
          label="申请理由"
          hint="请填写您的申请理由，如描述站点服务特点、地理位置优势等"
          maxLength={200}
          value={reason}
          onChange={setReason}
        />
      </div>
      <BottomBar>
        <RoundedTextButton
          label="确定"
          textStyle="white36Regular"
          fill={kind.colour}
          height={96}
          isDimmed={!route?.pid || !reason}
          onTap={() => unlessBusy(submit)}
        />
      </BottomBar>
    </>
  );
}
