// The robot that records absences: how it is set, and what it has done.
import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, numero, primero, type Registro, siNo, texto, unoDe } from '../../../runtime/registro';

const RAIZ = '/api/robot-faltas';

/** Time for a run, which goes through the whole school and tells guardians one by one. */
const PLAZO_MS = 180_000;

/** Reads a moment. The server writes the school's own time as if it were universal time. */
const leerMomento = (crudo: Registro, campo: string) => texto(crudo, campo).replace(/Z$/, '');

const siNoCon = (siFalta: boolean, crudo: Registro, campo: string) =>
  primero(crudo, campo) === undefined ? siFalta : siNo(crudo, campo);

/** Reads a time of day: "18:00:00", or that hour of a day in 1970. */
function leerHora(crudo: Registro): string {
  const escrita = texto(crudo, 'HoraEjecucionDiaria');
  const hora = (escrita.includes('T') ? escrita.split('T')[1] : escrita)?.slice(0, 5) ?? '';
  return /^\d\d:\d\d$/.test(hora) ? hora : '08:00';
}

export const leerEstado = (crudo: Registro) => ({
  estadoRobot: siNo(crudo, 'EstadoRobot'),
  procesarPlantel: siNoCon(true, crudo, 'ProcesarPlantel'),
  procesarClases: siNoCon(true, crudo, 'ProcesarClases'),
  enviarNotificaciones: siNoCon(true, crudo, 'EnviarNotificaciones'),
  ejecucionAutomatica: siNo(crudo, 'EjecucionAutomatica'),
  intervaloMinutos: String(numero(crudo, 'IntervaloMinutos') || 60),
  horaEjecucionDiaria: leerHora(crudo),
  modificado: leerMomento(crudo, 'FechaModificacion'),
  modificadoPor: texto(crudo, 'UsuarioModificacion'),
  ultimaExitosa: leerMomento(crudo, 'UltimaEjecucionExitosa'),
  ultimaEjecucion: leerMomento(crudo, 'FechaUltimaEjecucion'),
  observaciones: texto(crudo, 'ObservacionesEjecucion'),
  procesados: numero(crudo, 'RegistrosProcesados') ?? 0,
});

export type EstadoDelRobot = ReturnType<typeof leerEstado>;

export const pedirEstado = () =>
  pedir(`${RAIZ}/status`, {
    leer: ({ data }) => unoDe(data, leerEstado),
    siSeNiega: 'Error al cargar estado del robot',
  });

export const encenderRobot = (estado: boolean) => pedir(`${RAIZ}/status`, { cuerpo: { estado } });

/** Tasks of a run. */
export interface Tareas {
  procesarPlantel: boolean;
  procesarClases: boolean;
  enviarNotificaciones: boolean;
}

interface Ajustes extends Tareas {
  estadoRobot: boolean;
  ejecucionAutomatica: boolean;
  intervaloMinutos: string;
  horaEjecucionDiaria: string;
}

export const guardarAjustes = (ajustes: Ajustes) =>
  pedir(`${RAIZ}/config`, {
    cuerpo: { ...ajustes, intervaloMinutos: Number(ajustes.intervaloMinutos) },
    siSeNiega: 'Error al guardar',
  });

export const ejecutarRobot = (cuerpo: Tareas) =>
  pedir(`${RAIZ}/run`, {
    cuerpo,
    plazo: PLAZO_MS,
    leer: ({ data }) => {
      const crudo = (data ?? {}) as Registro;
      return {
        omitido: siNo(crudo, 'omitido'),
        motivo: texto(crudo, 'motivo'),
        faltas: numero(crudo, 'TotalFaltas') ?? 0,
      };
    },
  });

const leerCorrida = (crudo: Registro) => ({
  fecha: leerMomento(crudo, 'FechaEjecucion'),
  tipo: texto(crudo, 'TipoEjecucion'),
  faltasPlantel: numero(crudo, 'FaltasPlantel') ?? 0,
  faltasClases: numero(crudo, 'FaltasClases') ?? 0,
  estado: texto(crudo, 'Estado'),
  duracion: numero(crudo, 'DuracionMs'),
  observaciones: texto(crudo, 'Observaciones'),
});

export type Corrida = ReturnType<typeof leerCorrida>;

export const pedirCorridas = () =>
  pedir(`${RAIZ}/historial`, {
    leer: ({ data }) => listaDe(data, leerCorrida),
    siSeNiega: 'Error al cargar historial',
  });
