import tipIcon from '#assets/images/other/tip_icon.webp';
import torchOffIcon from '#assets/images/other/tool_flashlight_close.webp';
import torchOnIcon from '#assets/images/other/tool_flashlight_open.webp';
import albumIcon from '#assets/images/other/tool_img.webp';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { useLightStatusBar } from '#kv_component_library/views/useLightStatusBar.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { ScanLine } from '#kv_ui/ScanLine.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { QrScanController } from './QrScanController.ts';
import styles from './QrScanView.module.css';

/** A full-screen camera picture with a frame for the code. */
function QrScanView() {
  const scan = useController(QrScanController);
  useLightStatusBar();
  return (
    <div className={styles.view}>
      <video ref={scan.showCamera} className={styles.picture} autoPlay muted playsInline />
      <div className={styles.frame}>
        <ScanLine />
        <svg viewBox="0 0 580 580" className={styles.corners} aria-hidden="true">
          <path d="M0 40V4Q0 0 4 0H40M540 0H576Q580 0 580 4V40M580 540V576Q580 580 576 580H540M40 580H4Q0 580 0 576V540" />
        </svg>
      </div>
      <div className={styles.head}>
        <PageHeader
          title="扫描二维码"
          titleStyle="white36Semibold"
          background="transparent"
          backIconSize={48}
        />
      </div>
      <p className={styles.hint} style={textStyle('white32')}>
        将二维码放入框内
      </p>
      <div className={styles.message} role="status">
        {scan.message && (
          <p style={textStyle('white32')}>
            <LocalImage src={tipIcon} width={40} height={40} />
            {scan.message}
          </p>
        )}
      </div>
      <div className={styles.tools}>
        <button type="button" aria-label="手电筒" aria-pressed={scan.isTorchOn} onClick={scan.toggleTorch}>
          <LocalImage src={scan.isTorchOn ? torchOnIcon : torchOffIcon} width={96} height={96} />
        </button>
        <button type="button" aria-label="从相册选择" onClick={scan.scanPictureFromAlbum}>
          <LocalImage src={albumIcon} width={96} height={96} />
        </button>
      </div>
    </div>
  );
}

export default page(QrScanView, [QrScanController]);
