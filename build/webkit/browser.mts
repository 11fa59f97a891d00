import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';

/** The browser's own buttons would keep its window wider than a phone. */
const NARROW = '* { min-width: 0; margin: 0; border: 0; padding: 0; font-size: 1px; -gtk-icon-transform: scale(0.1); }';

/** So high are the browser's own buttons at most. */
const HIGHEST_BARS = 100;

const LESS_MOTION = '[Settings]\ngtk-enable-animations=false\n';

interface Cookie {
  name: string;
  value: string;
  domain: string;
  path: string;
  httpOnly: boolean;
  secure: boolean;
}

interface Size {
  width: number;
  height: number;
}

/** A WebKitGTK on a display of its own, driven over the WebDriver protocol. */
export class Browser {
  #driver = '';
  #session = '';
  #programs: ChildProcess[] = [];

  /** Its settings go into the folder. */
  static async open(folder: string): Promise<Browser> {
    const browser = new Browser();
    const screen = browser.#start('Xvfb', ['-displayfd', '1', '-screen', '0', '1600x3000x24']);
    const display = Number(String(await once(screen.stdout as NonNullable<typeof screen.stdout>, 'data')));
    mkdirSync(join(folder, 'gtk-3.0'), { recursive: true });
    writeFileSync(join(folder, 'gtk-3.0/gtk.css'), NARROW);
    writeFileSync(join(folder, 'gtk-3.0/settings.ini'), LESS_MOTION);
    const port = 4400 + display;
    browser.#start('WebKitWebDriver', ['-p', String(port)], { DISPLAY: `:${display}`, XDG_CONFIG_HOME: folder });
    browser.#driver = `http://127.0.0.1:${port}`;
    while (!(await fetch(`${browser.#driver}/status`).catch(() => undefined))) await wait(100);
    return browser;
  }

  #start(program: string, args: string[], env: NodeJS.ProcessEnv = {}): ChildProcess {
    const started = spawn(program, args, { env: { ...process.env, ...env }, stdio: ['ignore', 'pipe', 'ignore'] });
    started.on('error', () => {
      console.error(`${program} is missing. On Debian: apt install xvfb webkit2gtk-driver`);
      process.exit(1);
    });
    this.#programs.push(started);
    return started;
  }

  async #ask<T>(method: string, command: string, content?: object): Promise<T> {
    const answer = await fetch(`${this.#driver}/session${this.#session}${command}`, {
      method,
      body: content && JSON.stringify(content),
    });
    const { value } = (await answer.json()) as { value: T & { error?: string; message?: string } };
    if (!answer.ok) throw new Error(`${value.error}: ${value.message}`);
    return value;
  }

  /** Opens a window that remembers nothing, in place of the one before. */
  async renew(): Promise<void> {
    await this.#end();
    const capabilities = { alwaysMatch: { unhandledPromptBehavior: 'accept' } };
    const { sessionId } = await this.#ask<{ sessionId: string }>('POST', '', { capabilities });
    this.#session = `/${sessionId}`;
  }

  async #end(): Promise<void> {
    if (this.#session) await this.#ask('DELETE', '');
    this.#session = '';
  }

  goto = (url: string) => this.#ask('POST', '/url', { url });
  url = () => this.#ask<string>('GET', '/url');

  /** Gives what the script returns inside the page, also what it promises. */
  run = <T,>(script: string, ...args: unknown[]) => this.#ask<T>('POST', '/execute/sync', { script, args });

  async setCookies(cookies: Cookie[]): Promise<void> {
    for (const cookie of cookies) await this.#ask('POST', '/cookie', { cookie });
  }

  /** Makes the page this large. */
  async resize({ width, height }: Size): Promise<void> {
    await this.#ask('POST', '/window/rect', { width, height });
    let bars: number;
    do bars = await this.run<number>('return outerHeight - innerHeight');
    while (Math.abs(bars) > HIGHEST_BARS); // the page has yet to hear of its new size
    await this.#ask('POST', '/window/rect', { width, height: height + bars });
  }

  async takePicture(file: string): Promise<void> {
    writeFileSync(file, Buffer.from(await this.#ask<string>('GET', '/screenshot'), 'base64'));
  }

  async close(): Promise<void> {
    await this.#end();
    for (const program of this.#programs.reverse()) program.kill();
  }
}
