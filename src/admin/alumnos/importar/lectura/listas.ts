// Parts the lists that stand in one sheet, beside or below one another, each under headings of its own.
import {
  type Celdas,
  type Encabezado,
  encabezadosDe,
  nombraAlAlumno,
  nombraLasDe,
  type Titulo,
  textoEn,
} from './titulos';

/** List within a sheet. The other lists are empty there: rows and columns keep their places. */
interface Parte {
  filas: Celdas;
  /** Place of its headings. */
  fila: number;
  columna: number;
  /** What stands above them: "1° B", "BAJAS". */
  arriba: string;
}

const cuantasDicen = (fila: Celdas[number] = []): number => fila.filter((celda) => celda !== '').length;

/** Tells whether a heading is that of what tells students apart. */
const esClave = ({ campo, bloque }: Titulo): boolean => !bloque && (campo === 'Nro_de_Control' || campo === 'curp');

/** Gives the numbers that a row has under such headings, each in its place: "A1", but not "1°" or "PROMEDIO". */
const clavesEn = (celdas: Celdas[number] | undefined, { titulos }: Encabezado): string[] =>
  titulos.map((titulo, lugar) => (esClave(titulo) && /^\S+\d\S*$/.exec(textoEn(celdas, lugar))?.[0]) || '');

/**
 * Gives the columns in which lists begin beside one another: the first headings come again, and other students stand
 * below. Beside the same ones there are their marks, or their parents.
 */
function comienzos(filas: Celdas, encabezado: Encabezado): number[] {
  const { titulos } = encabezado;
  const primero = titulos.findIndex(({ escrito }) => escrito);
  const loQueNombra = (lugar: number) => titulos[lugar]?.campo ?? titulos[lugar]?.escrito; // "ALUMNOS DE 1° A"
  const lugares = [...titulos.keys()].filter(
    (lugar) =>
      lugar > primero &&
      titulos[lugar]?.escrito === titulos[primero]?.escrito &&
      loQueNombra(lugar + 1) === loQueNombra(primero + 1),
  );
  const hayOtros = (desde: number, hasta?: number) =>
    filas.slice(encabezado.lugar + 1).some((celdas) => {
      const claves = clavesEn(celdas, encabezado);
      return claves.slice(desde, hasta).some((una) => una && !claves.slice(0, desde).includes(una));
    });
  const numera = (lugar: number) => !titulos[lugar]?.escrito && Number(textoEn(filas[encabezado.lugar + 1], lugar)) > 0;
  return [
    0,
    ...lugares
      .filter((lugar, cual) => hayOtros(lugar, lugares[cual + 1]))
      .map((lugar) => (numera(lugar - 1) ? lugar - 1 : lugar)), // the group's name stands above "#"
  ];
}

/** Heading with the students below it. */
interface Tramo extends Encabezado {
  /** Place of the row below the last one. */
  hasta: number;
}

/** Finds the row below a heading's last student: from there on a line may name the next group. */
function dondeAcaban(filas: Celdas, encabezado: Encabezado, siguiente?: Encabezado): number {
  if (!siguiente) return filas.length;
  const esAlumno = (celdas?: Celdas[number]) => cuantasDicen(celdas) > 1 && clavesEn(celdas, encabezado).some(Boolean);
  let hasta = siguiente.lugar;
  while (hasta > encabezado.lugar + 1 && !esAlumno(filas[hasta - 1])) hasta--;
  return hasta;
}

/** Finds the headings of students. "MADRE" and "Alumno con beca" in a student's row, or a school's committee, are none. */
function tramosDe(filas: Celdas): Tramo[] {
  const deAlumnos = encabezadosDe(filas).filter(({ titulos }) => titulos.some(nombraAlAlumno) && titulos.some(esClave));
  const todos = deAlumnos.filter(({ lugar }, cual) => {
    const siguiente = deAlumnos[cual + 1];
    // The first of two rows that are one heading has none below, and the school's own data on a cover one.
    return !siguiente || filas.slice(lugar + 1, siguiente.lugar).filter(cuantasDicen).length > 1;
  });
  return todos.map((uno, cual) => ({ ...uno, hasta: dondeAcaban(filas, uno, todos[cual + 1]) }));
}

/** Joins the groups whose headings find their columns in the same places, wherever they stand. */
function juntarTramos(tramos: readonly Tramo[]): Tramo[][] {
  const listas: Tramo[][] = [];
  for (const uno of tramos) {
    const suya = listas.find((lista) => lista.every((otro) => nombraLasDe(uno, otro) || nombraLasDe(otro, uno)));
    if (suya) suya.push(uno);
    else listas.push([uno]);
  }
  return listas;
}

/** Parts a sheet where headings find their columns elsewhere than those above or beside them. */
export function separarListas(filas: Celdas): Parte[] {
  const todos = tramosDe(filas);
  return juntarTramos(todos).flatMap((suyos) => {
    const deOtras = todos.filter((uno) => !suyos.includes(uno));
    const inicios = new Map<number, number>();
    for (const uno of suyos)
      for (const columna of comienzos(filas, uno)) inicios.set(columna, inicios.get(columna) ?? uno.lugar);
    const columnas = [...inicios.keys()].sort((una, otra) => una - otra);
    return columnas.map((columna, lado) => {
      const hasta = columnas[lado + 1] ?? Number.POSITIVE_INFINITY;
      const suyas = filas.map((celdas, fila) => {
        const esDeOtra = deOtras.some((uno) => fila >= uno.lugar && fila < uno.hasta);
        return celdas.map((celda, lugar) => (!esDeOtra && lugar >= columna && lugar < hasta ? celda : ''));
      });
      const fila = inicios.get(columna) ?? 0;
      const lineas = suyas.slice(0, fila).map((celdas) => celdas.filter(Boolean).join(' '));
      return { filas: suyas, fila, columna, arriba: lineas.filter(Boolean).at(-1) ?? '' };
    });
  });
}
