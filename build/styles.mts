import { readFileSync } from 'node:fs';
import { extname, resolve } from 'node:path';
import { compile, optimize } from '@tailwindcss/node';
import { Scanner } from '@tailwindcss/oxide';

const SOURCE = resolve('src/estilos/tesmor.css');

/** The common style sheet: tokens, components, and the utility classes whose names occur in the sources. */
export async function openStyles() {
  const parts = new Set([SOURCE]);
  const compiler = await compile(readFileSync(SOURCE, 'utf8'), {
    base: resolve('src/estilos'),
    from: SOURCE,
    onDependency: (file) => parts.add(file),
  });
  const root = compiler.root && compiler.root !== 'none' ? [{ ...compiler.root, negated: false }] : [];
  const scanner = new Scanner({ sources: [...root, ...compiler.sources] });
  const names = new Set(scanner.scan());
  let before = '';
  let sheet = '';

  return {
    isPart: (file: string) => parts.has(resolve(file)),
    /** Takes up the class names of changed files. */
    scan(files: string[]) {
      const changed = files.map((file) => ({ file: resolve(file), extension: extname(file).slice(1) }));
      for (const name of scanner.scanFiles(changed)) names.add(name);
    },
    build() {
      const css = compiler.build([...names]);
      if (css !== before) sheet = optimize(css, { file: SOURCE, minify: true }).code;
      before = css;
      return sheet;
    },
  };
}

export type Styles = Awaited<ReturnType<typeof openStyles>>;
