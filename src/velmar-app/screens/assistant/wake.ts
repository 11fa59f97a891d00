// Waits until somebody calls the assistant by name.
import { useEffect, useRef } from 'preact/hooks';
import type { ReconocedorDeVoz } from '../../../runtime/plataforma/navegador';
import { dropRecognizer, newRecognizer } from '../comun/recognizer';
import { finalTextsOf, isRefusal } from './listen';

const CALL = String.raw`(?:(?:oye|hola)\s+velmar|quellin)\b[\s,.:]*`;
const ANYWHERE = new RegExp(String.raw`\b${CALL}`, 'i');
const AT_THE_START = new RegExp(String.raw`^\s*(?:${CALL}|velmar\b[\s,.:]*)`, 'i');

/** Gives the words after the call; undefined where the assistant wasn't called. */
export function commandAfterCall(said: string): string | undefined {
  const call = said.match(ANYWHERE);
  return call ? said.slice((call.index ?? 0) + call[0].length).trim() : undefined;
}

export const withoutCall = (command: string): string => command.replace(AT_THE_START, '').trim();

/** The pause before listening again: some browsers end at once, and would be asked hundreds of times a second. */
const PAUSE_MS = 1000;

interface WakeHandlers {
  /** Is told the command, which is empty where nothing but the call was said. */
  onCalled(command: string): void;
  onRefused(): void;
}

export function useWakePhrase(isWaiting: boolean, handlers: WakeHandlers): void {
  const latest = useRef(handlers);
  latest.current = handlers;
  useEffect(() => {
    if (!isWaiting) return;
    let recognizer: ReconocedorDeVoz | null = null;
    let pause: ReturnType<typeof setTimeout> | undefined;
    const end = () => {
      clearTimeout(pause);
      dropRecognizer(recognizer);
    };
    const listenAgain = () => {
      pause = setTimeout(listen, PAUSE_MS);
    };
    const listen = () => {
      recognizer = newRecognizer({
        continuous: true,
        interimResults: false,
        onresult: (event) => {
          const command = finalTextsOf(event)
            .map(commandAfterCall)
            .find((one) => one !== undefined);
          if (command === undefined) return;
          dropRecognizer(recognizer);
          listenAgain(); // unless the assistant has got something to do
          latest.current.onCalled(command);
        },
        onerror: (failure) => {
          if (!isRefusal(failure)) return;
          end();
          latest.current.onRefused();
        },
        onend: listenAgain,
      });
      try {
        recognizer?.start();
      } catch {
        listenAgain();
      }
    };
    listen();
    return end;
  }, [isWaiting]);
}
