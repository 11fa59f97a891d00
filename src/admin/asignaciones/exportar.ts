import { decirError } from '../../runtime/avisos/decir-error';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { mensajeDe } from '../../runtime/controles';
import { hoy } from '../../runtime/formato/fecha';
import type { Asignacion } from '../comun/datos/asignaciones';
import { descargarHojaXml, type Fila, type HojaXml } from '../comun/hoja-xml';
import { asignaciones } from './listas';
import { salvedadDe } from './vigencia';

const CELDA = { letra: { Size: 10, Color: '#334155' }, bordes: { color: '#E2E8F0', Bottom: 1 } } as const;

const ESTILOS = {
  Default: { letra: { Size: 11, Color: '#000000' } },
  sHeader: {
    letra: { Size: 11, Bold: 1, Color: '#FFFFFF' },
    alinear: 'Center',
    fondo: '#519BE9',
    bordes: { color: '#3d7cc4', Bottom: 2, Top: 1 },
  },
  sTitle: { letra: { Size: 16, Bold: 1, Color: '#0F172A' }, alinear: 'Left' },
  sSubtitle: { letra: { Size: 10, Italic: 1, Color: '#64748B' }, alinear: 'Left' },
  sData: { ...CELDA, alinear: 'Left' },
  sDataCenter: { ...CELDA, alinear: 'Center' },
} as const;

type Estilo = keyof typeof ESTILOS;

const ENCABEZADOS = [
  'ID Asignacion',
  'Profesor',
  'Materia',
  'Clave',
  'Grado / Semestre',
  'Grupo',
  'Turno',
  'Horas / Sem',
  'Estado',
];

const renglon = (una: Asignacion): Fila<Estilo> => ({
  alto: 20,
  celdas: [
    ...[una.id, una.profesor, una.materia, una.clave, una.grado || una.idGrado, una.grupo, una.turno].map(
      (texto): [string, Estilo] => [texto, 'sData'],
    ),
    [una.horas, 'sDataCenter'],
    [una.activa ? (salvedadDe(una) ?? 'Activo') : 'Inactivo', 'sDataCenter'],
  ],
});

/** Makes a spreadsheet of the teaching load. */
export const hojaDeCarga = (filas: readonly Asignacion[], fecha: string): HojaXml<Estilo> => ({
  archivo: `Tesmor_Plantilla_Docente_${fecha}.xls`,
  nombre: 'Plantilla Academica',
  estilos: ESTILOS,
  encabezado: 4,
  anchos: [100, 200, 200, 80, 90, 80, 90, 90, 80],
  filas: [
    { alto: 26, deLadoALado: true, celdas: [['Tesmor - Plantilla Docente y Carga Académica', 'sTitle']] },
    {
      alto: 18,
      deLadoALado: true,
      celdas: [[`Reporte generado el ${fecha} | Total registros: ${filas.length}`, 'sSubtitle']],
    },
    { alto: 20, celdas: [] },
    { alto: 24, celdas: ENCABEZADOS.map((texto) => [texto, 'sHeader']) },
    ...filas.map(renglon),
  ],
});

/** Saves all assignments, whatever the page shows of them. */
export async function exportarExcelAsignaciones(): Promise<void> {
  try {
    const filas = await asignaciones.completar();
    if (filas.length) {
      descargarHojaXml(hojaDeCarga(filas, hoy()));
      mostrarNotificacion('Plantilla exportada a Excel', 'success', { dura: 2500 });
    } else
      await abrirDialogo({
        icono: 'info',
        titulo: 'Sin datos',
        texto: 'No hay asignaciones académicas para exportar.',
      });
  } catch (error) {
    await decirError(mensajeDe(error));
  }
}
