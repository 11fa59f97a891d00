import { confirmar } from '../../../runtime/avisos/confirmacion';
import { claseCargada } from '../clases/clase-cargada';
import { hayBorrador } from './borrador';

/** Drafts stay in their tab, but not when their teacher signs out of it. */
export function cuidarBorradores(): void {
  window._tesmorAntesDeSalir = async () => {
    const clase = claseCargada();
    if (!clase || !hayBorrador(clase)) return true;
    return confirmar({
      titulo: 'Hay calificaciones sin guardar',
      texto: 'Si cierras tu sesión, se pierde lo que escribiste y no has guardado.',
      confirmar: 'Salir sin guardar',
      cancelar: 'Quedarme',
      enfocaCancelar: true,
      tono: 'peligro',
    });
  };
}
