/*
 * Writes the school's documents as PDF: certificates, grades, attendance, group lists, debts and
 * receipts. A document is a record with a function for its sentence and, for some, one for its
 * table; both get the store and the same request. `escribirDocumento` knows nothing of the
 * contents: it calls those two and lays out heading, text, table and page footers. The class
 * helpers are shared, so a class reads alike in the sentences and the tables.
 */
import { jsPDF } from 'jspdf';
import { autoTable } from 'jspdf-autotable';
import { formatearFecha } from '../../../src/runtime/formato/fecha';
import type { Ciclo } from '../../modelo/horarios';
import { type Alumno, type Dia, dejoLaEscuela, type Situacion } from '../../modelo/tipos';
import { porCodigo } from '../../rutas/leer';
import { diasEnPuerta } from '../../tienda/asistencia/jornada';
import { boletaDe, trayectoriaDe } from '../../tienda/calificaciones';
import { libroDe, nombreDeConcepto, nombreDeMetodo, saldos, sumarPesos } from '../../tienda/cobranza/libro';
import type { Tienda } from '../../tienda/tienda';
import { nombresDeClase } from '../clase';

/** The contents asked for in a document. */
export interface Pedido {
  alumnos: Alumno[];
  /**
   * Oldest first: `periodo` takes the first and the last as the bounds, and the lists take the
   * last as their closing day. May be empty.
   */
  dias: Dia[];
  /** Tells whether somebody was in the class asked for. */
  esDeLaClase: (una: Situacion) => boolean;
  /** Names the students' class: "Primer Semestre, grupo A"; "todos los grupos" where none was asked for. */
  clase: string;
  /** The folio of a payment. */
  folio?: string;
}

interface Tabla {
  encabezados: string[];
  filas: (string | number)[][];
}

/**
 * What a document is called and how its contents are made. Where a name in `parametros` ends in
 * '?', text and table cope with its absence.
 */
interface Documento {
  id: string;
  nombre: string;
  descripcion: string;
  categoria: string;
  icono: string;
  parametros: string[];
  texto: (tienda: Tienda, pedido: Pedido) => string;
  tabla?: (tienda: Tienda, pedido: Pedido) => Tabla;
}

function grupoDe(tienda: Tienda, situacion: Situacion): string {
  const { NomGrado, Grupo } = nombresDeClase(tienda, situacion);
  // Without a group the grade is left out too, and `claseDe` then adds no shift.
  return Grupo ? `${NomGrado} ${Grupo}` : 'sin grupo asignado';
}

function claseDe(tienda: Tienda, situacion: Situacion): string {
  const { Grupo, Turno } = nombresDeClase(tienda, situacion);
  return `${grupoDe(tienda, situacion)}${Grupo ? `, turno ${Turno}` : ''}`;
}

export function nombrarClase(tienda: Tienda, { grado, grupo, turno }: Record<string, string | undefined>): string {
  const { Grupo } = porCodigo(tienda.grupos, grupo) ?? {};
  const { Turno } = porCodigo(tienda.turnos, turno) ?? {};
  const partes = [porCodigo(tienda.grados, grado)?.NomGrado, Grupo && `grupo ${Grupo}`, Turno && `turno ${Turno}`];
  return partes.filter(Boolean).join(', ') || 'todos los grupos';
}

/**
 * `clase` falls back to the student's present situation, also when a caller passes undefined
 * outright. Without a student the text is empty.
 */
const nombrar = (tienda: Tienda, alumno: Alumno | undefined, clase: Situacion | undefined = alumno) =>
  alumno && clase
    ? `${alumno.Nombre_Completo}, número de control ${alumno.Nro_de_Control}, ${claseDe(tienda, clase)}`
    : '';

/** Gives the class that a student had in a cycle: he may have gone up a grade since it ended. */
function claseDelCiclo(tienda: Tienda, alumno: Alumno, { Fecha_Fin }: Ciclo): Situacion {
  // Looks at the last day of the cycle. If the student was not active by then, his present
  // situation stands in for it.
  const alFinal = tienda.situacionEn(alumno, Fecha_Fin);
  return alFinal.Estado_Alu === 'Activo' ? alFinal : alumno;
}

const periodo = ({ dias }: Pedido) => (dias.length ? `del ${dias[0]} al ${dias.at(-1)}` : 'en este ciclo');

const pesos = (monto: number) => monto.toLocaleString('es-MX', { style: 'currency', currency: 'MXN' });

export const DOCUMENTOS: Documento[] = [
  {
    id: 'constancia_estudios',
    nombre: 'Constancia de estudios',
    descripcion: 'Acredita que el alumno está inscrito en el ciclo escolar.',
    categoria: 'General',
    icono: 'file-signature',
    parametros: ['idAlumnado'],
    texto(tienda, { alumnos: [alumno] }) {
      // Whoever has left gets the certificate in the past tense, for the cycle of the first entry
      // in his grades, and not for the active one.
      const seFue = alumno !== undefined && dejoLaEscuela(alumno);
      // Either way the id may be undefined, with no grades or no active cycle. Then no cycle is
      // found, and the sentence ends without naming one.
      const idCiclo = seFue ? boletaDe(tienda, alumno)[0]?.periodo.Id_Ciclo : tienda.cicloActivo()?.Id_Ciclo;
      const ciclo = tienda.ciclos.find(({ Id_Ciclo }) => Id_Ciclo === idCiclo);
      const inscrito = `${seFue ? 'estuvo' : 'está'} ${alumno?.Sexo === 'M' ? 'inscrita' : 'inscrito'} en este plantel`;
      // Stays undefined without a student or a cycle, which makes `nombrar` use the present class.
      const clase = alumno && ciclo && claseDelCiclo(tienda, alumno, ciclo);
      return `Se hace constar que ${nombrar(tienda, alumno, clase)}, ${inscrito}${ciclo ? ` en el ${ciclo.Nombre_Ciclo}` : ''}.`;
    },
  },
  {
    id: 'boleta',
    nombre: 'Boleta de calificaciones',
    descripcion: 'Calificaciones publicadas de un alumno, por materia y periodo.',
    categoria: 'Calificaciones',
    icono: 'award',
    parametros: ['idAlumnado'],
    texto: (tienda, { alumnos: [alumno] }) => `Calificaciones de ${nombrar(tienda, alumno)}.`,
    // One row for a subject and period, with the group the student had then rather than today's.
    // Grades show one decimal, so 9 is written 9.0.
    tabla: (tienda, { alumnos: [alumno] }) => ({
      encabezados: ['Ciclo', 'Grupo', 'Materia', 'Periodo', 'Calificación'],
      filas: (alumno ? trayectoriaDe(tienda, alumno) : []).map(({ materia, periodo, clase, calificacion }) => [
        tienda.ciclos.find(({ Id_Ciclo }) => Id_Ciclo === periodo.Id_Ciclo)?.Nombre_Ciclo ?? '',
        grupoDe(tienda, clase),
        materia.Nombre_Materia,
        periodo.Nombre,
        calificacion.toFixed(1),
      ]),
    }),
  },
  {
    id: 'reporte_asistencia',
    nombre: 'Reporte de asistencia',
    descripcion: 'Entradas y faltas de un alumno, de un grupo o del plantel en un periodo.',
    categoria: 'Asistencia',
    icono: 'calendar-check',
    parametros: ['idAlumnado?', 'idGrupo?', 'fechaInicio', 'fechaFin'],
    // A single student is named in full, even if he is the only one of a group; otherwise the
    // sentence names the class.
    texto: (tienda, pedido) =>
      pedido.alumnos.length === 1
        ? `Asistencia de ${nombrar(tienda, pedido.alumnos[0])} ${periodo(pedido)}.`
        : `Asistencia de ${pedido.clase} ${periodo(pedido)}.`,
    tabla: (tienda, { alumnos, dias, esDeLaClase }) => ({
      encabezados: ['No. control', 'Alumno', 'Clase', 'Días', 'Faltas'],
      filas: alumnos.map((alumno) => {
        // Keeps the days on which the student was in the class asked for. Somebody who changed
        // groups after 6 of 10 days has 6 days in the old group's report, and absences outside
        // them do not count there.
        const suyos = diasEnPuerta(tienda, [alumno], dias).filter(({ fecha }) =>
          esDeLaClase(tienda.situacionEn(alumno, fecha)),
        );
        const faltas = suyos.filter(({ estado }) => estado === 'FALTA').length;
        // The class as of the last day counted, or as of today if no day was left.
        const clase = claseDe(tienda, tienda.situacionEn(alumno, suyos.at(-1)?.fecha ?? tienda.reloj.hoy()));
        return [alumno.Nro_de_Control, alumno.Nombre_Completo, clase, suyos.length, faltas];
      }),
    }),
  },
  {
    id: 'lista_grupo',
    nombre: 'Lista de grupo',
    descripcion: 'Nombres y números de control para firmar, con las fechas que se indiquen.',
    categoria: 'General',
    icono: 'list-check',
    parametros: ['idGrupo', 'fechaInicio?', 'fechaFin?'],
    texto: (_, pedido) => `Alumnos de ${pedido.clase} ${periodo(pedido)}.`,
    // Whoever has left the group by the last day is no longer on its list.
    tabla: (tienda, { alumnos, dias, esDeLaClase }) => ({
      encabezados: ['No. control', 'Alumno', 'Clase', 'Firma'],
      filas: alumnos.flatMap((uno) => {
        // Judges membership on the last day asked for, or today when no dates were given.
        const situacion = tienda.situacionEn(uno, dias.at(-1) ?? tienda.reloj.hoy());
        const estaEnLista = situacion.Estado_Alu === 'Activo' && esDeLaClase(situacion);
        // The empty last cell is the space for the signature.
        return estaEnLista ? [[uno.Nro_de_Control, uno.Nombre_Completo, claseDe(tienda, situacion), '']] : [];
      }),
    }),
  },
  {
    id: 'adeudos',
    nombre: 'Relación de adeudos',
    descripcion: 'Cargos pendientes de pago.',
    categoria: 'Cobranza',
    icono: 'file-invoice-dollar',
    parametros: ['idGrupo?'],
    texto: (_, { clase }) => `Cargos pendientes de ${clase}.`,
    // Who has left still owes.
    tabla: (tienda, { esDeLaClase }) => ({
      encabezados: ['Alumno', 'Clase', 'Concepto', 'Vence', 'Pendiente'],
      filas: saldos(tienda).flatMap(({ Id_Alumnado, Concepto, Fecha_Vencimiento, pendiente }) => {
        const alumno = tienda.alumnos.get(Id_Alumnado);
        // Goes by the class the student has now, not the one he had when the charge was made.
        // Settled charges are skipped.
        if (!alumno || pendiente <= 0 || !esDeLaClase(alumno)) return [];
        // A student who has left is marked with his state, as in "Nombre (Baja)", since his row
        // stands among those of current students.
        const nombre = `${alumno.Nombre_Completo}${dejoLaEscuela(alumno) ? ` (${alumno.Estado_Alu})` : ''}`;
        return [[nombre, claseDe(tienda, alumno), Concepto, Fecha_Vencimiento ?? '', pesos(pendiente)]];
      }),
    }),
  },
];

/** Asked for beside a payment, not in the list of documents. */
export const RECIBO: Documento = {
  id: 'recibo_pago',
  nombre: 'Recibo oficial de pago',
  descripcion: 'Comprobante de un pago.',
  categoria: 'Cobranza',
  icono: 'receipt',
  parametros: ['folio'],
  texto: (_, { folio }) => `Comprobante ${folio}.`,
  tabla(tienda, { folio }) {
    // A folio can cover several payments: each gets a row, and the closing row adds them up.
    const pagos = libroDe(tienda).pagos.filter(({ Folio }) => Folio === folio);
    return {
      encabezados: ['Alumno', 'Concepto', 'Método', 'Fecha', 'Monto'],
      filas: [
        ...pagos.map((pago) => [
          tienda.alumnos.get(pago.Id_Alumnado)?.Nombre_Completo ?? '',
          nombreDeConcepto(tienda, pago),
          nombreDeMetodo(tienda, pago),
          pago.fecha.slice(0, 10),
          pesos(pago.Monto),
        ]),
        ['', '', '', 'Total', pesos(sumarPesos(pagos, ({ Monto }) => Monto))],
      ],
    };
  },
};

/**
 * Millimetres, the unit jsPDF works in unless told otherwise. It holds for both sides, so the text
 * is as wide as the page less 40.
 */
const MARGEN = 20;

/**
 * The order matters. The text is measured before the table is placed, and the table may add pages,
 * so the footers come last.
 */
export function escribirDocumento(tienda: Tienda, documento: Documento, pedido: Pedido): Buffer {
  const hoja = new jsPDF({ format: 'letter' });
  const ancho = hoja.internal.pageSize.getWidth() - 2 * MARGEN;
  hoja.setFontSize(11).text(tienda.escuela.fullName, MARGEN, 20, { maxWidth: ancho });
  hoja.setFontSize(17).text(documento.nombre, MARGEN, 32);
  // Breaks lines by the font size in force, so the size has to be set before the split.
  const texto: string[] = hoja.setFontSize(11).splitTextToSize(documento.texto(tienda, pedido), ancho);
  hoja.text(texto, MARGEN, 44);
  const tabla = documento.tabla?.(tienda, pedido);
  // Starts below the sentence, with 5 mm for a line of it: three lines put the table at 63. A row
  // that does not fit moves to the next page whole.
  if (tabla)
    autoTable(hoja, {
      startY: 48 + texto.length * 5,
      margin: MARGEN,
      rowPageBreak: 'avoid',
      head: [tabla.encabezados],
      body: tabla.filas,
    });
  // Read after the table is drawn, or "de N" would miss the pages it added.
  const paginas = hoja.getNumberOfPages();
  const alto = hoja.internal.pageSize.getHeight();
  hoja.setFontSize(9).setTextColor(80);
  // Goes back to each page in turn. The text is aligned to the right margin, 10 mm above the lower
  // edge.
  for (let pagina = 1; pagina <= paginas; pagina++)
    hoja
      .setPage(pagina)
      .text(`${formatearFecha(tienda.reloj.hoy())} · Página ${pagina} de ${paginas}`, MARGEN + ancho, alto - 10, {
        align: 'right',
      });
  return Buffer.from(hoja.output('arraybuffer'));
}
