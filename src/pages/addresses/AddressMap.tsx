import { observer } from 'mobx-react-lite';
import resetIcon from '#assets/images/home/send_choose_address_reset.webp';
import closeIcon from '#assets/images/mine/dialog_close.webp';
import editIcon from '#assets/images/other/edit_address_icon.webp';
import { formatDistance } from '#common/map/distance.ts';
import { detailOf } from '#common/map/places.ts';
import { RegionPicker } from '#common/regions/RegionPicker.tsx';
import { settings } from '#common/settings.ts';
import { ClearableTextField } from '#kv_component_library/fields/ClearableTextField.tsx';
import { MapView } from '#kv_component_library/map/MapView.tsx';
import { RetryLine } from '#kv_component_library/views/RetryLine.tsx';
import { ListFoot } from '#kv_ui/ListFoot.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { shortened } from '#kv_ui/shortened.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './AddressMap.module.css';
import type { AddressMapController } from './AddressMapController.ts';
import { PlaceRow } from './PlaceRow.tsx';

interface AddressMapProps {
  map: AddressMapController;
  /** Name of the address in labels, for example "详细地址". */
  placeName: string;
  onConfirm: () => void;
}

/** A region filter, a search field, and a map with the selected place. */
export const AddressMap = observer(function AddressMap({ map, placeName, onConfirm }: AddressMapProps) {
  const { overlay, region, word, chosen } = map;
  return (
    <>
      <div className={styles.region}>
        <RegionPicker value={region} onChange={map.setRegion} />
      </div>
      <div className={styles.search}>
        <ClearableTextField
          label={`搜索${placeName}`}
          hint={`搜索${placeName}`}
          value={word}
          onChange={map.setWord}
        />
      </div>
      <div className={styles.rest}>
        <MapView
          overlay={overlay}
          tiles={settings.mapTiles}
          zoom={11}
          onTap={map.tap}
          className={styles.map}
        />
        <div className={styles.end}>
          {chosen ? (
            <Card map={map} placeName={placeName} onConfirm={onConfirm} />
          ) : (
            <p className={styles.hint} style={textStyle('white28')}>
              点击地图选择位置
            </p>
          )}
          <button type="button" className={styles.here} aria-label="我的位置" onClick={map.goHere}>
            <LocalImage src={resetIcon} width={80} height={80} />
          </button>
        </div>
        {word && <Results map={map} />}
      </div>
    </>
  );
});

const Results = observer(function Results({ map }: Pick<AddressMapProps, 'map'>) {
  const { data, state } = map.results;
  return (
    <div className={styles.results}>
      {state === 'failed' ? (
        // Previous results belong to another search text, so offer a retry even if there are some.
        <RetryLine of={[{ data: undefined, state }]} />
      ) : !data ? (
        <ListFoot />
      ) : data.length === 0 ? (
        <ListFoot text="未搜索到内容" />
      ) : (
        data.map((place, index) => (
          <PlaceRow
            // biome-ignore lint/suspicious/noArrayIndexKey: villages can have the same name, and a row has no state.
            key={index}
            place={place}
            distance={map.distanceTo(place)}
            kmFrom={1001}
            onTap={() => map.select(place)}
          />
        ))
      )}
    </div>
  );
});

const Card = observer(function Card({ map, placeName, onConfirm }: AddressMapProps) {
  const { chosen, kind } = map;
  if (!chosen) return null;
  const { title, address, cityName } = chosen;
  const distance = map.distanceTo(chosen);
  return (
    <section aria-label="已选地址" className={styles.card}>
      <div className={styles.title}>
        <h2 style={textStyle('ink32Medium')}>{kind ?? (shortened(title) || placeName)}</h2>
        <button type="button" aria-label="修改地址" onClick={map.correct}>
          <LocalImage src={editIcon} width={40} height={40} />
        </button>
        <button type="button" aria-label="关闭" className={styles.close} onClick={map.closeCard}>
          <LocalImage src={closeIcon} width={32} height={32} />
        </button>
      </div>
      {/* Shortened, so that the name of the place stays visible. */}
      <p style={textStyle('muted28')}>{shortened(kind ? detailOf(chosen) : cityName + address, 100)}</p>
      <div className={styles.foot}>
        <span style={textStyle('muted26')}>{distance !== null && formatDistance(distance)}</span>
        <RoundedTextButton
          label="确定"
          className={styles.confirm}
          height={56}
          radius={4}
          fill="primary"
          textStyle="white26Semibold"
          onTap={onConfirm}
        />
      </div>
    </section>
  );
});
