import type { Plugin } from 'vite';

/** What the first pages need. */
const names = ['index', 'homeRequests', 'shared', 'MainPage'];

/**
 * Lets browsers compile these scripts whole while they load them, beside the page's own work. Without this line they
 * compile each function at its first call, when somebody waits for it. Older ones read a comment.
 */
const hint = '//# allFunctionsCalledOnLoad\n';

export function precompile(): Plugin {
  return {
    name: 'compile-ahead',
    apply: 'build',
    generateBundle: {
      // It counts only in the first line, and the bundler itself puts something there.
      order: 'post',
      handler: (_options, bundle) => {
        const chunks = Object.values(bundle).filter((file) => file.type === 'chunk');
        for (const name of names) {
          const chunk = chunks.find((chunk) => chunk.name === name);
          if (!chunk) throw new Error(`There is no script "${name}" any more to be compiled ahead.`);
          chunk.code = hint + chunk.code;
        }
      },
    },
  };
}
