// The student's latest records at the gate and in class.
import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, texto } from '../../../runtime/registro';

export type Resultado = 'falta' | 'retardo' | 'justificada' | 'puntual';

export interface RegistroDeAsistencia {
  lugar: 'plantel' | 'aula';
  resultado: Resultado;
  /** Minutes late. */
  retraso: number;
  /** The class, or the way through the gate. */
  concepto: string;
  detalle: string;
  hora: string;
  fecha: string;
}

const FALTA = /^(FALT[OÓ]|INASISTENCIA)$|FALTA|NO ASISTI/;

/** Reads an outcome, which schools word in many ways. */
export function leerResultado(estado: string, retraso: number): Resultado {
  const escrito = estado.trim().toUpperCase();
  if (FALTA.test(escrito)) return 'falta';
  if (retraso > 0 || /RETARDO|RETRASO/.test(escrito)) return 'retardo';
  return /^PERMISO$|JUSTIFIC/.test(escrito) ? 'justificada' : 'puntual';
}

function leerRegistro(crudo: Registro): RegistroDeAsistencia {
  const retraso = numero(crudo, 'RetrasoMinutos') ?? 0;
  return {
    lugar: texto(crudo, 'Tipo').toUpperCase() === 'PLANTEL' ? 'plantel' : 'aula',
    resultado: leerResultado(texto(crudo, 'Estado'), retraso),
    retraso,
    concepto: texto(crudo, 'Concepto'),
    detalle: texto(crudo, 'Detalle'),
    hora: texto(crudo, 'Hora'),
    fecha: texto(crudo, 'Fecha'),
  };
}

const NO_DISPONIBLE = 'Historial no disponible temporalmente.';

/** Asks for the latest records, the newest first. */
export const pedirHistorialDeAsistencia = (): Promise<RegistroDeAsistencia[]> =>
  pedir('/api/alumno/dashboard/historial-asistencia', {
    leer: ({ historial }) => listaDe(historial, leerRegistro),
    siSeNiega: NO_DISPONIBLE,
    siNadieContesta: NO_DISPONIBLE,
  });
