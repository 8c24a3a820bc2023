import type { Plugin } from 'vite';

/** What the first pages need. */
const names = ['index', 'questions', 'shared', 'MainPage'];

/**
 * Lets browsers compile these scripts whole while they load them, beside the page's own work. Without this line they
 * compile each function at its first call, when somebody waits for it. Older ones read a comment.
 */
const hint = '//# allFunctionsCalledOnLoad\n';

export function compileAhead(): Plugin {
  return {
    name: 'compile-ahead',
    apply: 'build',
    generateBundle: {
      // It counts only in the first line, and the bundler itself puts something there.
      order: 'post',
      handler: (_options, bundle) => {
        for (const file of Object.values(bundle))
          if (file.type === 'chunk' && names.includes(file.name)) file.code = hint + file.code;
      },
    },
  };
}
