import { vi } from 'vitest';

/** Gives the browser a phone's gesture that goes back. Lists those who listen for it: the last one hears it. */
export function ponerGestoAtras() {
  const gestos: { onclose?: () => void; destroy: () => void }[] = [];
  const gesto = class {
    destroy = vi.fn();
    constructor() {
      gestos.push(this);
    }
  };
  vi.stubGlobal('CloseWatcher', gesto);
  vi.stubGlobal('matchMedia', () => ({ matches: true }));
  return gestos;
}
