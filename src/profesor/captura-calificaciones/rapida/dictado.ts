// Remarks by voice. Each dictation adds one sentence to the student's remark.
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

/** The dictation that is going on, and the one that begins when the recogniser has stopped. */
let actual: Dictado | undefined;
let siguiente: Dictado | undefined;

export const seDictaA = ({ id }: AlumnoCalificado): boolean => actual?.alumno.id === id;

/** Adds the text to the student whose microphone was pressed, whichever class the page shows by now. */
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

/** Answers a press on a student's microphone: starts the dictation, ends it, or moves it here from another student. */
export function dictar(alumno: AlumnoCalificado): void {
  const clase = claseCargada();
  if (!reconocedor) mostrarNotificacion('Tu navegador no soporta dictado por voz.', 'error');
  else if (clase && !actual) escuchar({ clase, alumno });
  else if (clase) {
    siguiente = seDictaA(alumno) ? undefined : { clase, alumno };
    reconocedor.stop();
  }
}
