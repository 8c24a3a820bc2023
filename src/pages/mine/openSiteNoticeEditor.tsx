import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { okOrShowError, showResult } from '#common/request/okOrShowError.ts';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { CountedTextArea } from '#kv_component_library/fields/CountedTextArea.tsx';
import { useIsUnchanged } from '#kv_component_library/fields/useIsUnchanged.ts';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { fetchWithLoading, runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { Query } from '#kv_component_library/state/Query.ts';
import { takeLatest } from '#kv_component_library/state/takeLatest.ts';
import { RetryLine } from '#kv_component_library/views/RetryLine.tsx';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { SheetTitleBar } from '#kv_ui/SheetTitleBar.tsx';
import { fetchSiteDetail, updateSiteNotice } from '#pages/site/api.ts';
import styles from './openSiteNoticeEditor.module.css';

/**
 * Lets the user edit the notice that drivers see. The editor opens at once, and the current notice is loaded
 * into it.
 */
export function openSiteNoticeEditor(opener: Opener): void {
  void showBottomSheetDialog(opener, <SiteNoticeEditor />, {
    label: '站点公告',
    controllers: [SiteNoticeController],
  });
}

class SiteNoticeController {
  // 'untagged', because no other page shows the notice, so closing the editor needn't refetch anything.
  readonly site = new Query('untagged', fetchSiteDetail);

  start(): void {
    void this.site.load();
  }
}

const publishNotice = takeLatest(updateSiteNotice);

const SiteNoticeEditor = observer(function SiteNoticeEditor() {
  const route = useRoute();
  const { site } = useController(SiteNoticeController);
  // Set by the user's first change. Then the loaded notice no longer replaces the text.
  const [entered, setEntered] = useState<string>();
  const text = entered ?? site.data?.siteNotice ?? '';
  const isUnchanged = useIsUnchanged(text);
  const isFilled = text.trim() !== '';
  const publish = async () => {
    if (entered === undefined) {
      const newest = await fetchWithLoading(route, fetchSiteDetail);
      if (!okOrShowError(newest, '站点公告获取失败')) return;
      // If the service omits the notice, it hasn't changed.
      if ((newest.data?.siteNotice ?? text) !== text) {
        site.data = newest.data;
        return showToast('站点公告已被他人修改，请核对后发布');
      }
    }
    const response = await runWithLoading(() => publishNotice(text));
    // The user has published another notice meanwhile, and will see that result.
    if (response === 'outdated') return;
    const isPublished = showResult(response, { itemName: '站点公告', done: '发布成功', failed: '发布失败' });
    if (isPublished && isUnchanged()) route.close();
  };
  return (
    <>
      <div className={styles.head}>
        <SheetTitleBar title="站点公告" onClose={() => route.close()} />
      </div>
      <div className={styles.text}>
        <CountedTextArea
          label="站点公告"
          hint={site.state === 'loading' ? '加载中…' : '请输入站点公告'}
          maxLength={100}
          value={text}
          onChange={setEntered}
        />
        {entered === undefined && <RetryLine of={[site]} />}
      </div>
      <BottomBar>
        <RoundedTextButton label="发布" onTap={isFilled ? publish : undefined} />
      </BottomBar>
    </>
  );
});
