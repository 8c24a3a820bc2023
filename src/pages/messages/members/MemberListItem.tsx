import { memo } from 'react';
import { AvatarView } from '#kv_ui/AvatarView.tsx';
import { TagLabel } from '#kv_ui/TagLabel.tsx';
import type { TruckInfo, TruckOwnerItem } from '../models.ts';
import { highlightPieces } from './highlightPieces.ts';
import styles from './MemberListItem.module.css';

const vehicleOwner = 1;

/** Indexed by `businessType`. */
const memberRoles = ['', '车主', '车队长', '货主'];

/** Colours indexed by `powerState`. */
const energies = [undefined, 'oil', 'gas', 'methanol', 'charge'];

interface MemberListItemProps {
  member: TruckOwnerItem;
  keyword: string;
  onChoose: (member: TruckOwnerItem) => void;
}

export const MemberListItem = memo(function MemberListItem({
  member,
  keyword,
  onChoose,
}: MemberListItemProps) {
  const { userName, businessType, waybillCount, truckDetails } = member;
  const role = memberRoles[businessType ?? 0];
  return (
    <button type="button" className={styles.member} onClick={() => onChoose(member)}>
      <AvatarView url="" size={96} />
      <span className={styles.facts}>
        <span className={styles.person}>
          <span className={styles.name}>
            <Highlighted text={userName} keyword={keyword} />
          </span>
          {role && <TagLabel text={role} textStyle="primary24" />}
          {businessType === vehicleOwner && (
            <span className={styles.waybills}>已承接{waybillCount ?? 0}单</span>
          )}
        </span>
        {truckDetails.length > 0 && (
          <span className={styles.trucks}>
            {shownOf(truckDetails, keyword).map(({ truckNumber, powerState }) => (
              <span key={truckNumber} className={styles.truck} data-energy={energies[powerState ?? 0]}>
                <span className={styles.plate}>
                  <Highlighted text={truckNumber} keyword={keyword} />
                </span>
              </span>
            ))}
          </span>
        )}
      </span>
    </button>
  );
});

/** Returns the first four trucks. If the search has found a truck further down, it replaces the fourth one. */
function shownOf(trucks: readonly TruckInfo[], keyword: string): TruckInfo[] {
  const found = trucks.findIndex(({ truckNumber }) => highlightPieces(truckNumber, keyword).length > 1);
  return trucks.filter((_, index) => index < 3 || index === Math.max(found, 3));
}

/** Highlights the searched text. */
const Highlighted = ({ text, keyword }: { text: string; keyword: string }) =>
  highlightPieces(text, keyword).map((piece, index) =>
    // biome-ignore lint/suspicious/noArrayIndexKey: the index identifies a piece of the text.
    index % 2 ? <mark key={index}>{piece}</mark> : piece,
  );
