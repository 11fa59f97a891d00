/*
 * Starts the program the way a person does, through npm in a child process, and follows it from
 * the first printed address to the end of its last process. The output gathered by `arrancar` is
 * the source for what comes after: the test reads the address from it, opens that page, and takes
 * its port for a second start that has to fail. The first process must stay up until then, since
 * the second start needs a port that is already taken.
 */
import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from './journey';

let site = '';
test.beforeAll(() => {
  site = mkdtempSync(join(tmpdir(), 'site-'));
});
test.afterAll(() => rmSync(site, { recursive: true }));

/** Types `npm start` in a terminal of its own, and collects what it says. */
function arrancar(port: string) {
  // `detached` makes npm the leader of a process group of its own, which `pulsarCtrlC` needs: it
  // signals the negative pid, meaning the whole group, as a terminal does.
  const terminal = spawn('npm', ['start', '--', '--puerto', port], {
    detached: true,
    env: { ...process.env, SITIO: site },
  });
  const said = { text: '' };
  for (const stream of [terminal.stdout, terminal.stderr]) stream.on('data', (part) => (said.text += part));
  return { terminal, said };
}

const pulsarCtrlC = ({ pid }: ChildProcess) => process.kill(-(pid ?? 0), 'SIGINT');

test('npm start prints where the pages are, and Ctrl+C ends all of it', async ({ browser }) => {
  test.slow();
  const page = await browser.newPage();
  const { terminal, said } = arrancar('0');
  await expect.poll(() => said.text, { timeout: 60_000 }).toContain('http://localhost:');
  expect(said.text).toContain('docente');
  // Without a match the address is empty and `new URL` throws, so a missing address ends the test
  // here.
  const [address = ''] = said.text.match(/http:\/\/orvic318\.personal\.localhost:\d+/) ?? [];

  const { port } = new URL(address);

  const errors: string[] = [];
  // The browser logs the start page's question whether somebody is still signed in as an error: nobody is.
  const esPregunta = (text: string) => text.includes('401');
  page.on('console', (line) => line.type() === 'error' && !esPregunta(line.text()) && errors.push(line.text()));
  page.on('pageerror', (error) => errors.push(error.message));
  await page.goto(address);
  await expect(page.getByRole('heading', { level: 1 })).toBeVisible();
  expect(errors).toEqual([]);
  await page.close();
  expect(readdirSync(join(site, 'velmar/assets')), 'Velmar draws icons on a host of its own').toContainEqual(
    expect.stringMatching(/^iconos-/),
  );

  const second = arrancar(port);
  await once(second.terminal, 'exit');
  expect(second.terminal.exitCode).not.toBe(0);
  expect(second.said.text).toMatch(new RegExp(`${port}.*--puerto`));

  pulsarCtrlC(terminal);
  // 'exit' would tell of npm alone; 'close' also waits until the output pipes its children share
  // are shut.
  await once(terminal, 'close'); // its last process is gone
  await expect(fetch(`http://localhost:${port}/`)).rejects.toThrow();
});
