// Attendance of a child, as the guardians' home shows it.
import type { Alumno } from '../../../runtime/datos/alumno';
import { leerSinClases } from '../../../runtime/datos/dia-sin-clases';
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { formatearFechaInput } from '../../../runtime/formato/fecha';
import { pedir } from '../../../runtime/peticiones/pedir';
import { cantidad, listaDe, numero, type Registro, registroDe, texto, unoDe } from '../../../runtime/registro';
import { leerHijo } from './hijos';

/** A day at the school's gate. */
export interface Paso {
  estado: string;
  fecha: string;
  entrada: string;
  salida: string;
  tipo: string;
}

/** Percentages; missing where nobody knows them. */
interface Asistencia {
  semana?: number;
  mes?: number;
}

export interface Panel {
  /** Day of the answer, which it calls today. */
  dia: string;
  hijo: Alumno & { curp: string };
  /** Name by which the school calls the guardian. */
  tutor: string;
  plantel: Asistencia;
  clases: Asistencia & { hoy?: { asistidas: number; total: number } };
  /** Missing until the gate has recorded something. */
  hoy?: Paso;
  /** Reason why there are no classes on that day, if there are none. */
  sinClases?: string;
  movimientos: Paso[];
}

const leerPaso = (crudo: Registro): Paso => ({
  estado: texto(crudo, 'Edo_de_asistencia', 'Estado'),
  fecha: texto(crudo, 'Fecha', 'Fech_Asis'),
  entrada: texto(crudo, 'Hra_Entrada', 'Hora_ingreso', 'HoraEntrada'),
  salida: texto(crudo, 'Hra_Salida', 'Hora_salida', 'HoraSalida'),
  tipo: texto(crudo, 'Tipo'),
});

/** Reads a row of the list. Of the two states that it may have, the other one counts here. */
const leerMovimiento = (crudo: Registro): Paso => ({
  ...leerPaso(crudo),
  estado: texto(crudo, 'Estado', 'Edo_de_asistencia'),
});

const leerAsistencia = ({ semana, mes }: Registro): Asistencia => ({
  semana: numero(registroDe(semana), 'porcentaje'),
  mes: numero(registroDe(mes), 'porcentaje'),
});

function leerLecciones(hoy: unknown): Panel['clases']['hoy'] {
  const total = numero(registroDe(hoy), 'totalClases');
  return total === undefined ? undefined : { asistidas: cantidad(registroDe(hoy), 'clasesAsistidas'), total };
}

function leerPanel(respuesta: Registro): Panel {
  const { alumno, asistencia, ultimosMovimientos } = respuesta;
  const { plantel, clases } = registroDe(asistencia);
  const { hoy } = registroDe(plantel);
  return {
    dia: formatearFechaInput(enLaEscuela()),
    ...unoDe(alumno, (crudo) => ({
      hijo: { ...leerHijo(crudo), curp: texto(crudo, 'curp', 'CURP') },
      tutor: texto(crudo, 'tutor'),
    })),
    plantel: leerAsistencia(registroDe(plantel)),
    clases: { ...leerAsistencia(registroDe(clases)), hoy: leerLecciones(registroDe(clases).hoy) },
    hoy: hoy ? unoDe(hoy, leerPaso) : undefined,
    sinClases: leerSinClases(respuesta),
    movimientos: listaDe(ultimosMovimientos, leerMovimiento),
  };
}

/** Asks for a child's attendance. Without an id the server chooses the child. */
export const pedirPanel = (idAlumnado: string): Promise<Panel> =>
  pedir('/api/tutor/dashboard', { filtros: { idAlumnado }, leer: leerPanel });

/** Number of times that the child came late or not at all this month. */
export interface Faltas {
  retardos: number;
  faltas: number;
}

export const pedirFaltas = (idAlumnado: string): Promise<Faltas> =>
  pedir(`/api/tutor/resumen-asistencia/${encodeURIComponent(idAlumnado)}`, {
    leer: ({ resumen }) =>
      unoDe(resumen, (crudo) => ({
        retardos: cantidad(crudo, 'Retardos_Mes'),
        faltas: cantidad(crudo, 'Faltas_Mes'),
      })),
  });
