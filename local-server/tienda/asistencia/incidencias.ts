/*
 * Builds the list of a day's incidents from two sources: the passes in tienda.movimientos, judged
 * by their return or by the time gone since, and the students whom ausentesEnPlantel finds at
 * school but not in the lesson. Nothing is stored: an open pass is measured against the clock, so
 * its type can change from one call to the next.
 */
import type { Movimiento } from '../../modelo/asistencia';
import type { HorarioClase } from '../../modelo/horarios';
import type { Alumno, Dia, Hora } from '../../modelo/tipos';
import type { Tienda } from '../tienda';
import { leccionDada, marcaDe } from './asistencia';
import { ausentesEnPlantel } from './evasion';

export type TipoIncidencia = 'SALIDA_TEMPORAL' | 'SALIDA_SIN_RETORNO' | 'TIEMPO_EXCEDIDO' | 'NO_ENTRO_CLASE';

export interface Incidencia {
  tipo: TipoIncidencia;
  horario: HorarioClase;
  alumno: Alumno;
  descripcion: string;
  hora: Hora;
  /** Minutes out of the room. */
  minutos?: number;
}

/**
 * Rounds down to whole minutes: with 10 allowed, a return after 10 min 59 s counts as 10 and is no
 * incident, one after 11 min is.
 */
const minutosEntre = (desde: string | Date, hasta: string | Date) =>
  Math.floor((new Date(hasta).getTime() - new Date(desde).getTime()) / 60_000);

const esRegresoDe = (salida: Movimiento) => (otro: Movimiento) =>
  otro.Id_Horario_Clase === salida.Id_Horario_Clase &&
  otro.fecha === salida.fecha &&
  otro.Id_Alumnado === salida.Id_Alumnado &&
  otro.tipo_movimiento === 'REINGRESO';

/** Tells what became of a pass, where that is an incident. */
function deSalida(
  tienda: Tienda,
  salida: Movimiento,
  despues: Movimiento[],
  sigueFuera: boolean,
): Omit<Incidencia, 'horario' | 'alumno'>[] {
  const { momento, tiempo_tolerado, motivo } = salida;
  const hora = momento.slice(11, 16);
  // The first match is taken, which relies on movements being kept in the order they happened.
  const regreso = despues.find(esRegresoDe(salida));
  if (regreso) {
    const minutos = minutosEntre(momento, regreso.momento);
    const descripcion = `Regresó después de ${minutos} min; tenía permiso para ${tiempo_tolerado}.`;
    return minutos > tiempo_tolerado ? [{ tipo: 'TIEMPO_EXCEDIDO', descripcion, hora, minutos }] : [];
  }
  if (!sigueFuera) return []; // his teacher has marked him since
  const minutos = minutosEntre(momento, tienda.reloj.ahora());
  // An open pass is held against the school-wide maximum, not its own tiempo_tolerado; exactly the
  // maximum still counts as temporary.
  return minutos <= tienda.configuracionClases.maximoAusencia
    ? [{ tipo: 'SALIDA_TEMPORAL', descripcion: `Salió con permiso: ${motivo}.`, hora, minutos }]
    : [{ tipo: 'SALIDA_SIN_RETORNO', descripcion: `Salió con permiso y no ha regresado: ${motivo}.`, hora, minutos }];
}

function salidas(tienda: Tienda, fecha: Dia): Incidencia[] {
  const deHoy = tienda.movimientos.filter((uno) => uno.fecha === fecha);
  return deHoy.flatMap((salida, lugar) => {
    const horario = tienda.horarioEn(salida.Id_Horario_Clase, fecha);
    const alumno = tienda.alumnos.get(salida.Id_Alumnado);
    // Returns yield no incident of their own but stay in deHoy, where deSalida looks for them. The
    // slice below starts at the pass itself, so a second pass in the same lesson cannot be closed
    // by the return from the first.
    if (salida.tipo_movimiento !== 'SALIDA_TEMPORAL' || !horario || !alumno) return [];
    const sigueFuera = marcaDe(tienda, horario, fecha, alumno)?.Estado_Asistencia === 'EN_PAUSA';
    return deSalida(tienda, salida, deHoy.slice(lugar), sigueFuera).map((una) => ({ ...una, horario, alumno }));
  });
}

/** Lists who came through the gate and not to class. */
function ausentesDelAula(tienda: Tienda, horario: HorarioClase, fecha: Dia): Incidencia[] {
  if (!leccionDada(tienda, horario, fecha)) return [];
  return ausentesEnPlantel(tienda, horario, fecha).map(({ alumno, entrada }) => ({
    tipo: 'NO_ENTRO_CLASE',
    horario,
    alumno,
    descripcion: `Entró al plantel a las ${entrada} y no llegó al aula.`,
    hora: horario.Hora_Inicio,
  }));
}

/** Lists the day's incidents in class, the newest first; who is out of the room now comes before all. */
export function incidenciasDe(tienda: Tienda, fecha: Dia): Incidencia[] {
  const lecciones = [...tienda.horariosClase.values()].filter((horario) => tienda.esLectivo(horario, fecha));
  const fuera = ({ tipo }: Incidencia) => Number(tipo === 'SALIDA_TEMPORAL');
  // The difference is 0 unless just one of the two is a SALIDA_TEMPORAL, and only then does the
  // hour decide: such a pass from 08:10 stands before a NO_ENTRO_CLASE of 11:00.
  return [...salidas(tienda, fecha), ...lecciones.flatMap((horario) => ausentesDelAula(tienda, horario, fecha))].sort(
    (una, otra) => fuera(otra) - fuera(una) || otra.hora.localeCompare(una.hora),
  );
}
