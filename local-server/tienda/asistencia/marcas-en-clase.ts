import { agrupar } from '../../../src/runtime/agrupar';
import type { EstadoMarca, Marca } from '../../modelo/asistencia';
import type { HorarioClase } from '../../modelo/horarios';
import { type Alumno, claveDeClase, type Dia, type Hora } from '../../modelo/tipos';
import { diaSemana, hora, sumarDias } from '../../reloj';
import { porHora, type Tienda } from '../tienda';
import { haTerminado, leerLista, marcaDe, sesionDe } from './asistencia';
import { idClase } from './historia';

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

/** Lists a day's lessons whose roll was opened. */
function leccionesConLista(tienda: Tienda, fecha: Dia): HorarioClase[] {
  const dia = diaSemana(fecha);
  return [...tienda.horariosClase.values()].filter(
    (horario) => horario.Dia_Semana === dia && sesionDe(tienda, horario, fecha),
  );
}

/**
 * Reads the rolls of a day's lessons that are over: a student's marks in his, the first lesson's first, or those alone that he
 * had before an hour.
 */
export function leerDiaEnClase(tienda: Tienda, fecha: Dia): (alumno: Alumno, antesDe?: Hora) => EstadoMarca[] {
  const terminadas = leccionesConLista(tienda, fecha)
    .filter((horario) => haTerminado(tienda, horario, fecha))
    .sort(porHora);
  const porClase = new Map(agrupar(terminadas, (horario) => claveDeClase(tienda.asignacionDe(horario))));
  return (alumno, antesDe = '24:00') =>
    clasesEntre(tienda, alumno, fecha, fecha)
      .flatMap((clase) => porClase.get(clase) ?? [])
      .filter((horario) => tienda.estaEnLista(horario, fecha, alumno))
      .sort(porHora)
      .flatMap((horario) => marcaDe(tienda, horario, fecha, alumno) ?? [])
      .flatMap((marca) => (marca.hora < antesDe ? marca.Estado_Asistencia : []));
}

/**
 * Tells by a day's marks whether the student came: most of the lessons had him, or half of them and the last one. A single one
 * may have marked everybody as present. Without a mark of him they tell nothing.
 */
export function vinoSegunSusClases(marcas: EstadoMarca[]): boolean | undefined {
  const presencias = marcas.filter(esPresencia).length;
  const ausencias = marcas.filter((estado) => estado === 'AUSENTE').length;
  if (!presencias && !ausencias) return undefined;
  return presencias > ausencias || (presencias === ausencias && esPresencia(marcas.at(-1)));
}

/**
 * Tells the same of an excused day, on which absences read as excused: the letter may be for one lesson. Whoever is ill at home may
 * have one hasty mark.
 */
export function vinoAunqueJustificado(marcas: EstadoMarca[]): boolean {
  const sinJustificar = marcas.map((estado) => (estado === 'JUSTIFICADO' ? 'AUSENTE' : estado));
  return marcas.filter(esPresencia).length > 1 && vinoSegunSusClases(sinJustificar) === true;
}

/** Milliseconds that a roll has to rest: slips are corrected sooner. */
export const REPOSO = 5 * 60_000;

/** Gives the students who are in class at this moment, by a mark that rests. */
export function quienesEstanEnClase(tienda: Tienda): Set<number> {
  const hoy = tienda.reloj.hoy();
  const hasta = hora(new Date(tienda.reloj.ahora().getTime() - REPOSO));
  const marcas = leccionesConLista(tienda, hoy)
    .filter((horario) => !haTerminado(tienda, horario, hoy))
    .flatMap((horario) => [...(tienda.marcas.get(idClase(horario.Id_Horario_Clase, hoy))?.values() ?? [])]);
  return new Set(
    marcas.flatMap((marca) => (esPresencia(marca.Estado_Asistencia) && marca.hora <= hasta ? marca.Id_Alumnado : [])),
  );
}

/**
 * Gives the classes in which a teacher has marked students as present by hand, in a lesson of today that is over. A class that has
 * only read a code has no marks of who came without a phone.
 */
export function clasesConListaAMano(tienda: Tienda): Set<string> {
  const hoy = tienda.reloj.hoy();
  const aMano = ({ Estado_Asistencia, metodo, copiadaDe }: Marca) =>
    esPresencia(Estado_Asistencia) && metodo === 'MANUAL' && copiadaDe === undefined;
  const lecciones = leccionesConLista(tienda, hoy).filter(
    (horario) =>
      haTerminado(tienda, horario, hoy) &&
      [...(tienda.marcas.get(idClase(horario.Id_Horario_Clase, hoy))?.values() ?? [])].some(aMano),
  );
  return new Set(lecciones.map((horario) => claveDeClase(tienda.asignacionDe(horario))));
}

/** Gives a student's mark in the last of a day's lessons that are over and had one of him before an hour. */
export const ultimaMarca = (tienda: Tienda, alumno: Alumno, fecha: Dia, antesDe: Hora): EstadoMarca | undefined =>
  leerDiaEnClase(tienda, fecha)(alumno, antesDe).at(-1);

/** Lists the classes that a student had in these days. Who changed his on the first one began it in the other. */
const clasesEntre = (tienda: Tienda, alumno: Alumno, desde: Dia, hasta: Dia): string[] => [
  ...new Set(tienda.situacionesEntre(alumno, desde && sumarDias(desde, -1), hasta).map(claveDeClase)),
];

/** Goes through the marks of these students in all their lessons, the oldest first. */
export function recorrerMarcas(
  tienda: Tienda,
  alumnos: Alumno[],
  fechas: Dia[],
  ver: (alumno: Alumno, estado: EstadoMarca, fecha: Dia, horario: HorarioClase) => void,
): void {
  const [desde = '', hasta = ''] = [fechas[0], fechas.at(-1)];
  const estancias = alumnos.flatMap((alumno) =>
    clasesEntre(tienda, alumno, desde, hasta).map((clase) => ({ alumno, clase })),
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

/** Lists the day's lessons that had the student, the first one first. */
export const clasesQueLoTuvieron = (tienda: Tienda, alumno: Alumno, fecha: Dia): HorarioClase[] =>
  marcasEnClase(tienda, [alumno], [fecha])
    .flatMap(({ horario, estado }) => (esPresencia(estado) ? horario : []))
    .sort(porHora);
