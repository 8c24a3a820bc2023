/*
 * Shows upload tiles, avatars, product images, image strips and empty states, and opens the
 * picture viewers from sample buttons. The pictures are drawn as SVG data URLs, so they need no
 * server, and a missing one is mixed in to show what happens when loading fails.
 */
import { useState } from 'react';
import noData from '#assets/images/other/conversation_no_data.webp';
import noContent from '#assets/images/other/no_content.webp';
import noRoutes from '#assets/images/other/no_route_data.webp';
import { model, text } from '#common/models/model.ts';
import { PictureKind } from '#common/pictures/PictureKind.ts';
import { PictureUploadTile } from '#common/pictures/PictureUploadTile.tsx';
import { GoodsImageStrip } from '#kv_component_library/pictures/GoodsImageStrip.tsx';
import {
  openImageGallery,
  openImagePager,
  openImagePreview,
} from '#kv_component_library/pictures/viewers.tsx';
import { EmptyStateView } from '#kv_component_library/views/EmptyStateView.tsx';
import { AvatarView } from '#kv_ui/AvatarView.tsx';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { ProductImage } from '#kv_ui/ProductImage.tsx';
import type { Samples } from '../groupPage.tsx';
import styles from './images.module.css';

/**
 * Draws a coloured rectangle with a circle and both diagonals, so that cropping or distortion is
 * easy to see. The encoding is required: a bare `#` from the colours would start the fragment of
 * the URL and cut the picture off.
 */
const draw = (width: number, height: number, colour: string) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><rect width="100%" height="100%" fill="${colour}"/><g stroke="#fff" stroke-width="6" fill="none"><circle cx="50%" cy="50%" r="30%"/><path d="M0 0l${width} ${height}M0 ${height}L${width} 0"/></g></svg>`,
  )}`;
/**
 * One picture is twice as wide as high and the next more than twice as high as wide, to try both
 * directions of fitting.
 */
const wide = draw(1200, 600, '#177FF3');
const high = draw(600, 1400, '#ED9120');
const missing = '/no-such-picture.webp';
/**
 * The missing picture is in the middle, so paging through the viewers passes from a good picture
 * to a failed one and on to a good one.
 */
const pictures = [wide, missing, high];

export const title = '图片';

export const samples: Samples = {
  图片预览: (page) => openImagePreview(page, pictures),
  // Positions count from 0, so 2 starts at the third picture, `high`.
  从第三张预览: (page) => openImagePreview(page, pictures, 2),
  图集: (page) => openImageGallery(page, pictures),
  评价图片: (page) => openImagePager(page, pictures),
};

/**
 * Describes the two text fields that the licence tile hands to `onUploaded`.
 */
const License = model('License', { name: text, certNo: text });

export default function Pictures() {
  const [license, setLicense] = useState('');
  // Runs through 0, 1, 2, 3 and back to 0, one step per tap on the area at the bottom.
  const [notice, setNotice] = useState(0);
  // There are three notices for four steps. At step 3 the lookup gives `undefined`, which is the
  // case with content and without a notice.
  const notices = [
    <EmptyNotice key={0} picture={noData} text="暂无数据" />,
    <EmptyNotice key={1} picture={noContent} text="暂无通知" />,
    <EmptyNotice key={2} picture={noRoutes} text="暂无线路数据" />,
  ];
  // An upload can succeed without recognized fields; then the text asks to fill them in by hand.
  // Deleting the picture clears the text. The avatars cover a good, an empty and a missing
  // address, and the second strip gets no pictures at all.
  return (
    <div className={styles.views}>
      <PictureUploadTile
        label="营业执照"
        kind={PictureKind.businessLicense}
        fields={License}
        onUploaded={(_, fields) => setLicense(fields ? `${fields.name} ${fields.certNo}` : '请手动填写')}
        onDelete={() => setLicense('')}
      />
      <p>{license}</p>
      <PictureUploadTile label="站点照片" kind={PictureKind.site} onUploaded={() => {}} onDelete={() => {}} />
      <div className={styles.row}>
        <AvatarView url={wide} size={88} />
        <AvatarView url="" size={88} />
        <AvatarView url={missing} size={88} />
        <ProductImage src={high} width={160} height={160} radius={8} />
        <ProductImage src={missing} width={160} height={160} radius={8} />
      </div>
      <div className={styles.strips}>
        <GoodsImageStrip urls={pictures} />
        <GoodsImageStrip urls={[]} />
      </div>
      <button type="button" className={styles.area} onClick={() => setNotice((notice + 1) % 4)}>
        <EmptyStateView empty={notices[notice]}>有内容</EmptyStateView>
      </button>
    </div>
  );
}
