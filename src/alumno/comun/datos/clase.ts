// A lesson as the student's phone follows it.
import { intentar, pedir } from '../../../runtime/peticiones/pedir';
import { esRegistro, numero, type Registro, siNo, texto } from '../../../runtime/registro';

/** Whether a student has been marked in today's lesson, and how far its teacher is. */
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

/** Whether a mark says that the student is in class, in time or late. No absence does, no excuse and no way out of the room. */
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

/** Nothing where the school gives no answer to judge. */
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

/** Calls the teacher to the room. `espera`: somebody has done so already, and for how many seconds nobody else can. */
export const avisarAlDocente = (idHorarioClase: string) =>
  intentar(AVISO, {
    cuerpo: { idHorarioClase },
    leer: (respuesta) => ({
      espera: siNo(respuesta, 'cooldown') ? numero(respuesta, 'segundosRestantes') || 60 : undefined,
    }),
  });
