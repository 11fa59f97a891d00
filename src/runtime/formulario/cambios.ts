import { confirmar } from '../avisos/confirmacion';

const dejarSinGuardar = () =>
  confirmar({
    titulo: 'Hay cambios sin guardar',
    texto: 'Si cierras ahora, se pierde lo que escribiste.',
    confirmar: 'Cerrar sin guardar',
    cancelar: 'Seguir escribiendo',
    enfocaCancelar: true,
    tono: 'peligro',
  });

/**
 * Whoever closes the panel around a form that was written in is asked first: Escape, a tap beside it and its cross come
 * easily. A button in the panel's foot means what it says. While the form is being sent nothing closes the panel.
 */
export function cuidarCambios(formulario: HTMLFormElement, conserva = false) {
  let cambiado = false;
  const olvidar = () => {
    cambiado = false;
  };
  formulario.addEventListener('reset', olvidar);
  formulario.addEventListener('input', () => {
    cambiado = !conserva;
  });
  formulario.closest('.tesmor-sidepanel-overlay')?.addEventListener(
    'click',
    async (evento) => {
      const cierre = evento.target instanceof Element && evento.target.closest<HTMLElement>('[data-close-modal]');
      const enviando = formulario.ariaBusy === 'true';
      if (!cierre || (!enviando && (!cambiado || cierre.closest('footer')))) return;
      evento.stopPropagation();
      if (enviando || !(await dejarSinGuardar())) return;
      olvidar();
      cierre.click();
    },
    true,
  );
  return { olvidar };
}
