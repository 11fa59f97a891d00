import { confirmar } from '../../../runtime/avisos/confirmacion';
import { claseCargada } from '../clases/clase-cargada';
import { hayBorrador } from './borrador';
import { sePierdeAlSalir } from './en-dispositivo';

/** Runs a save. Should the page end meanwhile, `alSalir` leaves it to the next one. */
export async function aunqueSalga<Resultado>(
  guardar: () => Promise<Resultado>,
  alSalir: () => unknown,
): Promise<Resultado> {
  addEventListener('pagehide', alSalir);
  try {
    return await guardar();
  } finally {
    removeEventListener('pagehide', alSalir);
  }
}

/**
 * Asks before the page closes over grades that the device could not keep, and before a sign-out with unsaved grades:
 * families don't see them yet.
 */
export function cuidarBorradores(): void {
  addEventListener('beforeunload', (evento) => {
    if (sePierdeAlSalir()) evento.preventDefault();
  });
  window._tesmorAntesDeSalir = async () => {
    const clase = claseCargada();
    if (!clase || !hayBorrador(clase)) return true;
    return confirmar({
      titulo: 'Hay calificaciones sin guardar',
      texto: sePierdeAlSalir()
        ? 'Si cierras tu sesión, se pierde lo que escribiste y no has guardado.'
        : 'Se quedan en este dispositivo, pero nadie más las ve hasta que vuelvas aquí y las guardes.',
      confirmar: 'Salir sin guardar',
      cancelar: 'Quedarme',
      enfocaCancelar: true,
      tono: 'peligro',
    });
  };
}
