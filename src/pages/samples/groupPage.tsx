/*
 * Turns a `SampleGroup` into a page with a header, a button per sample and an optional component
 * below them. A tap passes the current route to the sample, waits for its result and shows that as
 * a toast.
 */
import type { ComponentType } from 'react';
import type { Page } from '#kv_component_library/navigation/Pages.ts';
import { page, useRoute } from '#kv_component_library/navigation/page.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import styles from './SamplesPage.module.css';

/** Functions that run when their button is tapped. The result is shown in a toast. */
export type Samples = Record<string, (page: Route) => unknown>;

/** The exports of a file in `groups/`: samples of related components. */
export interface SampleGroup {
  title: string;
  samples?: Samples;
  /** Components that are shown on the page itself. */
  default?: ComponentType;
}

/**
 * The result has the shape of a module with a default export. `default` is renamed to `Views`
 * because JSX treats only capitalized names as components.
 */
export function groupPage({ title, samples = {}, default: Views }: SampleGroup): { default: Page } {
  return {
    default: page(() => (
      <>
        <PageHeader title={title} showShadow />
        <PageBody ground="white" className={styles.page}>
          <SampleButtons samples={samples} />
          {Views && <Views />}
        </PageBody>
      </>
    )),
  };
}

function SampleButtons({ samples }: { samples: Samples }) {
  const route = useRoute();
  return (
    <div className={styles.group}>
      {Object.entries(samples).map(([label, open]) => (
        <RoundedTextButton
          key={label}
          label={label}
          fill="surface"
          textStyle="ink28"
          onTap={async () => {
            // Awaiting works for plain values and promises alike. A result of `undefined` shows no
            // toast, whereas `null` is shown as `null`.
            const response = await open(route);
            if (response !== undefined) showToast(asText(response));
          }}
        />
      ))}
    </div>
  );
}

/**
 * Strings bypass JSON, which would put quotes around them.
 */
const asText = (response: unknown) =>
  typeof response === 'object' ? JSON.stringify(response) : String(response);
