/*
 * Turns the roll of the open class into rows for a spreadsheet and hands them over for download.
 * `contenido` reads the whole state in one go, before anything is awaited, so the rows, the totals
 * and the file name belong to the same class and day.
 */
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { formatearFechaInput } from '../../../runtime/formato/fecha';
import { textoGradoYGrupo } from '../../comun/datos/clases';
import { descargarExcel } from '../../comun/excel';
import { totales } from '../acta/totales';
import { estadoDe, state } from '../estado';
import { alumnosPorNumero } from '../filas/orden';

/**
 * Column widths, in the order of the heading row: number, id, name and mark.
 */
const ANCHOS = [5, 16, 35, 22];

/** Gives the sheet's rows and the parts of its file name. */
function contenido() {
  const clase = state.claseSeleccionada;
  const materia = clase?.materia ?? 'Sin materia';
  const grupo = clase ? textoGradoYGrupo(clase) : '';
  const fecha = formatearFechaInput(state.fechaSeleccionada);
  // Pairs of title and count, split below into two rows so that each count stands under its title.
  const resumen = totales();
  const filas = [
    ['TESMOR — Pase de Lista'],
    [],
    ['Materia', materia, '', 'Grupo', grupo],
    ['Profesor', clase?.profesor || state.profesorNombre || 'N/A', '', 'Fecha', fecha],
    [],
    ['#', 'ID Alumno', 'Nombre Completo', 'Estado de Asistencia'],
    ...alumnosPorNumero().map((alumno, i) => [i + 1, alumno.id, alumno.nombre, estadoDe(alumno) ?? 'SIN MARCAR']),
    [],
    ['RESUMEN'],
    resumen.map(([titulo]) => titulo),
    resumen.map(([, cuantos]) => cuantos),
  ];
  return { filas, nombre: ['Pase_Lista', materia, grupo, fecha] };
}

/** Downloads the roll as a spreadsheet, with marks that are not saved yet. */
export async function exportarExcelPaseLista(): Promise<void> {
  // Leaves before `contenido`, so no sheet without students is made.
  if (state.alumnos.length === 0)
    return mostrarNotificacion('No hay alumnos para exportar. Selecciona una clase primero.', 'warning');
  const { filas, nombre } = contenido();
  // The heading is the sixth row, counting from one and with the blank ones. A row added above it
  // has to raise this number.
  await descargarExcel(nombre, { nombre: 'Pase de Lista', filas, encabezado: 6, anchos: ANCHOS });
}
