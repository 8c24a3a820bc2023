import type { ComponentType } from 'react';
import type { Page } from '#kv_component_library/navigation/Navigator.ts';
import { page } from '#kv_component_library/navigation/page.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import styles from './SamplesPage.module.css';

/** What a file of `groups/` exports: views of one kind, to choose from and to try. */
export interface SampleGroup {
  title: string;
  /** Each opens at a tap; its answer shows as a toast. */
  samples?: Record<string, () => unknown>;
  /** Views that stand in the page. */
  default?: ComponentType;
}

export function groupPage({ title, samples = {}, default: Views }: SampleGroup): { default: Page } {
  return {
    default: page(() => (
      <>
        <PageHeader title={title} showShadow />
        <div className={styles.page}>
          <div className={styles.group}>
            {Object.entries(samples).map(([label, open]) => (
              <RoundedTextButton
                key={label}
                label={label}
                fill="surface"
                textStyle="ink28"
                onTap={async () => {
                  const answer = await open();
                  if (answer !== undefined) showToast(asText(answer));
                }}
              />
            ))}
          </div>
          {Views && <Views />}
        </div>
      </>
    )),
  };
}

const asText = (answer: unknown) => (typeof answer === 'object' ? JSON.stringify(answer) : String(answer));
