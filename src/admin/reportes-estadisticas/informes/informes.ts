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

/** What this page offers to others under plain names. */
export type FuncionesDeReportes = typeof FUNCIONES;

/** The server makes a file of what the active mode's figures were counted from. Nothing is seen of that until it is there. */
function exportarDatos(): void {
  descargarEnlace(resolveApiUrl(`${DIRECCIONES_DE_EXPORTACION[leerModo()]}?${leerConsulta()}`));
  avisar('Preparando el archivo...', 'info', 'La descarga empieza en cuanto está listo.');
}

const botonEn = ({ target }: Event) => (target instanceof Element ? target.closest('button') : null);

/** The cards that open a report, and what can be done with one. */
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
