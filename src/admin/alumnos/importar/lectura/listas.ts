// Parts the lists that stand in one sheet, beside or below one another, each under headings of its own.
import { type Celdas, type Encabezado, encabezadosDe, nombraAlAlumno, nombraLasDe } from './titulos';

/** List within a sheet. The rest of the sheet is empty there: rows and columns keep their places. */
interface Parte {
  filas: Celdas;
  /** Place of its headings. */
  fila: number;
  columna: number;
  /** What stands above them: "1° B", "BAJAS". */
  arriba: string;
}

const cuantasDicen = (fila: Celdas[number] = []): number => fila.filter((celda) => celda !== '').length;

/** Gives the columns in which lists begin beside one another: the first headings come again, and name students again. */
function comienzos({ titulos }: Encabezado): number[] {
  const primero = titulos.findIndex(({ escrito }) => escrito);
  const loQueNombra = (lugar: number) => titulos[lugar]?.campo ?? titulos[lugar]?.escrito; // "ALUMNOS DE 1° A"
  const lugares = [...titulos.keys()].filter(
    (lugar) =>
      lugar > primero &&
      titulos[lugar]?.escrito === titulos[primero]?.escrito &&
      loQueNombra(lugar + 1) === loQueNombra(primero + 1),
  );
  const todos = [0, ...lugares];
  return todos.every((lugar, cual) => titulos.slice(lugar, todos[cual + 1]).some(nombraAlAlumno)) ? todos : [0];
}

/** Gives the first row of the list that this heading begins: what stands above it may name the group. */
function primeraFila(filas: Celdas, { lugar }: Encabezado, anterior?: Encabezado): number {
  if (!anterior) return 0;
  const deAlumno = cuantasDicen(filas[anterior.lugar + 1]);
  let primera = lugar;
  while (cuantasDicen(filas[primera - 1]) < deAlumno) primera--;
  return primera;
}

/** Gives the headings of each list, one for each of its groups: all find their columns in the same places. */
function encabezadosDeListas(filas: Celdas): [Encabezado, ...Encabezado[]][] {
  const todos = encabezadosDe(filas).filter(({ titulos }) => titulos.some(nombraAlAlumno));
  const listas: [Encabezado, ...Encabezado[]][] = [];
  for (const [cual, uno] of todos.entries()) {
    const siguiente = todos[cual + 1];
    // The first of two rows that are one heading has none below, and the school's own data on a cover one.
    if (siguiente && filas.slice(uno.lugar + 1, siguiente.lugar).filter(cuantasDicen).length < 2) continue;
    const lista = listas.at(-1);
    if (lista?.every((otro) => nombraLasDe(uno, otro) || nombraLasDe(otro, uno))) lista.push(uno);
    else listas.push([uno]);
  }
  return listas;
}

/** Parts a sheet where headings find their columns elsewhere than those above or beside them. */
export function separarListas(filas: Celdas): Parte[] {
  const listas = encabezadosDeListas(filas);
  return listas.flatMap(([uno], cual) => {
    const desde = primeraFila(filas, uno, listas[cual - 1]?.[0]);
    return comienzos(uno).map((columna, lado, columnas) => {
      const hasta = columnas[lado + 1] ?? Number.POSITIVE_INFINITY;
      const esSuya = (una: number, otra: number) => una >= desde && otra >= columna && otra < hasta;
      const suyas = filas
        .slice(0, listas[cual + 1]?.[0].lugar)
        .map((celdas, una) => celdas.map((celda, otra) => (esSuya(una, otra) ? celda : '')));
      const lineas = suyas.slice(0, uno.lugar).map((celdas) => celdas.filter(Boolean).join(' '));
      return { filas: suyas, fila: uno.lugar, columna, arriba: lineas.filter(Boolean).at(-1) ?? '' };
    });
  });
}
