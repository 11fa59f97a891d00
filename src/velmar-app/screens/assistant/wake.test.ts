/*
 * Checks both ways of recognising the call in transcribed speech, and the pace at which the wake
 * hook restarts a browser's recognizer. A stub class stands in for the browser's and records each
 * start, so the test can fire its events by hand.
 */
import { h, render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, test, vi } from 'vitest';
import { commandAfterCall, useWakePhrase, withoutCall } from './wake';

// A bare "velmar" is no call here, and "quellinda" fails because the name must end at a word
// boundary.
test.each([
  ['Oye Velmar, reprograma mis tareas', 'reprograma mis tareas'],
  ['bueno hola  velmar: agenda leer', 'agenda leer'],
  ['QUELLIN', ''],
  ['quellinda tarde', undefined],
  ['velmar es una app', undefined],
])('who says %j has asked for %j', (said, command) => expect(commandAfterCall(said)).toBe(command));

test.each([
  ['Oye Velmar, deshaz eso', 'deshaz eso'],
  ['velmar resumen', 'resumen'],
  ['Crea la tarea velmar', 'Crea la tarea velmar'],
  ['hola velmar', ''],
])('of %j the command is %j', (said, command) => expect(withoutCall(said)).toBe(command));

const onRefused = vi.fn();

function Waiting() {
  useWakePhrase(true, { onCalled: () => undefined, onRefused });
  return null;
}

test('a browser that ends at once is asked again after a second, one that refuses the microphone never', async () => {
  vi.useFakeTimers();
  const started: { onerror(failure: object): void; onend(): void }[] = [];
  vi.stubGlobal(
    'SpeechRecognition',
    class {
      onerror = () => undefined;
      onend = () => undefined;
      abort() {}
      start() {
        started.push(this);
      }
    },
  );
  await act(() => render(h(Waiting, {}), document.body));
  // The pause is 1000 ms: at 900 nothing has started, at 1100 the second recognizer has.
  started[0]?.onend();
  vi.advanceTimersByTime(900);
  expect(started).toHaveLength(1);
  vi.advanceTimersByTime(200);
  expect(started).toHaveLength(2);
  const refused = started[1];
  // The end that follows a refusal must not schedule a third start, even a minute later.
  refused?.onerror({ error: 'not-allowed' });
  refused?.onend?.();
  vi.advanceTimersByTime(60_000);
  expect(started).toHaveLength(2);
  expect(onRefused).toHaveBeenCalledOnce();
});
