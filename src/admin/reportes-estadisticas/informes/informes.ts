import { conEspera } from '../../../runtime/controles';
import { descargarEnlace } from '../../../runtime/descargas';
import { resolveApiUrl } from '../../../runtime/direcciones/resolver';
import { porId } from '../../../runtime/elementos';
import { alPrimerClic } from '../../../runtime/segundo-clic';
import { DIRECCIONES_DE_EXPORTACION } from '../../comun/datos/reportes';
import { avisar } from '../avisar';
import { leerConsulta } from '../consulta';
import { leerModo } from '../modo';
import { generarReporteGeneral } from './general';
import { generarReporteGrupo } from './grupo';
import { exportarExcel } from './hoja';
import type { TipoDeInforme } from './informe';
import { prepararBusqueda } from './kardex';
import { exportarPDF } from './pdf';

const FUNCIONES = { exportarPDF, exportarExcel };

/** Functions that this page offers to others under plain names. */
export type FuncionesDeReportes = typeof FUNCIONES;

/** Has the server make a file of the records behind the figures. Nothing shows until it is there. */
function exportarDatos(): void {
  descargarEnlace(resolveApiUrl(`${DIRECCIONES_DE_EXPORTACION[leerModo()]}?${leerConsulta()}`));
  avisar('Preparando el archivo...', 'info', 'La descarga empieza en cuanto está listo.');
}

const botonEn = ({ target }: Event) => (target instanceof Element ? target.closest('button') : null);

/** Prepares the cards that open a report, and the buttons of an open one. */
export function prepararInformes(alVolver: () => unknown): void {
  const INFORMES: Record<string, () => unknown> = {
    general: generarReporteGeneral,
    alumno: prepararBusqueda(),
    grupo: generarReporteGrupo,
    exportar: exportarDatos,
  };
  for (const tarjeta of document.querySelectorAll<HTMLElement>('[data-report]'))
    tarjeta.addEventListener(
      'click',
      alPrimerClic(() => INFORMES[tarjeta.dataset.report ?? '']?.()),
    );

  porId('reporte-especifico').addEventListener('click', (evento) => {
    const pulsado = botonEn(evento);
    const tipo = pulsado?.dataset.tipo as TipoDeInforme;
    if (pulsado?.dataset.action === 'export-pdf') void conEspera(pulsado, 'Generando...', () => exportarPDF(tipo));
    if (pulsado?.dataset.action === 'export-excel') void conEspera(pulsado, 'Exportando...', () => exportarExcel(tipo));
    if (pulsado?.id === 'btn-volver-dashboard') alVolver();
  });
  Object.assign(window, FUNCIONES);
}
