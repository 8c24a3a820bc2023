import { loginAgreements } from '#common/agreements/loginAgreements.ts';
import { WebLink } from '#common/views/WebLink.tsx';
import { showCloseableCenterDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { leaveApp } from '#native/leaveApp.ts';
import styles from './showPrivacyGuide.module.css';

const title = '个人信息保护指引';

/** Returns true if the user has agreed. If they disagree, the app closes and asks again at the next start. */
export const showPrivacyGuide = (opener: Opener) =>
  showCloseableCenterDialog<boolean>(opener, <PrivacyGuideDialog />, {
    label: title,
    width: 606,
    radius: 14,
    showClose: false,
  });

async function leave(): Promise<void> {
  if (!(await leaveApp())) showToast('iPhone不允许应用自行退出，请您返回主屏幕');
}

/** A number stands for the agreement with this index. */
const spans: readonly (string | 0 | 1)[] = [
  '       我们非常重视您的隐私和个人信息保护，您在使用我们Vesmo的产品和服务前，请您务必仔细地阅读和理解',
  0,
  '与',
  1,
  '条款。我们希望通过',
  0,
  '与',
  1,
  '向您说明在您使用我们的产品和服务时，我们会如何收集、使用、共享、存储和保护您的个人信息以及您可以如何管理您的个人信息，以便您更好地做出适当的选择。\n       您同意',
  0,
  '与',
  1,
  '，仅代表您已经了解本应用提供的功能，以及核心业务功能运行所必要的个人信息。需要单独同意方可进行处理的个人信息，我们会在您使用服务的过程中单独征求您的同意，并且如果您拒绝我们收集该部分个人信息，并不会影响您使用基本业务功能。\n       点击同意即代表您已经阅读并同意上述协议相关内容。',
];

function PrivacyGuideDialog() {
  const route = useRoute<boolean>();
  return (
    <div className={styles.box}>
      <h2 style={textStyle('heading33Semibold')}>{title}</h2>
      <div className={styles.text} style={textStyle('ink28')}>
        {spans.map((span, i) => {
          // The list never changes, so the index can be the key.
          const key = i;
          const agreement = typeof span === 'number' && loginAgreements[span];
          return agreement ? <WebLink key={key} {...agreement} /> : <span key={key}>{span}</span>;
        })}
      </div>
      <div className={styles.buttons}>
        <RoundedTextButton
          label="不同意"
          fill="surface"
          height={96}
          radius={0}
          textStyle="primary36"
          onTap={leave}
        />
        <RoundedTextButton label="同意" radius={0} onTap={() => route.close(true)} />
      </div>
    </div>
  );
}
