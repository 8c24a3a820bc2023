/*
 * Searches the project's own source files for `!` before an expression whose type is a promise.
 * The test opens tsconfig.json through TypeScript's API, collects the negated expressions of each
 * file and asks the type checker about them.
 */
import { type Node, SyntaxKind } from 'typescript/ast';
import { isPrefixUnaryExpression } from 'typescript/ast/is';
import { API, type Project } from 'typescript/sync';
import { expect, it } from 'vitest';

// TypeScript reports a missing `await` in `if (isOpen())`, but not in `if (!isOpen())`.
it('finds no negated promises (missing await), except the one in this test', () => {
  // This is the one expected match. It proves that the search works, since an empty result could
  // also mean that it found nothing to check.
  expect(!Promise.resolve(false)).toBe(false);

  const api = new API();
  const [project] = api.createSnapshot({ openProjects: ['tsconfig.json'] }).getProjects();
  const found = project && negatedPromises(project);
  // Closed before the assertion, so that a failing one can't skip it.
  api.close();
  expect(found).toEqual([expect.stringMatching(/promises\.test\.ts: !Promise\.resolve\(false\)$/)]);
}, 60_000);

function negatedPromises({ program, checker }: Project): string[] {
  const files = program.getSourceFileNames().filter((name) => !name.includes('/node_modules/'));
  return files.flatMap((name) => {
    const negated: Node[] = [];
    const visit = (node: Node) => {
      if (isPrefixUnaryExpression(node) && node.operator === SyntaxKind.ExclamationToken)
        negated.push(node.operand);
      // Continues below a match, too, because negations can be nested, as in `!!a`.
      node.forEachChild(visit);
    };
    program.getSourceFile(name)?.forEachChild(visit);
    const types = checker.getTypeAtLocation(negated);
    // Types come back in the order of the nodes. A union such as `Promise | undefined` has no
    // symbol of this name, so checking whether an optional promise exists isn't reported.
    const promises = negated.filter((_, place) => types[place]?.getSymbol()?.name === 'Promise');
    return promises.map((node) => `${name}: !${node.getText()}`);
  });
}
