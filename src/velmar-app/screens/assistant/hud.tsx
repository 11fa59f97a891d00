// Shows the assistant at the page's corner, in every view.
import { useLayoutEffect, useRef } from 'preact/hooks';
import { alPrimerClic } from '../../../runtime/segundo-clic';
import type { Root } from '../../root/contract';
import { Corner } from '../comun/corner';
import { Icon } from '../comun/icon';
import { IconButton } from '../comun/icon-button';
import { type Mode, useAssistant } from './use-assistant';

const KEY = 'Alt + Espacio';

/** Name, dot and round button for what the assistant is doing. */
const MODES: Record<Mode, { name: string; dot: string; button: string }> = {
  IDLE: { name: 'En espera', dot: 'text-pause', button: 'bg-deep text-on-deep' },
  LISTENING: { name: 'Escuchando', dot: 'text-bad', button: 'scale-110 bg-bad text-on-bad' },
  THINKING: { name: 'Pensando', dot: 'text-warn', button: 'bg-deep text-on-deep' },
  SPEAKING: { name: 'Hablando', dot: 'text-action', button: 'scale-110 bg-action text-on-action' },
};

const isTalkKey = ({ code, altKey, ctrlKey, metaKey }: KeyboardEvent) =>
  code === 'Space' && altKey && !ctrlKey && !metaKey;

/** Binds the talk key, from the moment that its button shows, and wherever the focus is, also in a field or dialog. */
function useTalkKey(talk: () => void): void {
  const latest = useRef(talk);
  latest.current = talk;
  useLayoutEffect(() => {
    const press = (event: KeyboardEvent) => {
      if (!isTalkKey(event)) return;
      event.preventDefault();
      event.stopPropagation();
      if (!event.repeat) latest.current();
    };
    addEventListener('keydown', press, true);
    return () => removeEventListener('keydown', press, true);
  }, []);
}

type Assistant = ReturnType<typeof useAssistant>;

const Greeting = ({ nombre }: { nombre: string }) => (
  <>
    Hola {nombre.trim().split(/\s+/)[0] || 'Comandante'}. Presiona el micrófono
    <span class="narrow:hidden">
      {' '}
      o <strong>{KEY}</strong>
    </span>{' '}
    y dime qué agendamos, reprogramamos o analizamos hoy.
  </>
);

function Said({ assistant, nombre }: { assistant: Assistant; nombre: string }) {
  const { transcript, message, result, mode, confirm } = assistant;
  const warning = result?.requiereConfirmacionL3 && result.accionPendienteL3 ? result.respuestaVoz : null;
  return (
    <>
      {(transcript || message !== warning) && (
        <p class={`max-h-40 overflow-y-auto wrap-anywhere ${transcript ? 'text-action' : ''}`} role="status">
          {transcript || message || <Greeting nombre={nombre} />}
        </p>
      )}
      {warning !== null && (
        <div class="tesmor-notice is-warn flex-col items-start" role="alert">
          <strong>Confirmación Nivel L3 requerida</strong>
          <p class="wrap-anywhere">{warning}</p>
          <button type="button" class="tesmor-btn is-danger" disabled={mode === 'THINKING'} onClick={confirm}>
            Confirmar eliminación segura
          </button>
        </div>
      )}
    </>
  );
}

interface PanelProps {
  assistant: Assistant;
  root: Root;
  onMinimise(): void;
}

/** The assistant's panel. It may open unasked, so it has a place of its own at the page's end and covers nothing. */
function Panel({ assistant, root, onMinimise }: PanelProps) {
  const { mode, speaksAloud, waitsForCall, result, isUndoing, talk, undo, toggleVoice, toggleWaiting } = assistant;
  const showCentre = () => {
    onMinimise();
    root.showView('quellin');
  };
  return (
    <section
      class="tesmor-dark-theme sticky bottom-[calc(var(--foot-h)+4px)] z-20 w-[min(22rem,100%)] space-y-3 rounded-card border border-line bg-surface p-4 text-sm text-ink shadow-float"
      aria-label="Velmar Quellin"
    >
      <header class="flex items-center gap-2">
        <span class={`tesmor-dot ${MODES[mode].dot}`} title={MODES[mode].name} />
        <div class="min-w-0 flex-1">
          <h2 class="text-base">Velmar Quellin</h2>
          <p class="text-xs text-ink-2 narrow:hidden">
            Atajo rápido: <kbd class="font-sans font-semibold">{KEY}</kbd>
          </p>
        </div>
        <button
          type="button"
          class="tesmor-btn is-quiet is-icon"
          aria-label="Alternar síntesis de voz"
          aria-pressed={speaksAloud}
          title={speaksAloud ? 'Silenciar respuesta hablada' : 'Activar respuesta hablada'}
          onClick={alPrimerClic(toggleVoice)}
        >
          <Icon name={speaksAloud ? 'volume_up' : 'volume_off'} />
        </button>
        <IconButton icon="keyboard_arrow_down" label="Minimizar HUD Quellin" class="-ml-2" onClick={onMinimise} />
      </header>
      <Said assistant={assistant} nombre={root.user.nombre} />
      <div class="flex flex-wrap gap-2">
        <button type="button" class="tesmor-btn is-primary flex-1" onClick={alPrimerClic(talk)}>
          <Icon name={mode === 'LISTENING' ? 'stop' : 'mic'} />
          {mode === 'LISTENING' ? 'Detener' : 'Hablar'}
        </button>
        {result?.puedeDeshacerUltima && result.idAccionDeshacer && (
          <button type="button" class="tesmor-btn" disabled={isUndoing} onClick={undo}>
            <Icon name="undo" />
            {isUndoing ? 'Deshaciendo...' : 'Deshacer'}
          </button>
        )}
        <button type="button" class="tesmor-btn" onClick={showCentre}>
          Centro HUD
        </button>
      </div>
      <label class="flex min-h-[var(--tap)] items-center gap-3">
        <input type="checkbox" class="tesmor-check" checked={waitsForCall} onChange={toggleWaiting} />
        <span>
          Wake word «Oye Velmar» <span class="block text-xs text-ink-2">es-MX Neural · Barge-in</span>
        </span>
      </label>
    </section>
  );
}

export function AssistantHud({ root }: { root: Root }) {
  const assistant = useAssistant(root.selectedDate);
  const { mode, isOpen, talk, open, minimise } = assistant;
  const button = useRef<HTMLButtonElement>(null);
  useTalkKey(talk);
  return (
    <>
      <Corner side="left">
        <button
          ref={button}
          type="button"
          class={`grid size-12 place-items-center rounded-full text-2xl shadow-float narrow:size-11 narrow:shadow-none transition-transform ${MODES[mode].button}`}
          title={`Velmar Quellin (${KEY})`}
          aria-label="Abrir asistente autónomo Velmar Quellin"
          aria-expanded={isOpen}
          onClick={isOpen ? talk : open}
        >
          <Icon name={mode === 'LISTENING' ? 'mic' : 'psychology'} />
        </button>
      </Corner>
      {isOpen && (
        <Panel
          assistant={assistant}
          root={root}
          onMinimise={() => {
            minimise();
            button.current?.focus();
          }}
        />
      )}
    </>
  );
}
