// @vitest-environment node
import { expect, test } from 'vitest';
import { builtFile, type Files, versioned } from './files.mts';
import { withVersions } from './offline.mts';

/** Builds a page with one script, on top of the build before. */
function release(script: string, before: Files = new Map()): Files {
  const files: Files = new Map([['/js/login.js', builtFile(script)]]);
  files.set('/index.html', builtFile(`<script src="${versioned('/js/login.js', files)}"></script>`));
  return withVersions(files, before);
}

test('each address that a page asks for has one content alone, and is there until the build after the next', () => {
  const first = release('one');
  const second = release('two', first);
  const third = release('three', second);
  const textsOf = (files: Files) => [...files.values()].map(({ contents }) => String(contents));
  const [asked = ''] = [...first.keys()].filter((address) => address.startsWith('/v/'));
  expect([first, second].map((files) => String(files.get(asked)?.contents))).toEqual(['one', 'one']);
  expect(
    textsOf(third)
      .filter((text) => !text.startsWith('<'))
      .sort(),
  ).toEqual(['three', 'three', 'two']);
});
