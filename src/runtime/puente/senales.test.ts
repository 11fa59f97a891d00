import { expect, test, vi } from 'vitest';
import { simularTelefono } from '../plataforma/simuladores/telefono';
import { type EstiloHaptico, haptic } from './haptica';
import { playBeep } from './tonos';

test.each<[EstiloHaptico | undefined, string, object, number[]]>([
  [undefined, 'impact', { style: 'LIGHT' }, [35]],
  ['error', 'notification', { type: 'WARNING' }, [35]],
  ['heavy', 'impact', { style: 'HEAVY' }, [70]],
  ['success', 'notification', { type: 'SUCCESS' }, [40, 60, 40]],
])('%s is felt in the phone app and in a browser', (estilo, operacion, datos, vibracion) => {
  const vibrate = vi.fn();
  vi.stubGlobal('navigator', { vibrate });
  simularTelefono({ sin: ['Haptics'] });
  haptic(estilo);
  expect(vibrate).toHaveBeenCalledExactlyOnceWith(vibracion);

  const { llamadas } = simularTelefono();
  haptic(estilo);
  expect(llamadas).toEqual([{ operacion: `Haptics.${operacion}`, datos }]);
  expect(vibrate).toHaveBeenCalledOnce();
});

test('a tone that the browser holds back does not sound later', async () => {
  const sonados = vi.fn();
  let permitir = () => {};
  vi.stubGlobal(
    'AudioContext',
    class {
      currentTime = 0;
      resume = () => new Promise<void>((listo) => (permitir = listo));
    },
  );
  vi.stubGlobal('OscillatorNode', sonados);
  const ahora = vi.spyOn(performance, 'now').mockReturnValue(0);
  const tono = playBeep();
  ahora.mockReturnValue(5000);
  permitir();
  await tono;
  expect(sonados).not.toHaveBeenCalled();
});

test('an iPhone that was touched before sounds by itself', async () => {
  const sonados = vi.fn();
  let [enToque, abierta] = [false, false];
  vi.stubGlobal('navigator', { audioSession: {} });
  vi.stubGlobal(
    'AudioContext',
    class {
      currentTime = 0;
      resume() {
        abierta ||= enToque;
        return abierta ? Promise.resolve() : new Promise(() => {});
      }
    },
  );
  vi.stubGlobal('OscillatorNode', sonados);
  vi.resetModules();
  const { playBeep } = await import('./tonos');
  enToque = true;
  document.body.click();
  enToque = false;
  await playBeep();
  expect(sonados).toHaveBeenCalledOnce();
});
