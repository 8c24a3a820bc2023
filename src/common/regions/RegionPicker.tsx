import { useEffect, useState } from 'react';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { scrollToRow } from '#kv_ui/scrollToRow.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import { loadRegionTree, waitForRegionTree } from './loadRegionTree.ts';
import styles from './RegionPicker.module.css';
import { findRegions, type Region, type RegionLevel, regionLevels } from './regions.ts';

/** Levels that aren't selected are missing. */
export type RegionNames = Partial<Record<RegionLevel, string>>;

interface RegionPickerProps {
  value: RegionNames;
  onChange: (names: RegionNames) => void;
}

const hints = ['选择省', '选择市', '选择区'];

/** Form fields for province, city and district next to each other. */
export function RegionPicker({ value, onChange }: RegionPickerProps) {
  const route = useRoute();
  const [provinces, setProvinces] = useState<readonly Region[]>([]);
  useEffect(() => void loadRegionTree().then(setProvinces), []);
  const find = (among: readonly Region[]) =>
    findRegions(among, { provinceName: value.province, cityName: value.city, areaName: value.area });
  const chosen = find(provinces);

  const choose = async (level: number) => {
    if (level === 0) return chooseProvince();
    const parent = chosen[level - 1];
    if (!parent) return showToast(`请先${hints[level - 1]}`);
    if (parent.parts.length === 0) return showToast('暂无可选项');
    await chooseFrom(parent.parts, level, chosen[level]);
  };

  const chooseProvince = async () => {
    const loaded = provinces.length > 0 ? provinces : await waitForRegionTree(route);
    if (loaded.length === 0) return;
    setProvinces(loaded);
    await chooseFrom(loaded, 0, find(loaded)[0]);
  };

  const chooseFrom = async (regions: readonly Region[], level: number, current: Region | undefined) => {
    const region = await showRegionList(route, regions, current);
    if (!region || region === current) return;
    const [province, city, area] = [...chosen.slice(0, level), region];
    onChange({ province: province?.name, city: city?.name, area: area?.name });
  };

  return (
    <div className={styles.row}>
      {regionLevels.map((level, i) => (
        <button type="button" key={level} onClick={() => choose(i)}>
          <span style={textStyle(chosen[i] ? 'heading28' : 'placeholder28Regular')}>
            {chosen[i]?.name ?? hints[i]}
          </span>
          <svg viewBox="0 0 24 24" aria-hidden="true">
            <path d="m7 10 5 5 5-5z" />
          </svg>
        </button>
      ))}
    </div>
  );
}

function showRegionList(
  opener: Opener,
  regions: readonly Region[],
  current?: Region,
): Promise<Region | undefined> {
  const view = <RegionList regions={regions} current={current} />;
  return showBottomSheetDialog(opener, view, {
    height: 750,
    dismissible: true,
    radius: 16,
    swipeToClose: true,
  });
}

function RegionList({ regions, current }: { regions: readonly Region[]; current?: Region }) {
  const route = useRoute<Region>();
  return (
    <div className={styles.sheet}>
      <div className={styles.list}>
        {regions.map((region) => (
          <button
            type="button"
            key={region.id}
            ref={region === current ? scrollToRow : undefined}
            style={textStyle(region === current ? 'link32' : 'ink32')}
            aria-pressed={region === current}
            onClick={() => route.close(region)}
          >
            {region.name}
          </button>
        ))}
      </div>
      <RoundedTextButton label="取消" height={104} textStyle="slate36Semibold" onTap={() => route.close()} />
    </div>
  );
}
