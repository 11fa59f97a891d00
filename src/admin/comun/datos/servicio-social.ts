import { leerAlumno } from '../../../runtime/datos/alumno';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, texto, unoDe } from '../../../runtime/registro';
import { crearUnico } from '../../../runtime/una-vez/crear';
import { tieneLoEscrito } from '../../../runtime/una-vez/lo-escrito';
import type { Alumno } from './alumnos';

const RAIZ = '/api/servicio-social';

/** Hours that a student has to serve. */
export const HORAS_REGLAMENTARIAS = 480;

const leerPrestador = (crudo: Registro) => ({
  ...leerAlumno(crudo),
  /** Id of this record, not the student's. */
  id: idDe(crudo.id),
  carrera: texto(crudo, 'carrera'),
  dependencia: texto(crudo, 'dependencia'),
  programa: texto(crudo, 'programa'),
  horas: numero(crudo, 'horas') ?? 0,
  /** `EN_PROCESO`, `LISTOS`, `LIBERADO` */
  estatus: texto(crudo, 'estatus'),
});

export type Prestador = ReturnType<typeof leerPrestador>;

export const pedirPadron = () => pedir(`${RAIZ}/alumnos`, { leer: ({ data }) => listaDe(data, leerPrestador) });

const leerResumen = (crudo: Registro) => ({
  alumnos: numero(crudo, 'Total_Alumnos'),
  horas: numero(crudo, 'Total_Horas'),
  listos: numero(crudo, 'Listos_Para_Liberar'),
  liberados: numero(crudo, 'Alumnos_Liberados'),
});

export type ResumenDeServicio = ReturnType<typeof leerResumen>;

export const pedirResumen = () => pedir(`${RAIZ}/resumen`, { leer: ({ data }) => unoDe(data, leerResumen) });

interface Reporte {
  horas: number;
  /** Number of the report, from 1 to 4. */
  reporte: number;
  observaciones: string;
}

export const acreditarHoras = (id: string, cuerpo: Reporte) =>
  pedir(`${RAIZ}/alumnos/${encodeURIComponent(id)}/horas`, {
    cuerpo,
    siSeNiega: 'No se pudieron acreditar las horas.',
  });

/** Names a service by its own id, or by the student's. */
export type PorLiberar = { id: string } | { idAlumnado: string };

export const liberar = (cual: PorLiberar) =>
  pedir(`${RAIZ}/liberaciones`, { cuerpo: cual, siSeNiega: 'No se pudo liberar el servicio social.' });

/** Names a student as the server finds him. */
const comoSeLeConoce = ({ control, nombre }: Pick<Alumno, 'control' | 'nombre'>) => control || nombre;

interface Inscripcion {
  alumno: Alumno;
  dependencia: string;
  programa: string;
}

/** Enrols a student. He serves once. */
export function inscribir({ alumno, ...servicio }: Inscripcion) {
  const cuerpo = { ...servicio, alumno: comoSeLeConoce(alumno) };
  return crearUnico({
    que: ['prestador', cuerpo],
    hay: async () =>
      (await pedirPadron()).some((uno) => tieneLoEscrito({ ...uno, alumno: comoSeLeConoce(uno) }, cuerpo)),
    hacer: () => pedir(`${RAIZ}/alumnos`, { cuerpo, siSeNiega: 'No se pudo inscribir al alumno.' }),
  });
}

export const pedirCarta = (alumno: string) =>
  pedir(`${RAIZ}/cartas`, { cuerpo: { alumno }, siSeNiega: 'No se pudo registrar la solicitud.' });
