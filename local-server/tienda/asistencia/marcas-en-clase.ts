import { agrupar } from '../../../src/runtime/agrupar';
import { escribirDiaYMes } from '../../../src/runtime/formato/fecha';
import type { EstadoMarca, Marca } from '../../modelo/asistencia';
import type { HorarioClase } from '../../modelo/horarios';
import { type Alumno, type Clase, claveDeClase, type Dia, type Hora } from '../../modelo/tipos';
import { recordar } from '../../recordar';
import { diaSemana, hora, sumarDias } from '../../reloj';
import { fueTrasladado } from '../personas/padron';
import { mismaClase, porHora, type Tienda } from '../tienda';
import { haTerminado, leccionDada, leerLista, marcaDe } from './asistencia';
import { idClase } from './id-de-clase';
import { estaJustificado } from './justificaciones';
import { tienePasado } from './pasado-simulado';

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

/** Tells whether a lesson had the student. */
export const loTuvo = ({ estado }: Pick<MarcaEnClase, 'estado'>): boolean => esPresencia(estado);

/** Minutes that a roll has to rest: slips are corrected sooner. */
export const REPOSO = 5;

/**
 * Reads the rolls of a day: a student's marks in his lessons, the first one first, or those alone that were over by an hour. A mark
 * counts once its lesson is over, and one of presence as soon as it rests.
 */
export function leerDiaEnClase(tienda: Tienda, fecha: Dia): (alumno: Alumno, hasta?: Hora) => MarcaEnClase[] {
  const dia = diaSemana(fecha);
  const reposa = hora(new Date(tienda.reloj.ahora().getTime() - REPOSO * 60_000));
  const conLista = [...tienda.horariosClase.values()].filter(
    (horario) => horario.Dia_Semana === dia && leccionDada(tienda, horario, fecha),
  );
  const siguen = new Set(conLista.filter((horario) => !haTerminado(tienda, horario, fecha)));
  const porClase = new Map(agrupar(conLista, (horario) => claveDeClase(tienda.asignacionDe(horario))));
  return (alumno, hasta = '24:00') =>
    clasesEntre(tienda, alumno, fecha, fecha)
      .flatMap((clase) => porClase.get(clase) ?? [])
      .filter((horario) => horario.Hora_Fin <= hasta && tienda.estaEnLista(horario, fecha, alumno))
      .sort(porHora)
      .flatMap((horario) => {
        const marca = marcaDe(tienda, horario, fecha, alumno);
        const estado = marca?.Estado_Asistencia;
        const cuenta = !siguen.has(horario) || (esPresencia(estado) && marca && marca.hora <= reposa);
        return estado && cuenta ? { horario, alumno, fecha, estado } : [];
      });
}

/**
 * Tells by a day's marks whether the student came: most of the lessons had him, or half of them and the last one. A single one
 * may have marked everybody as present. Without a mark of him they tell nothing.
 */
export function vinoSegunSusClases(marcas: Pick<MarcaEnClase, 'estado'>[]): boolean | undefined {
  const presencias = marcas.filter(loTuvo).length;
  const ausencias = marcas.filter(({ estado }) => estado === 'AUSENTE').length;
  if (!presencias && !ausencias) return undefined;
  return presencias > ausencias || (presencias === ausencias && esPresencia(marcas.at(-1)?.estado));
}

/** Tells whether lessons leave no doubt that a student was missing: most of two or more have missed him, and the last one. */
export const faltoSegunSusClases = (marcas: MarcaEnClase[]): boolean =>
  marcas.length > 1 && !marcas.slice(-1).some(loTuvo) && !vinoSegunSusClases(marcas);

/**
 * Tells the same of who is excused, or missing as the office has it: a letter may be for one lesson, and who is ill at home may have one
 * hasty mark. Excused absences are absences.
 */
export function vinoDeTodosModos(marcas: MarcaEnClase[]): boolean {
  const sinJustificar = marcas.map(
    ({ estado }) => ({ estado: estado === 'JUSTIFICADO' ? 'AUSENTE' : estado }) as const,
  );
  return marcas.filter(loTuvo).length > 1 && vinoSegunSusClases(sinJustificar) === true;
}

/**
 * Lists who was missing in a lesson that is over, as nobody has marked him. That holds only where those who came have their
 * marks: else the roll was not taken, waits on a phone, or names the missing alone. Nor does it say anything of who was enrolled
 * or moved that day.
 */
export function faltaronSinMarca(tienda: Tienda, horario: HorarioClase, fecha: Dia): Alumno[] {
  if (!leccionDada(tienda, horario, fecha) || !haTerminado(tienda, horario, fecha)) return [];
  const leer = leerLista(tienda, horario, fecha);
  const alumnos = tienda
    .alumnosDe(tienda.asignacionDe(horario), fecha, horario.Hora_Fin)
    .filter((alumno) => tienda.leTocaba(horario, fecha, alumno));
  const sinMarca = alumnos.filter((alumno) => !leer(alumno));
  const vinieron = alumnos.filter((alumno) => esPresencia(leer(alumno)));
  if (vinieron.length < sinMarca.length) return [];
  return sinMarca.filter(
    (alumno) =>
      tienePasado(tienda, alumno, fecha) &&
      !estaJustificado(tienda, alumno, fecha) &&
      !fueTrasladado(tienda, alumno, fecha),
  );
}

/**
 * Reads whom a class's lessons of a day have left without a mark while teachers marked others as present by hand. Where a class has only
 * read a code, who came without a phone has no mark either.
 */
export function leerFaltasSinMarca(tienda: Tienda, fecha: Dia): (clase: Clase) => Set<Alumno> {
  const aMano = ({ Estado_Asistencia, metodo }: Marca) => esPresencia(Estado_Asistencia) && metodo === 'MANUAL';
  const dia = diaSemana(fecha);
  const lecciones = [...tienda.horariosClase.values()].filter(({ Dia_Semana, Id_Horario_Clase }) => {
    const marcas = Dia_Semana === dia && tienda.marcas.get(idClase(Id_Horario_Clase, fecha));
    return marcas && [...marcas.values()].some(aMano);
  });
  return recordar((clase) => {
    const suyas = lecciones.filter((horario) => mismaClase(clase, tienda.asignacionDe(horario)));
    return new Set(suyas.flatMap((horario) => faltaronSinMarca(tienda, horario, fecha)));
  });
}

/** Lists the classes that a student had in these days. Who changed his on the first one began it in the other. */
export const clasesEntre = (tienda: Tienda, alumno: Alumno, desde: Dia, hasta: Dia): string[] => [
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

/** Names a lesson by its subject, day and hour: people may read of it on another day. */
export const enClase = (tienda: Tienda, horario: HorarioClase, fecha: Dia) =>
  `${tienda.materiaDe(tienda.asignacionDe(horario).Id_Materia)} (${escribirDiaYMes(fecha)}, ${horario.Hora_Inicio})`;
