import type { ComponentChildren } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { retenerFoco } from '../../../runtime/dialogos/foco';
import { atenderGestoAtras } from '../../../runtime/dialogos/gesto-atras';
import { Icon } from './icon';
import { whilePressed } from './pressed';

interface LayerProps {
  label: string;
  class?: string;
  /** True where nothing is typed in the layer: the app's own keys go on working. */
  keepsShortcuts?: boolean;
  onClose(): void;
  children: ComponentChildren;
}

/**
 * Covers the whole page. The focus begins at `data-first`, stays inside, and goes back to where it was. Escape, a press
 * beside the content and the phone's gesture that goes back close it; the gesture presses `data-close-modal`.
 */
export function Layer({ label, class: className = '', keepsShortcuts, onClose, children }: LayerProps) {
  const layer = useRef<HTMLDivElement>(null);
  const pressed = useRef<EventTarget | null>(null);
  const latest = useRef({ onClose, keepsShortcuts });
  latest.current = { onClose, keepsShortcuts };

  useLayoutEffect(() => {
    const element = layer.current;
    if (!element) return;
    const origin = document.activeElement;
    const ignoreGesture = atenderGestoAtras(element);
    (element.querySelector<HTMLElement>('[data-first]') ?? element).focus();
    // The document listens: while a pressed button is disabled, the focus is nowhere.
    const press = (event: KeyboardEvent) => {
      if ([...document.querySelectorAll('[aria-modal="true"]')].at(-1) !== element) return;
      if (!latest.current.keepsShortcuts) event.stopPropagation();
      if (event.key !== 'Escape') return retenerFoco(event);
      event.preventDefault(); // the browser would take it for the gesture that goes back
      latest.current.onClose();
    };
    document.addEventListener('keydown', press);
    return () => {
      document.removeEventListener('keydown', press);
      ignoreGesture();
      if (origin instanceof HTMLElement) origin.focus();
    };
  }, []);

  return (
    <div
      ref={layer}
      class={`tesmor-sidepanel-overlay ${className}`}
      role="dialog"
      aria-modal="true"
      aria-label={label}
      tabIndex={-1}
      onMouseDown={({ target, defaultPrevented }) => {
        pressed.current = defaultPrevented ? null : target;
      }}
      onMouseUp={({ target, currentTarget }) => {
        if (target === currentTarget && pressed.current === currentTarget) onClose();
      }}
    >
      {children}
    </div>
  );
}

/** Closes a layer. */
export const CloseButton = ({ label = 'Cerrar', onClick }: { label?: string; onClick(): void }) => (
  <button type="button" class="tesmor-btn is-quiet is-icon" aria-label={label} data-close-modal onClick={onClick}>
    <Icon name="close" />
  </button>
);

interface PanelProps {
  title: string;
  hint?: string;
  onClose(): void;
  /** The closing button's label. */
  closeLabel?: string;
  /** Lets what is in the panel rest until an answer comes; its foot can be pressed all the same. */
  isBusy?: boolean;
  footer?: ComponentChildren;
  children: ComponentChildren;
}

/** A layer at the page's edge, for a form or what is known of one thing. On a phone it fills the screen. */
export const Panel = ({ title, hint, onClose, closeLabel, isBusy, footer, children }: PanelProps) => (
  <Layer label={title} onClose={onClose}>
    <div class="tesmor-sidepanel-drawer">
      <header>
        <div class="min-w-0 flex-1">
          <h2>{title}</h2>
          {hint && <p class="text-sm text-ink-2">{hint}</p>}
        </div>
        <CloseButton label={closeLabel} onClick={onClose} />
      </header>
      <div class="body" inert={isBusy} aria-busy={isBusy}>
        {children}
      </div>
      {footer && <footer>{footer}</footer>}
    </div>
  </Layer>
);

interface QuestionProps {
  title: string;
  text?: string;
  /** The button's text, which says what the person agrees to. */
  yes: string;
  no?: string;
  isGrave?: boolean;
  onYes(): unknown;
  onNo(): void;
}

export const Question = ({ title, text, yes, no = 'Cancelar', isGrave, onYes, onNo }: QuestionProps) => (
  <Layer label={title} class="items-center justify-center" onClose={onNo}>
    <div class="tesmor-dialog">
      <h2>{title}</h2>
      {text && <p>{text}</p>}
      <footer>
        <button type="button" class="tesmor-btn" data-close-modal data-first={isGrave} onClick={onNo}>
          {no}
        </button>
        <button
          type="button"
          class={`tesmor-btn ${isGrave ? 'is-danger' : 'is-primary'}`}
          data-first={!isGrave}
          onClick={whilePressed(onYes)}
        >
          {yes}
        </button>
      </footer>
    </div>
  </Layer>
);
