import { leerHoraEscrita, minutosDeHorario } from '../../../runtime/formato/hora-escolar';
import type { Programada } from '../../comun/datos/horarios-clases';

const MINIMO = 30;
const MAXIMO = 240;

const AL_REVES = 'La hora de inicio debe ser menor que la hora de fin';
const CORTA = 'La clase debe durar al menos 30 minutos';
const LARGA = 'La clase no puede durar más de 4 horas';

/** Says what is wrong with a class's hours. Where either is missing nothing is, yet. */
export function fallasDeHoras(inicio = '', fin = ''): string[] {
  if (!inicio || !fin) return [];
  const dura = minutosDeHorario(fin) - minutosDeHorario(inicio);
  return [dura <= 0 && AL_REVES, dura < MINIMO && CORTA, dura > MAXIMO && LARGA].filter((una) => una !== false);
}

const OBLIGATORIOS = {
  idGrado: 'Debe seleccionar un grado',
  idGrupo: 'Debe seleccionar un grupo',
  idTurno: 'Debe seleccionar un turno',
  idMateria: 'Debe seleccionar una materia',
  idAsignacion: 'Debe seleccionar un docente asignado',
  inicio: 'Debe especificar la hora de inicio',
  fin: 'Debe especificar la hora de fin',
};

/** Says everything that is wrong with a class before anybody else's classes are looked at. */
export function fallasDe({ id, datos, dias }: Programada): string[] {
  const { inicio = '', fin = '' } = datos;
  const sinDia = id ? 'Debe seleccionar un día de la semana' : 'Debe seleccionar al menos un día aplicable';
  const raras = [inicio, fin].filter((hora) => hora && !leerHoraEscrita(hora));
  return [
    ...Object.entries(OBLIGATORIOS).flatMap(([campo, mensaje]) => (datos[campo] ? [] : [mensaje])),
    ...(dias.length ? [] : [sinDia]),
    ...(raras.length
      ? raras.map((hora) => `“${hora}” no es una hora. Escríbela como 07:30.`)
      : fallasDeHoras(inicio, fin)),
  ];
}

/** Writes how long a class lasts: "1h 30m", "50m". */
export function duracionDe(inicio: string, fin: string): string {
  const minutos = minutosDeHorario(fin) - minutosDeHorario(inicio);
  return minutos < 60 ? `${minutos}m` : `${Math.floor(minutos / 60)}h ${minutos % 60}m`;
}
