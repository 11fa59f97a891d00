import { preguntarYHacer } from '../../runtime/avisos/gestion';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { formatoDeFecha } from '../../runtime/formato/es-mx';
import { parseFechaSegura } from '../../runtime/formato/fecha';
import { pluralizar } from '../../runtime/formato/texto';
import { idDe } from '../../runtime/registro';
import { type AccionDeLote, type DiaDeAlumno, marcarLote } from '../comun/datos/asistencia-diaria';
import { alQuedarMarcados, claveDe, hayNovedad } from './marcar';
import { loQueSePierde, PREGUNTAS } from './preguntas';

const soloDia = formatoDeFecha('d');
const diaYMes = formatoDeFecha('d de MMMM');

/** "del 7 al 9 de octubre" */
function entre(desde: Date, hasta: Date): string {
  const enUnMes = desde.getMonth() === hasta.getMonth() && desde.getFullYear() === hasta.getFullYear();
  return `del ${(enUnMes ? soloDia : diaYMes)(desde)} al ${diaYMes(hasta)}`;
}

/** Says whose days these are, and how many: "en 84 registros de 28 alumnos, del 7 al 9 de octubre". */
export function deQuien(dias: readonly DiaDeAlumno[]): string {
  const alumnos = new Set(dias.map(({ idAlumno }) => idDe(idAlumno))).size;
  const fechas = dias.map(({ fecha }) => fecha).sort();
  const [desde, hasta] = [fechas[0], fechas.at(-1)].map(parseFechaSegura);
  const quienes = alumnos === 1 ? dias[0]?.nombre : pluralizar(alumnos, 'alumno', 'alumnos');
  if (desde && hasta && desde < hasta)
    return `en ${pluralizar(dias.length, 'registro', 'registros')} de ${quienes}, ${entre(desde, hasta)}`;
  return alumnos === 1 ? `para ${quienes}` : `para los ${quienes} mostrados en la lista actual`;
}

interface Listado {
  filas: () => readonly DiaDeAlumno[];
  relectura: () => () => Promise<DiaDeAlumno[]>;
  recargar: () => unknown;
}

/** Marks the days, but for those that somebody else has written meanwhile. Gives what to tell the person. */
async function marcarSinPisar(accion: AccionDeLote, vistas: readonly DiaDeAlumno[], ahora: readonly DiaDeAlumno[]) {
  const actuales = new Map(ahora.map((dia) => [claveDe(dia), dia]));
  const dias = vistas.filter((dia) => !hayNovedad(dia, actuales.get(claveDe(dia))));
  const mensaje = dias.length ? await marcarLote(accion, dias) : '';
  const ajenos = vistas.length - dias.length;
  if (!ajenos) return mensaje;
  const quedaron = pluralizar(
    ajenos,
    'registro que cambió mientras tanto quedó como estaba',
    'registros que cambiaron mientras tanto quedaron como estaban',
  );
  return mensaje ? `${mensaje}. ${quedaron}` : quedaron;
}

/** Marks everybody who is listed, after a question that says whom. A list that changes meanwhile doesn't count. */
export async function marcarATodos(accion: AccionDeLote, lista: Listado): Promise<void> {
  const dias = lista.filas().filter(({ fecha }) => fecha);
  if (!dias.length) return mostrarNotificacion('No hay alumnos en la lista para aplicar la acción', 'warning');
  const releer = lista.relectura();
  const { que, icono, tono } = PREGUNTAS[accion];
  const sePierde = loQueSePierde(accion, dias);
  await preguntarYHacer({
    titulo: `Marcar ${que} a todos`,
    texto: `Se registrará ${que} de ingreso ${deQuien(dias)}.${sePierde}`,
    icono,
    tono,
    confirmar: `Sí, marcar ${que}`,
    enfocaCancelar: sePierde !== '',
    mientras: ['Procesando...', 'Registrando cambios en el servidor'],
    async hacer() {
      await alQuedarMarcados();
      return marcarSinPisar(accion, dias, await releer()).finally(() => void lista.recargar());
    },
    hecho: (mensaje) => mensaje || 'Operación completada con éxito',
  });
}
