// Records by itself who is missing, at the gate and in class, on days on which there is school.
import type { Alumno, Hora, Momento } from '../../modelo/tipos';
import { dia, hora, momento, sumarDias } from '../../reloj';
import { registrosDeTema } from '../temas';
import type { Tienda } from '../tienda';
import { contarElDia, leerParaFamilias } from './avisos-del-dia';
import { guardarMarcas } from './clases';
import { idClase } from './id-de-clase';
import { faltaronSinMarca } from './marcas-en-clase';

export interface Tareas {
  procesarPlantel: boolean;
  procesarClases: boolean;
  enviarNotificaciones: boolean;
}

interface AjustesDelRobot extends Tareas {
  estadoRobot: boolean;
  ejecucionAutomatica: boolean;
  /** Between two runs of a day. */
  intervaloMinutos: number;
  /** When the day's first run begins. */
  horaEjecucionDiaria: Hora;
}

export interface Corrida {
  FechaEjecucion: Momento;
  TipoEjecucion: 'MANUAL' | 'AUTOMATICO';
  FaltasPlantel: number;
  FaltasClases: number;
  Estado: 'EXITOSO' | 'ERROR' | 'OMITIDO' | 'EN_PROCESO';
  DuracionMs: number;
  Observaciones: string;
}

const SIN_FALTAS = { FaltasPlantel: 0, FaltasClases: 0 };

const ANTERIORES: Omit<Corrida, 'FechaEjecucion' | 'TipoEjecucion'>[] = [
  { FaltasPlantel: 12, FaltasClases: 31, Estado: 'EXITOSO', DuracionMs: 1840, Observaciones: '43 faltas registradas.' },
  { ...SIN_FALTAS, Estado: 'ERROR', DuracionMs: 30_000, Observaciones: 'La base de datos no respondió a tiempo.' },
  { ...SIN_FALTAS, Estado: 'OMITIDO', DuracionMs: 0, Observaciones: 'Día no hábil' },
  { ...SIN_FALTAS, Estado: 'EN_PROCESO', DuracionMs: 0, Observaciones: '' },
];

/** The robot's settings, its runs, the newest first, and the absences at the gate that they have counted. */
export const robotDe = registrosDeTema('robot de faltas', (tienda) => ({
  ajustes: {
    estadoRobot: true,
    procesarPlantel: true,
    procesarClases: true,
    enviarNotificaciones: true,
    ejecucionAutomatica: false,
    intervaloMinutos: 60,
    horaEjecucionDiaria: '08:00',
  } as AjustesDelRobot,
  modificado: undefined as { cuando: Momento; por: string } | undefined,
  contadas: new Set<number>(),
  corridas: (tienda.empezoVacia ? [] : ANTERIORES).map(
    (una, lugar): Corrida => ({
      ...una,
      FechaEjecucion: `${sumarDias(tienda.diaDeSiembra, -1 - lugar)}T08:00:00`,
      TipoEjecucion: 'AUTOMATICO',
    }),
  ),
}));

/** Counts who is missing at school, each once a day, and has their guardians hear of it. */
function faltasEnPlantel(tienda: Tienda, alumnos: Alumno[], avisar: boolean): number {
  const hoy = tienda.reloj.hoy();
  const leer = leerParaFamilias(tienda, hoy);
  const { contadas } = robotDe(tienda);
  const antes = contadas.size;
  for (const alumno of alumnos) if (leer(alumno) === 'FALTA') contadas.add(idClase(alumno.Id_Alumnado, hoy));
  if (avisar) contarElDia(tienda, hoy, alumnos, {});
  return contadas.size - antes;
}

function faltasEnClases(tienda: Tienda, seCuenta: boolean): number {
  const hoy = tienda.reloj.hoy();
  let faltas = 0;
  for (const horario of tienda.horariosClase.values()) {
    const faltan = tienda.esLectivo(horario, hoy) ? faltaronSinMarca(tienda, horario, hoy) : [];
    if (!faltan.length) continue;
    const marca = { estado: 'AUSENTE', metodo: 'ROBOT', cede: true, seCuenta } as const;
    const marcas = faltan.map((alumno) => ({ alumno, ...marca }));
    guardarMarcas(tienda, horario, hoy, marcas);
    faltas += faltan.length;
  }
  return faltas;
}

function correr(
  tienda: Tienda,
  tareas: Tareas,
): Pick<Corrida, 'FaltasPlantel' | 'FaltasClases' | 'Estado' | 'Observaciones'> {
  const hoy = tienda.reloj.hoy();
  const alumnos = [...tienda.alumnos.values()].filter(({ Estado_Alu }) => Estado_Alu === 'Activo');
  const abreLaPuerta = alumnos.some((alumno) => tienda.plantelDelDia(alumno, hoy));
  if (!abreLaPuerta && ![...tienda.horariosClase.values()].some((horario) => tienda.esLectivo(horario, hoy))) {
    const motivo = tienda.suspension(hoy, { Id_Grado: null, Id_Turno: null })?.Titulo;
    return { ...SIN_FALTAS, Estado: 'OMITIDO', Observaciones: motivo ?? '' };
  }
  const FaltasPlantel = tareas.procesarPlantel ? faltasEnPlantel(tienda, alumnos, tareas.enviarNotificaciones) : 0;
  const FaltasClases = tareas.procesarClases ? faltasEnClases(tienda, tareas.enviarNotificaciones) : 0;
  const Observaciones = `${FaltasPlantel + FaltasClases} faltas registradas.`;
  return { FaltasPlantel, FaltasClases, Estado: 'EXITOSO', Observaciones };
}

export function ejecutarRobot(tienda: Tienda, tareas: Tareas, TipoEjecucion: Corrida['TipoEjecucion']): Corrida {
  const FechaEjecucion = momento(tienda.reloj.ahora());
  const desde = performance.now();
  const hecho = correr(tienda, tareas);
  const corrida = { FechaEjecucion, TipoEjecucion, ...hecho, DuracionMs: Math.ceil(performance.now() - desde) };
  robotDe(tienda).corridas.unshift(corrida);
  return corrida;
}

/** Runs the robot when it is due: first at its hour, then in its interval; a day off is skipped once. */
export function ejecutarSiToca(tienda: Tienda): void {
  const { ajustes, corridas } = robotDe(tienda);
  const { estadoRobot, ejecucionAutomatica, horaEjecucionDiaria, intervaloMinutos } = ajustes;
  const ahora = tienda.reloj.ahora();
  if (!estadoRobot || !ejecucionAutomatica || hora(ahora) < horaEjecucionDiaria) return;
  const ultima = corridas.find(({ FechaEjecucion }) => FechaEjecucion >= `${dia(ahora)}T${horaEjecucionDiaria}`);
  const pasados = ultima && (ahora.getTime() - new Date(ultima.FechaEjecucion).getTime()) / 60_000;
  if (pasados !== undefined && (ultima?.Estado === 'OMITIDO' || pasados < intervaloMinutos)) return;
  ejecutarRobot(tienda, ajustes, 'AUTOMATICO');
}
