// Runs inside each page before its own scripts, and tells what is wrong with it.
import { detener, dibujado, medir, ocupados } from '../../tests/journeys/comun/mirada';

/** What other sites give may be out of reach. */
const FOREIGN = '[src^="https:"]';

const faults: string[] = [];

addEventListener(
  'error',
  ({ target, message, error }) => {
    if (error) faults.push(`${message} ${error.stack}`);
    else if (target instanceof Element && !target.matches(FOREIGN)) faults.push(`${target.outerHTML} did not load`);
  },
  { capture: true },
);
addEventListener('unhandledrejection', ({ reason }) => faults.push(`${reason} ${reason?.stack ?? ''}`));
document.addEventListener('securitypolicyviolation', ({ violatedDirective, blockedURI }) =>
  faults.push(`${violatedDirective} forbids ${blockedURI}`),
);

const PATIENCE = 10_000;

/** Waits until the page asks for nothing more and shows no work, or for as long as people would. */
async function rest(): Promise<void> {
  const end = performance.now() + PATIENCE;
  let before = -1;
  for (;;) {
    const asked = performance.getEntriesByType('resource').length;
    if ((asked === before && !ocupados().length) || performance.now() > end) return;
    before = asked;
    await new Promise((go) => setTimeout(go, 500));
  }
}

export async function look(): Promise<{ faults: string[]; height: number }> {
  await rest();
  detener(true);
  const atWork = ocupados().map((part) => `${part} is still at work`);
  return {
    faults: [...new Set([...faults, ...atWork, ...(await medir({ abreviando: innerWidth > 640 }))])],
    height: document.documentElement.scrollHeight,
  };
}

export { dibujado };
