// Builds the site, starts the local server and keeps both up to date with the sources. Switches go to the server.
import { spawn } from 'node:child_process';
import { watch } from 'chokidar';
import { outputFolder } from './output-folder.mjs';
import { openSite } from './site.mts';

const switches = process.argv.slice(2);
const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

/** Calls back with the files that changed under the folders, once they have rested for a moment. */
function onChange(folders: string[], react: (files: string[]) => void) {
  const changed = new Set<string>();
  let pending: NodeJS.Timeout | undefined;
  watch(folders, { ignoreInitial: true }).on('all', (_, file) => {
    changed.add(file.replaceAll('\\', '/'));
    clearTimeout(pending);
    pending = setTimeout(() => {
      react([...changed]);
      changed.clear();
    }, 30);
  });
}

async function keepSiteBuilt() {
  const update = openSite({ out: outputFolder, minify: false });
  const waiting = new Set<string>();
  let running = Promise.resolve();

  const run = async (files?: string[]) => {
    const start = performance.now();
    for (const file of files ?? []) waiting.add(file);
    try {
      await update(files && [...waiting]);
      waiting.clear();
      console.log(`Site built in ${Math.round(performance.now() - start)} ms`);
    } catch (error) {
      console.error(`\n${messageOf(error)}\n\nThe site stays as it was until this is mended.`);
    }
  };
  await run();
  onChange(['src', 'public'], (files) => {
    running = running.then(() => run(files));
  });
}

/** Runs the server. Ends with it, unless a change to its sources made it stop: then the next change starts it again. */
function keepServerRunning() {
  const start = () =>
    spawn(process.execPath, ['--import', 'tsx', 'local-server/principal.ts', ...switches], { stdio: 'inherit' });
  const end = (code: number | null) => process.exit(code ?? 0);
  let server = start().once('exit', end);
  onChange(['local-server'], () => {
    const restart = () => {
      server = start();
    };
    server.off('exit', end);
    if (server.exitCode === null && server.signalCode === null) server.once('exit', restart).kill();
    else restart();
  });
}

await keepSiteBuilt();
keepServerRunning();
