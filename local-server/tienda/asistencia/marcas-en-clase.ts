import { agrupar } from '../../../src/runtime/agrupar';
import type { EstadoMarca } from '../../modelo/asistencia';
import type { HorarioClase } from '../../modelo/horarios';
import type { Alumno, Dia, Hora } from '../../modelo/tipos';
import { diaSemana, sumarDias } from '../../reloj';
import { claveDeClase, mismaClase, porHora, type Tienda } from '../tienda';
import { haTerminado, leerLista, marcaDe, sesionDe } from './asistencia';

/** A student's mark in one lesson. Who needs its hour asks `marcaDe`. */
export interface MarcaEnClase {
  horario: HorarioClase;
  alumno: Alumno;
  fecha: Dia;
  estado: EstadoMarca;
}

/** Tells whether a mark counts as there: so does who is excused, or out of the room on a pass. */
export const asistio = ({ estado }: Pick<MarcaEnClase, 'estado'>) => estado !== 'AUSENTE';

const PRESENCIAS: (EstadoMarca | null | undefined)[] = ['PRESENTE', 'RETARDO', 'EN_PAUSA'];

/** Tells whether by this mark the student was in the room. */
export const esPresencia = (estado: EstadoMarca | null | undefined): estado is EstadoMarca =>
  PRESENCIAS.includes(estado);

/** Gives a student's marks in the lessons of a day that are over, the first lesson's first. */
function marcasDelDia(tienda: Tienda, alumno: Alumno, fecha: Dia, antesDe: Hora = '24:00'): EstadoMarca[] {
  const dia = diaSemana(fecha);
  const clase = tienda.situacionEn(alumno, fecha);
  return [...tienda.horariosClase.values()]
    .filter(
      (horario) =>
        horario.Dia_Semana === dia &&
        mismaClase(clase, tienda.asignacionDe(horario)) &&
        sesionDe(tienda, horario, fecha) &&
        haTerminado(tienda, horario, fecha),
    )
    .sort(porHora)
    .flatMap((horario) => marcaDe(tienda, horario, fecha, alumno) ?? [])
    .flatMap((marca) => (marca.hora < antesDe ? marca.Estado_Asistencia : []));
}

/**
 * Tells whether most of that day's lessons that are over had the student, or half of them and the last one. A single one may
 * have marked everybody as present.
 */
export function vinoSegunSusClases(tienda: Tienda, alumno: Alumno, fecha: Dia): boolean {
  const marcas = marcasDelDia(tienda, alumno, fecha);
  const presencias = marcas.filter(esPresencia).length;
  const ausencias = marcas.filter((estado) => estado === 'AUSENTE').length;
  return presencias > ausencias || (presencias === ausencias && esPresencia(marcas.at(-1)));
}

/** Tells whether a student was in the last of a day's lessons that are over and had a mark of him, be it before an hour. */
export const estuvoEnClase = (tienda: Tienda, alumno: Alumno, fecha = tienda.reloj.hoy(), antesDe?: Hora): boolean =>
  esPresencia(marcasDelDia(tienda, alumno, fecha, antesDe).at(-1));

/** Goes through the marks of these students in all their lessons, the oldest first. */
export function recorrerMarcas(
  tienda: Tienda,
  alumnos: Alumno[],
  fechas: Dia[],
  ver: (alumno: Alumno, estado: EstadoMarca, fecha: Dia, horario: HorarioClase) => void,
): void {
  const [desde = '', hasta = ''] = [fechas[0], fechas.at(-1)];
  // Who changed his class on the first day began it in the other one.
  const estancias = alumnos.flatMap((alumno) =>
    [...new Set(tienda.situacionesEntre(alumno, desde && sumarDias(desde, -1), hasta).map(claveDeClase))].map(
      (clase) => ({
        alumno,
        clase,
      }),
    ),
  );
  const porClase = new Map(agrupar(estancias, ({ clase }) => clase));
  const lecciones = [...tienda.horariosClase.values()].flatMap((horario) => {
    const inscritos = porClase.get(claveDeClase(tienda.asignacionDe(horario)));
    return inscritos ? [{ horario, inscritos }] : [];
  });
  for (const fecha of fechas)
    for (const { horario, inscritos } of lecciones) {
      if (!tienda.esLectivo(horario, fecha)) continue;
      const leer = leerLista(tienda, horario, fecha);
      for (const { alumno } of inscritos) {
        const estado = leer(alumno);
        if (estado) ver(alumno, estado, fecha, horario);
      }
    }
}

/** Lists the marks of these students in all their lessons, the oldest first. */
export function marcasEnClase(tienda: Tienda, alumnos: Alumno[], fechas: Dia[]): MarcaEnClase[] {
  const marcas: MarcaEnClase[] = [];
  recorrerMarcas(tienda, alumnos, fechas, (alumno, estado, fecha, horario) =>
    marcas.push({ horario, alumno, fecha, estado }),
  );
  return marcas;
}
