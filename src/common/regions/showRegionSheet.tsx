import { useMemo, useState } from 'react';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { fetchWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { scrollToRow } from '#kv_ui/scrollToRow.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import { waitForRegionTree } from './loadRegionTree.ts';
import { findRegions, type Region, type RegionSelection, toSelection } from './regions.ts';
import styles from './showRegionSheet.module.css';

const title = '请选择省市区';
const hints = ['选择省份', '选择城市', '选择区县'];

/** If one of these cities is selected, the sheet still starts with the provinces, as if nothing were selected. */
const listedCities = [
  '上海市',
  '广州市',
  '深圳市',
  '杭州市',
  '南京市',
  '西安市',
  '榆林市',
  '成都市',
  '延安市',
];

interface RegionSheetOptions {
  /** The last level that can be selected. */
  depth?: 'city' | 'area';
}

/**
 * Asks for a province and a city and, depending on `depth`, a district. The initial selection can be given by
 * names or codes.
 */
export async function showRegionSheet(
  route: Route,
  selection: Partial<RegionSelection> = {},
  { depth = 'city' }: RegionSheetOptions = {},
): Promise<RegionSelection | undefined> {
  const provinces = await waitForRegionTree(route);
  if (provinces.length === 0) return undefined;
  const order = await fetchWithLoading(route, loadOrder);
  if (!order) return undefined;
  const chosen = findRegions(provinces, selection);
  const isListed = listedCities.includes(toSelection(chosen).cityName);
  const view = (
    <RegionPickerSheet
      provinces={provinces}
      order={order}
      initial={isListed ? [] : chosen}
      near={chosen[0]}
      levels={depth === 'city' ? 2 : 3}
    />
  );
  return showBottomSheetDialog(route, view, {
    name: 'RegionPickerSheet',
    label: title,
    dismissible: true,
    radius: 16,
    swipeToClose: true,
  });
}

type Order = (regions: readonly Region[]) => { region: Region; letter: string }[];

/** Loaded only when needed, because this code contains the pronunciation of all Chinese characters. */
const loadOrder = (): Promise<Order> =>
  import('./orderByPinyin.ts').then(
    ({ orderByPinyin }) => orderByPinyin,
    // If the code can't be loaded, the regions stay in the order of the service.
    () => (regions) => regions.map((region) => ({ region, letter: '' })),
  );

interface RegionPickerSheetProps {
  provinces: readonly Region[];
  order: Order;
  initial: readonly Region[];
  /** Province at the top of the list while none is selected. */
  near: Region | undefined;
  levels: number;
}

function RegionPickerSheet({ provinces, order, initial, near, levels }: RegionPickerSheetProps) {
  const route = useRoute<RegionSelection>();
  /** The selected regions, from the province down. */
  const [chosen, setChosen] = useState(initial);
  const [level, setLevel] = useState(Math.min(initial.length, 1));

  const choose = (region: Region) => {
    const regions = [...chosen.slice(0, level), region];
    if (level + 1 === levels || region.parts.length === 0) return route.close(toSelection(regions));
    setChosen(regions);
    setLevel(level + 1);
  };
  const goBackTo = (earlier: number) => {
    setChosen(chosen.slice(0, earlier + 1));
    setLevel(earlier);
  };

  const { provinceName, cityName, areaName } = toSelection(chosen);
  const names = [provinceName, cityName, areaName];
  return (
    <div className={styles.sheet}>
      <h2 style={textStyle('ink32Medium')}>{title}</h2>
      <div className={styles.levels}>
        {hints.slice(0, level + 1).map((hint, i) => (
          <button
            type="button"
            key={hint}
            style={textStyle(i === level ? 'primary28' : 'body28')}
            aria-current={i === level ? 'step' : undefined}
            onClick={() => goBackTo(i)}
          >
            {names[i] || hint}
          </button>
        ))}
      </div>
      <RegionPickerColumn
        key={level}
        order={order}
        regions={level === 0 ? provinces : (chosen[level - 1]?.parts ?? [])}
        current={chosen[level]}
        first={chosen[level] ?? near}
        onTap={choose}
      />
    </div>
  );
}

interface RegionPickerColumnProps {
  order: Order;
  regions: readonly Region[];
  current: Region | undefined;
  /** The region to which the list scrolls when it opens. */
  first: Region | undefined;
  onTap: (region: Region) => void;
}

function RegionPickerColumn({ order, regions, current, first, onTap }: RegionPickerColumnProps) {
  const rows = useMemo(() => order(regions), [order, regions]);
  return (
    <div className={styles.column}>
      {rows.map(({ region, letter }) => (
        <button
          type="button"
          key={region.id}
          ref={region === first ? scrollToRow : undefined}
          aria-pressed={region === current}
          onClick={() => onTap(region)}
        >
          <span className={styles.letter} aria-hidden="true">
            {letter}
          </span>
          {region.name}
        </button>
      ))}
    </div>
  );
}
