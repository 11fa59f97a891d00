import { campo } from '../../pages/campo';
import { fichaLateral } from '../../pages/ficha';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { panelLateral } from '../../pages/panel';
import { campoDeNumero } from '../comun/campo-numero';

const entero = (nombre: string, id: string, etiqueta: string, minimo: number, maximo: number) =>
  campoDeNumero({
    id,
    nombre,
    etiqueta,
    minimo,
    maximo,
    ayuda: `De ${minimo} a ${maximo}`,
    atributos: html`required`,
  });

const configuracion = fichaLateral({
  id: 'modal-configuracion',
  titulo: 'Configuración del sistema',
  guardar: 'Guardar',
  campos: [
    html`<div class="grid gap-4">
${entero('toleranciaEntrada', 'config-tolerancia', 'Tolerancia de entrada (minutos)', 0, 30)}
${entero('maximoAusencia', 'config-ausencia', 'Máximo de ausencia temporal (minutos)', 5, 60)}
${entero('porcentajeMinimo', 'config-porcentaje', 'Porcentaje mínimo de asistencia (%)', 50, 100)}
${campo({
  id: 'config-refresh',
  nombre: 'autoRefresh',
  etiqueta: 'Actualización automática (segundos)',
  opciones: [
    ['30', '30 segundos'],
    ['60', '1 minuto'],
    ['120', '2 minutos'],
    ['300', '5 minutos'],
  ],
})}
</div>`,
  ],
});

const reporte = panelLateral({
  id: 'modal-reporte',
  titulo: 'Reporte de asistencia a clases',
  idCierre: 'btn-cerrar-reporte',
  contenido: html`<div id="reporte-content" role="region" aria-label="Reporte" tabindex="0"></div>`,
  pie: html`
<button type="button" id="btn-exportar-excel" class="tesmor-btn">${icono('download')}Exportar Excel</button>
<button type="button" id="btn-imprimir-reporte" class="tesmor-btn is-primary">${icono('print')}Imprimir</button>`,
});

const diagnostico = panelLateral({
  id: 'modal-resumen-ia',
  titulo: 'Diagnóstico académico directivo',
  idCierre: 'btn-cerrar-resumen-ia',
  contenido: html`<p class="mb-4 text-ink-2">Asistencia y ausentismo aula por aula</p>
<div id="resumen-ia-content" role="region" aria-label="Diagnóstico" tabindex="0"></div>`,
  pie: html`<button type="button" id="btn-cerrar-resumen-ia-footer" class="tesmor-btn" data-close-modal>Cerrar</button>`,
});

export const paneles = html`
${configuracion}
${reporte}
${diagnostico}`;
