import type { Plugin } from 'vite';

/** Chunks that the first pages need. */
const names = ['index', 'homeRequests', 'shared', 'MainPage'];

/**
 * Makes Chromium compile all functions of a script while loading it. Otherwise each function is compiled when
 * it is first called, while the user waits. Older versions ignore this comment.
 */
const hint = '//# allFunctionsCalledOnLoad\n';

export function precompile(): Plugin {
  return {
    name: 'compile-ahead',
    apply: 'build',
    generateBundle: {
      // The comment must be in the first line, and the bundler adds one there at the end.
      order: 'post',
      handler: (_options, bundle) => {
        const chunks = Object.values(bundle).filter((file) => file.type === 'chunk');
        for (const name of names) {
          const chunk = chunks.find((chunk) => chunk.name === name);
          if (!chunk)
            throw new Error(
              `The build contains no chunk "${name}". Update the names in tools/precompile.ts.`,
            );
          chunk.code = hint + chunk.code;
        }
      },
    },
  };
}
