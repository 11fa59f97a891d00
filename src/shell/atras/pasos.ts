// Takes a screen one step back, at the phone's button, at Escape and at a click beside a dialog.
import { ABIERTO_POR_OTROS, hayDialogoDelKit } from '../../runtime/dialogos/abierto';
import { porId } from '../../runtime/elementos';

/** The one thing to do next on the way back. */
type Paso = () => unknown;

interface Pasos {
  /** The screen's dialogs in the order in which they close, each by its own `data-close-modal`. Some may have yet to come. */
  dialogos: string[];
  /** Gives what ends before any dialog closes. */
  antes?: () => Paso | undefined;
  /** Gives what is left to undo when no dialog is open. */
  despues?: () => Paso | undefined;
}

function siguiente({ dialogos, antes, despues }: Pasos): Paso | undefined {
  const propios = dialogos.map((id) => `#${id}`).join();
  const ajenos = `${ABIERTO_POR_OTROS}, .tesmor-sidepanel-overlay:not(.hidden, ${propios || '.propio'})`;
  if (hayDialogoDelKit() || document.querySelector(ajenos)) return undefined;
  const abierto = dialogos.find((id) => document.querySelector(`#${id}:not(.hidden)`));
  const cerrar = (id: string) => () => porId(id).querySelector<HTMLElement>('[data-close-modal]')?.click();
  return antes?.() ?? (abierto ? cerrar(abierto) : despues?.());
}

/** Answers before anybody else hears of the key: whoever closed something first would leave the next step to us. */
export function atenderPasosAtras(pasos: Pasos): void {
  const retroceder = async () => {
    const paso = siguiente(pasos);
    await paso?.();
    return paso !== undefined;
  };
  window._tesmorCustomBackHandler = retroceder;
  addEventListener(
    'keydown',
    (evento) => {
      const paso = evento.key === 'Escape' && siguiente(pasos);
      if (!paso) return;
      evento.preventDefault();
      evento.stopImmediatePropagation();
      void paso();
    },
    true,
  );
  let empezoEn: EventTarget | null = null;
  document.addEventListener('pointerdown', ({ target }) => {
    empezoEn = target;
  });
  document.addEventListener('click', ({ target }) => {
    const esCapa = target instanceof Element && pasos.dialogos.includes(target.id);
    if (esCapa && target === empezoEn) void retroceder();
  });
}
