import { confirmar } from '../avisos/confirmacion';
import { sesionCompartida } from '../sesion/compartida';

interface Escrito {
  /** Whether closing would lose something. */
  hayCambios: () => boolean;
  /** While it is being sent nothing closes the panel. */
  seEnvia: () => boolean;
  /** The person lets it go. */
  olvidar: () => void;
  /** What would be lost, where it is not all that was written. */
  sePierde?: () => string;
  /** So much work that the button in the panel's foot asks too. */
  tambienAlPie?: boolean;
}

/**
 * Whoever closes a panel that was written in is asked first: Escape, a tap beside it and its cross come easily. A button in
 * the panel's foot means what it says. Whoever leaves the page is asked by the browser.
 */
export function cuidarAlCerrar(capa: Element, { hayCambios, seEnvia, olvidar, sePierde, tambienAlPie }: Escrito): void {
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
    const seEscribe = !capa.classList.contains('hidden') && hayCambios();
    if (seEscribe && !sesionCompartida().saliendo) evento.preventDefault();
  };
  // Some browsers load a page that listens for this anew when people come back to it.
  capa.addEventListener('focusin', () => addEventListener('beforeunload', alDejarLaPagina));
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

/** Takes care of what was written in a form, if it stands in a panel. */
export function cuidarCambios(formulario: HTMLFormElement, conserva = false) {
  let cambiado = false;
  const olvidar = () => {
    cambiado = false;
  };
  formulario.addEventListener('reset', olvidar);
  formulario.addEventListener('input', () => {
    cambiado = !conserva;
  });
  const capa = formulario.closest('.tesmor-sidepanel-overlay');
  const seEnvia = () => formulario.ariaBusy === 'true';
  if (capa) cuidarAlCerrar(capa, { hayCambios: () => cambiado, seEnvia, olvidar });
  return { olvidar };
}
