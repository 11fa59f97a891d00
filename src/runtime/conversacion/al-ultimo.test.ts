import { expect, test, vi } from 'vitest';
import { irAlUltimo, seguirAlUltimo } from './al-ultimo';

test('the newest message stays in sight as letters come, also before the browser tells of the scroll, but not for who reads older ones', () => {
  let crecer = () => {};
  const Vigia = class {
    observe = () => {};
    constructor(alCrecer: () => void) {
      crecer = alCrecer;
    }
  };
  vi.stubGlobal('ResizeObserver', Vigia);
  const area = document.createElement('div');
  const medir = (scrollHeight: number) =>
    Object.defineProperties(area, {
      scrollHeight: { value: scrollHeight, configurable: true },
      clientHeight: { value: 200, configurable: true },
    });
  const avisar = () => area.dispatchEvent(Object.defineProperty(new Event('scroll'), 'isTrusted', { value: true }));

  medir(300);
  seguirAlUltimo(area);
  irAlUltimo(area);
  medir(2000);
  avisar();
  crecer();
  expect(area.scrollTop).toBe(2000);

  area.scrollTop = 500;
  avisar();
  medir(2100);
  crecer();
  expect(area.scrollTop).toBe(500);
});
