// @vitest-environment node
import { expect, test } from 'vitest';
import { builtFile, type Files, versioned } from './files.mts';
import { withVersions } from './offline.mts';

/** Builds a page with one script, on top of the build before. */
function release(script: string, before: Files = new Map(), isServed = false): Files {
  const files: Files = new Map([['/js/login.js', builtFile(script)]]);
  // The script has to be in the map before this line, because its address here is worked out from
  // the map.
  files.set('/index.html', builtFile(`<script src="${versioned('/js/login.js', files)}"></script>`));
  return withVersions(files, before, isServed);
}

test('each address that a page asks for has one content alone, and is there until the build after the next', () => {
  const first = release('one');
  const second = release('two', first);
  const third = release('three', second);
  const textsOf = (files: Files) => [...files.values()].map(({ contents }) => String(contents));
  // Takes the script's address as the first build's page asks for it, so the checks below can
  // follow it through later builds.
  const [asked = ''] = [...first.keys()].filter((address) => address.startsWith('/v/'));
  expect([first, second].map((files) => String(files.get(asked)?.contents))).toEqual(['one', 'one']);
  // Pages start with `<` and drop out. "three" counts twice, under its plain address and under
  // `/v/`; "two" is kept from the build before, and "one" is gone.
  expect(
    textsOf(third)
      .filter((text) => !text.startsWith('<'))
      .sort(),
  ).toEqual(['three', 'three', 'two']);
});

test('where people use the site while it is built, all that their pages may still ask for stays', () => {
  const agenda: Files = new Map([['/velmar/assets/app-0eefdb58cb.js', builtFile('agenda')]]);
  // Chains four builds, each on top of the last. None of them makes the agenda file again, so it
  // can only be carried over.
  const served = ['two', 'three', 'four'].reduce(
    (before, script) => release(script, before, true),
    release('one', agenda, true),
  );
  const parts = [...served].filter(([address]) => /^\/(v|velmar)\//.test(address));
  expect(parts.map(([, { contents }]) => String(contents)).sort()).toEqual(['agenda', 'four', 'one', 'three', 'two']);
});
