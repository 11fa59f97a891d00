import { agrupar } from '../../../src/runtime/agrupar';
import type { EstadoMarca } from '../../modelo/asistencia';
import type { HorarioClase } from '../../modelo/horarios';
import type { Alumno, Dia } from '../../modelo/tipos';
import { diaSemana, sumarDias } from '../../reloj';
import { claveDeClase, porHora, type Tienda } from '../tienda';
import { leerLista, sesionDe } from './asistencia';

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
function marcasDelDia(tienda: Tienda, alumno: Alumno, fecha: Dia): EstadoMarca[] {
  const dia = diaSemana(fecha);
  return [...tienda.horariosClase.values()]
    .filter(
      (horario) =>
        horario.Dia_Semana === dia &&
        tienda.estaEnLista(horario, fecha, alumno) &&
        sesionDe(tienda, horario, fecha)?.clase_cerrada,
    )
    .sort(porHora)
    .flatMap((horario) => leerLista(tienda, horario, fecha)(alumno) ?? []);
}

/**
 * Tells whether a student came that day: most of the lessons that are over had him, or half of them and the last one. A single
 * one may have marked everybody as present. Without a mark of him they tell nothing.
 */
export function vinoSegunSusClases(tienda: Tienda, alumno: Alumno, fecha: Dia): boolean | undefined {
  const marcas = marcasDelDia(tienda, alumno, fecha);
  const presencias = marcas.filter(esPresencia).length;
  const ausencias = marcas.filter((estado) => estado === 'AUSENTE').length;
  if (!presencias && !ausencias) return undefined;
  return presencias > ausencias || (presencias === ausencias && esPresencia(marcas.at(-1)));
}

/** Tells whether a student was in the last of today's lessons that are over and have a mark of him. */
export const estuvoEnClase = (tienda: Tienda, alumno: Alumno): boolean =>
  esPresencia(marcasDelDia(tienda, alumno, tienda.reloj.hoy()).at(-1));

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
