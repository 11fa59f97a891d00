// Remarks by voice: one utterance at a time, written behind what stands in the student's remark.
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import type { AlumnoCalificado } from '../../comun/datos/calificaciones/alumnos';
import { crearReconocedor } from '../../comun/voz';
import { alDia, type ClaseCargada, claseCargada } from '../clases/clase-cargada';
import { dibujar } from '../dibujo';
import { apuntar, borradorDe, escritoDe } from '../sin-guardar/borrador';

interface Dictado {
  clase: ClaseCargada;
  alumno: AlumnoCalificado;
}

const reconocedor = crearReconocedor({ unaFrase: true });

/** Whose remark is being dictated, and whose is next once the recogniser has ended. */
let actual: Dictado | undefined;
let siguiente: Dictado | undefined;

export const seDictaA = ({ Id_Alumnado }: AlumnoCalificado): boolean => actual?.alumno.Id_Alumnado === Id_Alumnado;

/** The text goes to the student whose button was pressed, whichever class is on the table by now. */
function anotar({ clase, alumno: pulsado }: Dictado, dicho: string): void {
  const alumno = alDia(clase, pulsado);
  const escrito = escritoDe(alumno, borradorDe(clase)).observaciones.trim();
  apuntar(clase, [[alumno, { observaciones: [escrito, dicho.trim()].filter(Boolean).join(' ') }]]);
  dibujar();
}

function terminar(): void {
  actual = undefined;
  const otro = siguiente;
  siguiente = undefined;
  if (otro) escuchar(otro);
  else dibujar();
}

function escuchar(dictado: Dictado): void {
  if (!reconocedor) return;
  reconocedor.onresult = ({ results }) => anotar(dictado, results[0]?.[0]?.transcript ?? '');
  reconocedor.onerror = () => mostrarNotificacion('Error al capturar voz.', 'error');
  reconocedor.onend = terminar;
  try {
    reconocedor.start();
    actual = dictado;
    mostrarNotificacion('Escuchando observación...', 'info');
  } catch (error) {
    console.warn('[Calificaciones] El dictado no empezó:', error);
    mostrarNotificacion('Error al capturar voz.', 'error');
  }
  dibujar();
}

/** A press on a student's microphone: it begins there, ends there, or moves there from another row. */
export function dictar(alumno: AlumnoCalificado): void {
  const clase = claseCargada();
  if (!reconocedor) mostrarNotificacion('Tu navegador no soporta dictado por voz.', 'error');
  else if (clase && !actual) escuchar({ clase, alumno });
  else if (clase) {
    siguiente = seDictaA(alumno) ? undefined : { clase, alumno };
    reconocedor.stop();
  }
}
