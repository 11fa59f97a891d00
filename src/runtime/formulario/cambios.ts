import { confirmar } from '../avisos/confirmacion';
import { sesionCompartida } from '../sesion/compartida';

interface Escrito {
  hayCambios: () => boolean;
  /** Whether the text is being sent, where no form rests meanwhile: until that is done nothing closes the panel. */
  seEnvia?: () => boolean;
  /** Runs when the person closes the panel without saving. */
  olvidar: () => void;
  /** Says what would be lost, where that is not all that was written. */
  sePierde?: () => string;
  /** Whether leaving the page loses it too. The device may keep it for the next visit. */
  acabaConLaPagina?: () => boolean;
  /** The panel keeps what was written for its next opening: only leaving the page loses it. */
  conserva?: boolean | undefined;
  /** Asks also at the button in the panel's foot: there is much work to lose. */
  tambienAlPie?: boolean;
}

/**
 * Asks before a panel that was written in is closed by Escape, a tap beside it or its cross, which come easily. A
 * button in the panel's foot means what it says. Whoever leaves the page is asked by the browser.
 */
export function cuidarAlCerrar(capa: Element, escrito: Escrito): void {
  const { hayCambios, seEnvia = () => false, olvidar, sePierde, acabaConLaPagina = () => true, tambienAlPie } = escrito;
  const dejarSinGuardar = () =>
    confirmar({
      titulo: 'Hay cambios sin guardar',
      texto: sePierde?.() ?? 'Si cierras ahora, se pierde lo que escribiste.',
      confirmar: 'Cerrar sin guardar',
      cancelar: 'Seguir escribiendo',
      enfocaCancelar: true,
      tono: 'peligro',
    });
  const alDejarLaPagina = (evento: Event) => {
    const seEscribe = !capa.classList.contains('hidden') && hayCambios() && acabaConLaPagina();
    if (seEscribe && !sesionCompartida().saliendo) evento.preventDefault();
  };
  // Bound no earlier: some browsers load a page that listens for this anew when people come back to it.
  capa.addEventListener('focusin', () => addEventListener('beforeunload', alDejarLaPagina));
  if (escrito.conserva) return;
  capa.addEventListener(
    'click',
    async (evento) => {
      const cierre = evento.target instanceof Element && evento.target.closest<HTMLElement>('[data-close-modal]');
      if (!cierre || (!seEnvia() && (!hayCambios() || (!tambienAlPie && cierre.closest('footer'))))) return;
      evento.stopPropagation();
      if (seEnvia() || !(await dejarSinGuardar())) return;
      olvidar();
      cierre.click();
    },
    true,
  );
}

/** Asks before a form's panel is closed, if it stands in one, and what was written would be lost. */
export function cuidarCambios(formulario: HTMLFormElement, conserva?: boolean) {
  let cambiado = false;
  const olvidar = () => {
    cambiado = false;
  };
  formulario.addEventListener('reset', olvidar);
  formulario.addEventListener('input', () => {
    cambiado = true;
  });
  const capa = formulario.closest('.tesmor-sidepanel-overlay');
  if (capa) cuidarAlCerrar(capa, { hayCambios: () => cambiado, olvidar, conserva });
  return { olvidar };
}
