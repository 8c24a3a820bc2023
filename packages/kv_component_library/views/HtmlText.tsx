import { useEffect, useRef } from 'react';
import fonts from '#assets/fonts/rest.css?url';
import { dial } from '#native/dial.ts';
import styles from './HtmlText.module.css';

interface Props {
  /** A piece of HTML from outside. */
  html: string;
  /** For screen readers. */
  title: string;
  /** Its paragraphs stand close to each other. */
  isNotice?: boolean;
  /**
   * The user has tapped a link to a web page; in Safari, that opens beside the app without asking. Telephone numbers
   * open the dialler, links within the text scroll; others do nothing.
   */
  onLink?(url: string): void;
  /** The text stands there; pictures may follow. */
  onLoad?(): void;
}

/** Phones open other apps for frames that name one, without a tap; and no script may begin in a new window. */
const framesPolicy =
  '<meta http-equiv="Content-Security-Policy" content="frame-src https:; script-src \'none\'">';

const head = `<!DOCTYPE html>
${framesPolicy}
<meta name="viewport" content="width=device-width,initial-scale=1">
<style>
  html { overflow: auto hidden; color-scheme: only light }
  body { display: flow-root; margin: 0; word-break: break-word }
  body { font-family: Noto_Sans_SC_rest, 'PingFang SC', sans-serif }
  img, video, table { max-width: 100%; height: auto }
  .ql-align-center { text-align: center }
</style>`;

const noticeStyle = '<style>p { margin-block: .1rem }</style>';

/**
 * Texts that people write elsewhere, as tall as their content. The frame may run no script, so the app can
 * look into it: for its height, and to decide about its links.
 */
export function HtmlText({ html, title, isNotice = false, onLink, onLoad }: Props) {
  const size = useRef<ResizeObserver>(null);
  useEffect(() => () => size.current?.disconnect(), []);

  function fillFrame(frame: HTMLIFrameElement) {
    size.current?.disconnect();
    const content = frame.contentDocument;
    if (!content) return;
    // Only now: otherwise the frame would wait for the text's pictures, perhaps for ever.
    const text = content.createElement('template');
    text.innerHTML = html;
    prepareLinks(text.content);
    content.body.replaceChildren(text.content);
    content.head.append(Object.assign(content.createElement('link'), { rel: 'stylesheet', href: fonts }));
    const fit = () => {
      frame.style.height = `${content.body.scrollHeight}px`;
      // Below a wide table, a mouse has a scroll bar, which takes room of its own.
      const bar = frame.clientHeight - content.documentElement.clientHeight;
      if (bar) frame.style.height = `${frame.clientHeight + bar}px`;
    };
    // In a moment of its own: WebKit takes a change made at once for an endless loop, and reports an error.
    size.current = new ResizeObserver(() => requestAnimationFrame(fit));
    size.current.observe(content.body);
    content.addEventListener('click', (event) => {
      const address = (event.target as Element).closest?.('a, area')?.getAttribute('href');
      if (!address) return;
      event.preventDefault();
      // Without a step in the browser's history.
      if (address.startsWith('about:')) content.location.replace(address);
      else if (/^tel:/i.test(address)) dial(address);
      else onLink?.(address);
    });
  }

  return (
    <iframe
      key={html}
      title={title}
      className={styles.frame}
      sandbox="allow-same-origin allow-popups allow-popups-to-escape-sandbox"
      srcDoc={isNotice ? head + noticeStyle : head}
      onLoad={(event) => {
        fillFrame(event.currentTarget);
        onLoad?.();
      }}
    />
  );
}

/**
 * WebKit runs no listener in a frame without scripts, not even the app's own: there, links have to find their way by
 * themselves, out of the frame. Nothing else leads anywhere.
 */
function prepareLinks(text: DocumentFragment): void {
  for (const base of text.querySelectorAll('base')) base.remove();
  for (const frame of text.querySelectorAll('iframe')) frame.setAttribute('sandbox', '');
  // A drawing can give them another address later.
  for (const link of text.querySelectorAll('svg a')) link.replaceWith(...link.childNodes);
  for (const link of text.querySelectorAll('a, area')) {
    const address = link.getAttribute('href') ?? '';
    link.removeAttribute('target');
    if (address.startsWith('#')) {
      link.setAttribute('href', `about:srcdoc${address}`);
    } else if (/^(https?:\/\/|tel:)/i.test(address)) {
      link.setAttribute('target', '_blank');
      link.setAttribute('rel', 'noopener');
    } else {
      link.removeAttribute('href');
    }
  }
}
