// Today's lesson: its roll call, the student's mark, and notices to its teacher.
import { intentar, pedir } from '../../../runtime/peticiones/pedir';
import { esRegistro, numero, type Registro, siNo, texto } from '../../../runtime/registro';

/** The student's mark in today's lesson, and how far its roll call is. */
export interface EstadoClase {
  success: boolean;
  registrado: boolean;
  estado: string;
  hora: string;
  metodo: string;
  ultimoMovimiento: string;
  retrasoMinutos: number;
  observaciones: string;
  sesionDocente?: { activa: boolean; estado: string; profesor: string };
}

/** Tells whether a mark means that the student is in class, on time or late. Excuses and passes out don't. */
export const esPresencia = (estado: string): boolean => /^(PRESENTE|ASISTENCIA|RETARDO)$/i.test(estado.trim());

const leerSesion = (cruda: Registro) => ({
  activa: siNo(cruda, 'activa'),
  estado: texto(cruda, 'estado'),
  profesor: texto(cruda, 'profesor'),
});

const leerEstado = (respuesta: Registro): EstadoClase => ({
  success: siNo(respuesta, 'success'),
  registrado: siNo(respuesta, 'registrado'),
  estado: texto(respuesta, 'estado'),
  hora: texto(respuesta, 'hora'),
  metodo: texto(respuesta, 'metodo'),
  ultimoMovimiento: texto(respuesta, 'ultimoMovimiento'),
  retrasoMinutos: numero(respuesta, 'retrasoMinutos') ?? 0,
  observaciones: texto(respuesta, 'observaciones'),
  sesionDocente: esRegistro(respuesta.sesionDocente) ? leerSesion(respuesta.sesionDocente) : undefined,
});

/** Asks how a lesson is now. Gives null where the server refuses. */
export async function pedirEstadoClase(idClase: string | number): Promise<EstadoClase | null> {
  const { estado, datos } = await intentar('/api/alumno/dashboard/estado-clase', {
    filtros: { idClase },
    leer: leerEstado,
  });
  return estado < 400 ? datos : null;
}

const AVISO = '/api/alumno/dashboard/avisar-docente';

/** Tells the teacher that somebody waits in the room with this beacon. */
export const anunciarBaliza = (idClase: string | number, beaconName: string) =>
  pedir(AVISO, { cuerpo: { idHorarioClase: idClase, idClase, metodo: 'BLE_PROXIMITY', beaconName } });

/** Calls the teacher to the room. `espera` is there when a classmate has just done so: seconds until the next call. */
export const avisarAlDocente = (idHorarioClase: string) =>
  intentar(AVISO, {
    cuerpo: { idHorarioClase },
    leer: (respuesta) => ({
      espera: siNo(respuesta, 'cooldown') ? numero(respuesta, 'segundosRestantes') || 60 : undefined,
    }),
  });
