import { type ReactNode, useRef, useState } from 'react';
import closeIcon from '#assets/images/mine/dialog_close.webp';
import phoneIcon from '#assets/images/other/tel_phone_icon.webp';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener, RouteOptions } from '#kv_component_library/navigation/Route.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { LongText } from '#kv_ui/LongText.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { SheetTitleBar } from '#kv_ui/SheetTitleBar.tsx';
import { createTapGuard } from '#kv_ui/tapGuard.ts';
import { type TextStyle, textStyle } from '#kv_ui/textStyle.ts';
import { isKeyboardOpen } from '#native/keyboard.ts';
import styles from './dialogs.module.css';
import { useSwipeToClose } from './useSwipeToClose.ts';

/*
 * Each dialog belongs to the route that opened it. The returned promise resolves when the dialog has closed:
 * with the user's choice, or with undefined if it was closed without one (close icon, tap outside, back key).
 */

const defaultMessage = '如需了解更多，请致电';

/** Shows a message with the title "提示" and one button. */
export async function showTipDialog(opener: Opener, message?: string): Promise<void> {
  await showActionDialog(opener, { message, confirmText: '我知道了' });
}

interface ActionDialogOptions {
  /** By default "提示". "" shows no title. */
  title?: string;
  message?: string;
  messageStyle?: TextStyle;
  confirmText: string;
  /** If omitted, there is no cancel button. */
  cancelText?: string;
  showClose?: boolean;
  radius?: number;
}

/** 'dismissed' means closed by the close icon, or together with the page below. */
type DialogResult = 'confirmed' | 'cancelled' | 'dismissed';

/** Shows a message with a confirm button and, if `cancelText` is given, a cancel button. */
export function showActionDialog(opener: Opener, options: ActionDialogOptions): Promise<DialogResult> {
  const { title = '提示', message, messageStyle, confirmText, cancelText, showClose, radius } = options;
  return showMessageBox(opener, {
    name: 'ActionDialog',
    title,
    message,
    messageStyle,
    showClose,
    buttons: (close) => (
      <>
        {cancelText && (
          <RoundedTextButton
            label={cancelText}
            fill="surface"
            radius={radius}
            textStyle="ink36Medium"
            onTap={() => close('cancelled')}
          />
        )}
        <RoundedTextButton
          label={confirmText}
          fill="button"
          radius={radius}
          textStyle="white36Regular"
          onTap={() => close('confirmed')}
        />
      </>
    ),
  });
}

/** Asks the user to confirm an action. Returns whether they did. */
export async function showConfirmDialog(
  opener: Opener,
  message: string,
  confirmText = '确定',
): Promise<boolean> {
  const result = await showActionDialog(opener, { message, confirmText, cancelText: '取消', radius: 4 });
  return result === 'confirmed';
}

interface ContactDialogOptions {
  title?: string;
  message?: string;
  messageStyle?: TextStyle;
  buttonText: string;
  radius?: number;
}

/** Shows a message with one button, usually a phone number. Returns whether the user tapped the button. */
export async function showContactDialog(opener: Opener, options: ContactDialogOptions): Promise<boolean> {
  const { title = '联系客服', message, messageStyle, buttonText, radius = 100 } = options;
  const result = await showMessageBox(opener, {
    name: 'ContactDialog',
    className: styles.contact,
    title,
    message,
    messageStyle,
    buttons: (close) => (
      <RoundedTextButton
        label={buttonText}
        fill="button"
        radius={radius}
        textStyle="white36Regular"
        onTap={() => close('confirmed')}
      >
        <LocalImage src={phoneIcon} width={26} height={26} className={styles.phone} />
        {buttonText}
      </RoundedTextButton>
    ),
  });
  return result === 'confirmed';
}

interface MessageBoxOptions {
  name: string;
  className?: string;
  title: string;
  message?: string;
  messageStyle?: TextStyle;
  showClose?: boolean;
  buttons: (close: (result: DialogResult) => void) => ReactNode;
}

async function showMessageBox(opener: Opener, options: MessageBoxOptions): Promise<DialogResult> {
  const view = <MessageBox {...options} />;
  const result = await opener.show<DialogResult>({ name: options.name, view, refusesBack: true });
  return result ?? 'dismissed';
}

function MessageBox(props: MessageBoxOptions) {
  const {
    className = '',
    title,
    message = defaultMessage,
    messageStyle = 'heading29',
    showClose = true,
  } = props;
  const route = useRoute<DialogResult>();
  return (
    <Layer>
      <Box
        className={`${styles.message} ${className}`}
        title={title}
        message={message}
        messageStyle={messageStyle}
      >
        <div className={styles.buttons}>{props.buttons((result) => route.close(result))}</div>
        {showClose && <CloseIcon />}
      </Box>
    </Layer>
  );
}

interface ChoiceDialogProps {
  message: string;
  labels: readonly string[];
  title?: string;
}

/** Shows a message with a row of options. Returns the index of the tapped one. */
export function showChoiceDialog(opener: Opener, props: ChoiceDialogProps): Promise<number | undefined> {
  const view = <ChoiceDialog {...props} />;
  return opener.show<number>({ name: 'ChoiceDialog', view, refusesBack: true });
}

function ChoiceDialog({ message, labels, title = '' }: ChoiceDialogProps) {
  const route = useRoute<number>();
  return (
    <Layer>
      <Box className={styles.choice} title={title} message={message} messageStyle="ink32">
        <div className={styles.labels}>
          {labels.map((label) => (
            <button type="button" key={label} onClick={() => route.close(labels.indexOf(label))}>
              {label}
            </button>
          ))}
        </div>
      </Box>
    </Layer>
  );
}

interface FrameOptions extends Partial<Pick<RouteOptions, 'name' | 'arguments' | 'controllers'>> {
  /** If true, the back key and a tap outside close the dialog; with `'byKey'`, only the back key does. */
  dismissible?: boolean | 'byKey';
  showClose?: boolean;
  /** Name for screen readers. */
  label?: string;
}

interface CenterDialogOptions extends FrameOptions {
  /** In design units. */
  width?: number;
  radius?: number;
}

/**
 * Shows any content in a white box in the middle of the screen. The content closes the dialog with
 * `useRoute().close()`.
 */
export function showCloseableCenterDialog<Result>(
  opener: Opener,
  content: ReactNode,
  { width = 654, radius = 8, showClose = true, label, ...options }: CenterDialogOptions = {},
): Promise<Result | undefined> {
  const style = { width: `calc(${width} * var(--w))`, borderRadius: `calc(${radius} * var(--w))` };
  const box = (
    <div
      data-rises
      role="dialog"
      aria-modal="true"
      aria-label={label}
      className={styles.center}
      style={style}
    >
      {content}
      {showClose && <CloseIcon />}
    </div>
  );
  return showFrame(opener, box, { name: 'showCenterDialog', ...options });
}

interface SheetOptions extends FrameOptions {
  /**
   * Shown at the top next to a close button (the small icon if `showClose` is set). Also the name for screen
   * readers.
   */
  title?: string;
  /**
   * In design units, without the safe area at the bottom. By default, the sheet is as high as its content.
   */
  height?: number;
  /** Radius of the top corners, in design units. */
  radius?: number;
  /** Whether swiping down closes the sheet. */
  swipeToClose?: boolean;
  /** In design units. */
  closeIconSize?: number;
}

/**
 * Shows any content in a sheet at the bottom, with the layout of a page. The content closes it with
 * `useRoute().close()`.
 */
export const showBottomSheetDialog = <Result,>(
  opener: Opener,
  content: ReactNode,
  options: SheetOptions = {},
): Promise<Result | undefined> =>
  showFrame(opener, <Sheet {...options}>{content}</Sheet>, { name: 'BottomSheetDialog', ...options });

function Sheet(props: SheetOptions & { children: ReactNode }) {
  const { title, label = title, height, radius = 24, swipeToClose = false, showClose, closeIconSize } = props;
  const route = useRoute();
  const ref = useSwipeToClose(swipeToClose);
  const corner = `calc(${radius} * var(--w))`;
  const style = {
    height: height && `calc(${height} * var(--h) + var(--bottom))`,
    borderRadius: `${corner} ${corner} 0 0`,
  };
  return (
    <div ref={ref} role="dialog" aria-modal="true" aria-label={label} className={styles.sheet} style={style}>
      {title && !showClose && <SheetTitleBar title={title} onClose={() => route.close()} />}
      {title && showClose && (
        <h2 className={styles.sheetTitle} style={textStyle('ink32Semibold')}>
          {title}
        </h2>
      )}
      {props.children}
      {showClose && <CloseIcon size={closeIconSize} />}
    </div>
  );
}

function showFrame<Result>(
  opener: Opener,
  frame: ReactNode,
  { dismissible = false, ...options }: FrameOptions & { name: string },
): Promise<Result | undefined> {
  const view = <Layer dismissible={dismissible === true}>{frame}</Layer>;
  return opener.show<Result>({ ...options, view, refusesBack: !dismissible });
}

/** The dark backdrop with the dialog on it. */
function Layer({ dismissible = false, children }: { dismissible?: boolean; children: ReactNode }) {
  const route = useRoute();
  const closesKeyboard = useRef(false);
  const [acceptsTap] = useState(createTapGuard);
  const closeByTap = () => {
    const isAccepted = acceptsTap();
    if (isAccepted && !closesKeyboard.current) route.close();
  };
  return (
    <div className={styles.layer}>
      {/* No key handler is needed, because the back key closes the dialog, too. */}
      <div
        className={styles.veil}
        aria-hidden="true"
        // The first tap only closes the phone's keyboard, even if it is a double tap, so that no input is
        // lost. TapOutsideUnfocus closes the keyboard before the click arrives.
        onPointerDown={() => {
          closesKeyboard.current = isKeyboardOpen();
        }}
        onClick={dismissible ? closeByTap : undefined}
      />
      {children}
    </div>
  );
}

interface BoxProps {
  className: string | undefined;
  title: string;
  message: string;
  messageStyle: TextStyle;
  children: ReactNode;
}

function Box({ className, title, message, messageStyle, children }: BoxProps) {
  return (
    <div
      role="alertdialog"
      aria-modal="true"
      aria-label={title || message}
      className={`${styles.box} ${className}`}
    >
      <h2 className={styles.title} style={textStyle('heading33Semibold')}>
        {title}
      </h2>
      <p className={styles.text} style={textStyle(messageStyle)}>
        <LongText>{message}</LongText>
      </p>
      {children}
    </div>
  );
}

function CloseIcon({ size = 32 }) {
  const route = useRoute();
  return (
    <button type="button" className={styles.close} aria-label="关闭" onClick={() => route.close()}>
      <LocalImage src={closeIcon} width={size} height={size} />
    </button>
  );
}
