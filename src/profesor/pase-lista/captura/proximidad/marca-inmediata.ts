import type { MetodoCaptura } from '../../../../runtime/tipos/asistencia';
import type { Alumno } from '../../../comun/datos/alumnos';
import { enviarMovimiento } from '../../../comun/datos/pase-lista';
import { cambiar, estadoDe, state } from '../../estado';
import { guardarAsistencia } from '../../marcas/guardado';
import { marcarAlumno } from '../../marcas/marcar';
import { esDeHoy, sesionAbierta } from '../../sesion';

/** Students who are recognised within this time of each other are saved together. */
const RAFAGA_MS = 400;

let espera: ReturnType<typeof setTimeout> | undefined;

/** Reports to the server at once who was recognised: the student's own phone waits for that. */
function reportarPresencia(idAlumnado: string, metodo: MetodoCaptura, observaciones: string, marcadaEn?: number): void {
  const sesion = sesionAbierta();
  if (!sesion) return;
  cambiar().metodosHardware[idAlumnado] = metodo;
  if (state.claseActiva || esDeHoy(sesion))
    enviarMovimiento(
      sesion,
      idAlumnado,
      { tipo_movimiento: 'ENTRADA_INICIAL', metodo_verificacion: metodo, observaciones },
      marcadaEn,
    ).catch((error) => console.warn('[Pase de lista] Entrada sin respuesta del servidor:', error));
  clearTimeout(espera);
  espera = setTimeout(guardarAsistencia, RAFAGA_MS);
}

/**
 * Marks a student whom the radar or the NFC receiver has recognised, and tells whether the mark counts. Whom the teacher has
 * marked late stays so when the radar hears him.
 */
export function marcarReconocido(alumno: Alumno, metodo: MetodoCaptura, observaciones: string): boolean {
  const { id } = alumno;
  const sigueTarde = metodo === 'BLE_PROXIMITY' && estadoDe(alumno) === 'RETARDO';
  const marcado = marcarAlumno(id, sigueTarde ? 'RETARDO' : 'PRESENTE', { aMano: false });
  reportarPresencia(id, metodo, observaciones, marcado ? state.marcadaEn[id] : undefined);
  if (marcado) anotarReconocido(id, metodo, true);
  return marcado;
}

/** Notes for the student's row by which receiver he was recognised. `entro`: he had come through the school's gate. */
export function anotarReconocido(id: string, metodo: MetodoCaptura, entro: boolean): void {
  cambiar().reconocidos[id] = { ...state.reconocidos[id], [metodo]: entro };
}
