import { html, render } from 'lit-html';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { tiraDeCifras } from '../../runtime/cifras';
import { conEspera, mensajeDe } from '../../runtime/controles';
import { descargar } from '../../runtime/descargas';
import { empezarAAbrir } from '../../runtime/dialogos/apertura';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { botonPorId, porId } from '../../runtime/elementos';
import { hoy } from '../../runtime/formato/fecha';
import { insignia } from '../../runtime/insignia';
import { type Columna, tabla } from '../../runtime/listas/tabla';
import { DIRECCION_DE_HOJA, pedirReporte, type Reporte } from '../comun/datos/asistencia-clases';
import { imprimir } from './impresion';

const tonoDe = (porcentaje: number) => (porcentaje >= 80 ? 'ok' : porcentaje >= 60 ? 'warn' : 'bad');

const COLUMNAS: Columna<Reporte['clases'][number]>[] = [
  { papel: 'nombre', titulo: 'Materia', celda: ({ materia }) => materia },
  {
    titulo: 'Grupo y horario',
    celda: ({ grupo, horario }) =>
      grupo && html`<span>${grupo} <span class="whitespace-nowrap">${horario}</span></span>`,
  },
  { titulo: 'Profesor', celda: ({ profesor }) => profesor },
  { titulo: 'Estudiantes', celda: ({ totalEstudiantes }) => totalEstudiantes },
  {
    titulo: '% Asistencia',
    celda: ({ porcentajeAsistencia }) => insignia(`${porcentajeAsistencia}%`, tonoDe(porcentajeAsistencia)),
  },
  { papel: 'estado', titulo: 'Estado', celda: ({ estado }) => estado },
];

const reporte = ({ resumen, clases }: Reporte) => html`
  ${tiraDeCifras([
    { leyenda: 'Total de Clases', valor: resumen.totalClases },
    { leyenda: 'Asistencias', valor: resumen.totalAsistencias },
    { leyenda: 'Inasistencias', valor: resumen.totalInasistencias },
  ])}
  <div class="mt-4">
    ${tabla({ columnas: COLUMNAS, filas: clases, clave: ({ horario, grupo, materia }) => `${horario} ${grupo} ${materia}` })}
  </div>`;

/** Has a button run an action, and wait meanwhile. A failure is told in a notice. */
const conAviso = (id: string, mientras: string, accion: () => Promise<void>) =>
  botonPorId(id).addEventListener('click', ({ currentTarget }) =>
    conEspera(currentTarget as HTMLButtonElement, mientras, () =>
      accion().catch((error: unknown) => {
        console.warn('[Tesmor] Reporte sin hacer:', error);
        mostrarNotificacion(mensajeDe(error), 'error');
      }),
    ),
  );

export function prepararReporte(): void {
  const panel = prepararPanel('modal-reporte');
  conAviso('btn-generar-reporte', 'Cargando datos escolares...', async () => {
    const sePuedeAbrir = empezarAAbrir();
    render(reporte(await pedirReporte()), porId('reporte-content'));
    if (sePuedeAbrir()) panel.abrir();
  });
  conAviso('btn-exportar-excel', 'Exportando...', async () => {
    await descargar({
      metodo: 'POST',
      direccion: DIRECCION_DE_HOJA,
      archivo: `reporte-asistencia-clases-${hoy()}.xlsx`,
      siSeNiega: 'Error al exportar el reporte',
    });
    mostrarNotificacion('Reporte exportado correctamente', 'success');
  });
  botonPorId('btn-imprimir-reporte').addEventListener('click', () => imprimir(porId('reporte-content')));
}
