import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { formatearFechaInput } from '../../runtime/formato/fecha';
import { nombrarGrupoYTurno } from '../../runtime/formato/grado';
import type { Hijo, Tutor } from '../comun/datos/tutores';
import { descargarHojaXml, type Fila } from '../comun/hoja-xml';

const BORDES = { color: '#E2E8F0', Bottom: 1, Left: 1, Right: 1, Top: 1 } as const;
const CELDA = { letra: { Size: 10, Color: '#1E293B' }, bordes: BORDES };
const estado = (Color: string) => ({ ...CELDA, letra: { Size: 10, Bold: 1, Color }, alinear: 'Center' }) as const;

const ESTILOS = {
  Default: { letra: { Size: 11, Color: '#000000' } },
  titulo: { letra: { Size: 15, Bold: 1, Color: '#FFFFFF' }, fondo: '#519BE9', alinear: 'Center' },
  subtitulo: { letra: { Size: 10, Bold: 1, Color: '#334155' }, fondo: '#F1F5F9', alinear: 'Left' },
  header: {
    letra: { Size: 10, Bold: 1, Color: '#FFFFFF' },
    fondo: '#3D7CC4',
    alinear: 'Center',
    ajustar: true,
    bordes: BORDES,
  },
  cell: CELDA,
  cellCenter: { ...CELDA, alinear: 'Center' },
  activo: estado('#15803D'),
  inactivo: estado('#B91C1C'),
} as const;

type Renglon = Fila<keyof typeof ESTILOS>;

const ENCABEZADOS = [
  '#',
  'Nombre completo del tutor',
  'Teléfono',
  'Correo electrónico',
  'Estado',
  'Alumnos',
  'Desglose de alumnos vinculados',
];

const desglosar = (hijos: Hijo[]): string =>
  hijos
    .map(({ nombre, control, grado, grupo, turno, parentesco, principal }) => {
      const clase = nombrarGrupoYTurno({ grado, grupo, turno });
      return `${nombre} (${control} - ${clase} - ${parentesco}${principal ? ' [Principal]' : ''})`;
    })
    .join('; ');

const renglon = ({ completo, telefono, email, activo, hijos }: Tutor, lugar: number): Renglon => ({
  alto: 22,
  celdas: [
    [lugar + 1, 'cellCenter'],
    [completo, 'cell'],
    [telefono, 'cellCenter'],
    [email, 'cell'],
    activo ? ['Activo', 'activo'] : ['Inactivo', 'inactivo'],
    [hijos.length, 'cellCenter'],
    [desglosar(hijos), 'cell'],
  ],
});

/** Saves the guardians whom the list shows, on all its pages, as a spreadsheet. */
export async function exportarPadron(tutores: readonly Tutor[]): Promise<void> {
  if (!tutores.length) {
    await abrirDialogo({
      icono: 'warning',
      titulo: 'Sin datos para exportar',
      texto: 'No hay registros de tutores en la vista actual para generar el archivo Excel.',
    });
    return;
  }
  const ahora = enLaEscuela();
  const fecha = formatearFechaInput(ahora);
  const vinculos = tutores.reduce((suma, { hijos }) => suma + hijos.length, 0);
  const emision = `Fecha de emisión: ${fecha} ${ahora.toTimeString().slice(0, 5)}`;
  descargarHojaXml<keyof typeof ESTILOS>({
    archivo: `padron_tutores_tesmor_${fecha}.xls`,
    nombre: 'Padrón de tutores',
    estilos: ESTILOS,
    encabezado: 4,
    anchos: [40, 230, 110, 200, 80, 80, 340],
    filas: [
      { alto: 36, deLadoALado: true, celdas: [['TESMOR — Padrón institucional de tutores', 'titulo']] },
      {
        alto: 22,
        deLadoALado: true,
        celdas: [
          [`${emision}  |  Total tutores: ${tutores.length}  |  Vínculos con alumnos: ${vinculos}`, 'subtitulo'],
        ],
      },
      { alto: 8, celdas: [['', 'Default']] },
      { alto: 26, celdas: ENCABEZADOS.map((texto) => [texto, 'header']) },
      ...tutores.map(renglon),
    ],
  });
  mostrarNotificacion('Archivo exportado', 'success', {
    texto: `Se exportaron ${tutores.length} tutores con éxito en formato Excel.`,
  });
}
