// Shows the student at the door, in large letters, what became of his credential.
import { mostrarNotificacion } from '../../../../runtime/avisos/notificacion';
import { escribir, estaAbierto, porId } from '../../../../runtime/elementos';
import { reanimar } from '../../../../runtime/movimiento';
import type { Alumno } from '../../../comun/datos/alumnos';

const TARJETA_MS = 2800;

let espera: ReturnType<typeof setTimeout> | undefined;

function mostrarTarjeta({ nombre, control, id }: Alumno): void {
  escribir('modal-match-nombre', nombre);
  escribir('modal-match-matricula', control || id);
  const tarjeta = porId('modal-match-card');
  tarjeta.classList.add('active');
  clearTimeout(espera);
  espera = setTimeout(() => tarjeta.classList.remove('active'), TARJETA_MS);
}

/** Shows the result of a read: in the scanner, or as a notice while that is closed. */
export function mostrarRespuesta(
  mensaje: string,
  { alumno, exito = true }: { alumno?: Alumno; exito?: boolean },
): void {
  if (!estaAbierto('modal-escaner-qr')) {
    mostrarNotificacion(mensaje, exito ? 'success' : 'error');
    return;
  }
  escribir('escaner-feedback', mensaje);
  porId('escaner-feedback').dataset.resultado = exito ? 'bien' : 'mal';
  reanimar(porId('modal-scan-flash'), 'active');
  if (alumno) mostrarTarjeta(alumno);
  else porId('modal-match-card').classList.remove('active');
}
