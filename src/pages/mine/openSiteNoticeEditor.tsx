import { useRef, useState } from 'react';
import { accepted, tellOutcome } from '#common/request/accepted.ts';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { CountedTextArea } from '#kv_component_library/fields/CountedTextArea.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { askFirst, runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { latest } from '#kv_component_library/state/latest.ts';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { fetchSiteDetail, updateSiteNotice } from '#pages/site/api.ts';
import styles from './openSiteNoticeEditor.module.css';

/**
 * Lets the user write what drivers read about the site. Opens only with the present notice: from an empty field
 * they would write over it unseen.
 */
export async function openSiteNoticeEditor(route: Route): Promise<void> {
  const notice = await readNotice(route);
  if (notice === undefined) return;
  await showBottomSheetDialog(route, <SiteNoticeEditor notice={notice} />, { title: '站点公告' });
}

/** Undefined when it can't be read, and the user knows why; `known` where the service leaves it out. */
async function readNotice(route: Route, known = ''): Promise<string | undefined> {
  const answer = await askFirst(route, fetchSiteDetail);
  return accepted(answer, '站点公告获取失败') ? (answer.data?.siteNotice ?? known) : undefined;
}

const publishNotice = latest(updateSiteNotice);

function SiteNoticeEditor({ notice }: { notice: string }) {
  const route = useRoute();
  const [shown, setShown] = useState(notice);
  const [entered, setEntered] = useState<string>();
  const text = entered ?? shown;
  const typed = useRef(text);
  typed.current = text;
  const isFilled = text.trim() !== '';
  const publish = async () => {
    if (entered === undefined) {
      const newest = await readNotice(route, shown);
      if (newest === undefined) return;
      if (newest !== shown) {
        setShown(newest);
        return showToast('站点公告已被他人修改，请核对后发布');
      }
    }
    const answer = await runWithLoading(() => publishNotice(text));
    // The user has published another one by now, and hears of that.
    if (answer === 'outdated') return;
    const isPublished = tellOutcome(answer, { about: '站点公告', done: '发布成功', failed: '发布失败' });
    // Who has gone back and typed on isn't done yet.
    if (isPublished && typed.current === text) route.close();
  };
  return (
    <>
      <div className={styles.text}>
        <CountedTextArea
          label="站点公告"
          hint="请输入站点公告"
          maxLength={100}
          value={text}
          onChange={setEntered}
        />
      </div>
      <BottomBar>
        <RoundedTextButton label="发布" onTap={isFilled ? publish : undefined} />
      </BottomBar>
    </>
  );
}
