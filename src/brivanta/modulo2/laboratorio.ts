import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { casoParaClasificar } from '../comun/caso-para-clasificar';
import { CONTROLES } from './controles';
import { BANDAS, type Banda } from './puntaje';

const patron = casoParaClasificar({
  titulo: '¿Qué patrón es?',
  caso: 'Rodrigo pasa el torniquete del plantel todos los días a las 6:50. En dos semanas no ha estado en ninguna clase de Matemáticas, y en las demás casi no tiene faltas.',
  pregunta: '¿Qué describe mejor lo que ocurre?',
  opciones: [
    'Retardos por transporte: llega, pero no alcanza a entrar a la clase de Matemáticas.',
    'Ausentismo selectivo STEM: está en el plantel y evita la clase de Matemáticas.',
    'Racha de inasistencia: lleva dos semanas sin venir cuando toca Matemáticas.',
  ],
  correcta: 1,
  caja: 'fbPatronSTEM',
});

const deslizador = ({ nombre, deslizador: id, etiqueta, maximo, inicial }: (typeof CONTROLES)[number]) => html`
<div class="grid grid-cols-[1fr_auto] items-center gap-x-3">
<label for="${id}">${nombre}</label><output id="${etiqueta}" for="${id}" class="num font-semibold"></output>
<input type="range" id="${id}" min="0" max="${maximo}" step="1" value="${inicial}" class="col-span-2 h-11 w-full accent-action"></div>`;

const calculadora = html`
<section class="curso-tarjeta" aria-labelledby="tituloCalculadora">
<h3 id="tituloCalculadora">Calculadora de riesgo</h3>
<p>Mueve los cinco factores y observa cuánto pesa cada uno y en qué punto cambia el semáforo.</p>
<div class="grid gap-x-10 gap-y-4 lg:grid-cols-2">
<div>${CONTROLES.map(deslizador)}</div>
<div id="resultadoRiesgo" class="resultado-riesgo" role="status">
<p id="calcScoreResult" class="puntaje"></p>
<span id="calcBadgeResult" class="badge-semaforo"></span>
<p id="calcExplicacionResult"></p>
</div>
</div>
</section>`;

const filtro = ({ semaforo, nombre }: Banda) => html`
<button type="button" class="tesmor-chip btn-filter-sem" data-semaforo="${semaforo}">${nombre} <span id="kpi${nombre}s"></span></button>`;

const auditoria = html`
<section class="curso-tarjeta" aria-labelledby="tituloAuditoria">
<h3 id="tituloAuditoria">Auditoría de 30 expedientes</h3>
<p>Es un grupo ficticio. Busca a quien necesita ayuda primero, abre su ficha y marca hasta cinco casos para tu reporte. Lee completas las fichas en rojo y en naranja: el examen pregunta por algunas.</p>
<div class="grid gap-3">
<div class="tesmor-chips" role="group" aria-label="Semáforo">
<button type="button" class="tesmor-chip btn-filter-sem active" data-semaforo="TODOS">Todos</button>${BANDAS.map(filtro)}
</div>
<div class="flex flex-wrap gap-3">
<select id="filtroPatron" class="tesmor-input flex-[1_1_14rem]" aria-label="Patrón de riesgo">
<option value="TODOS">Todos los patrones</option>
<option value="STEM">Ausentismo o rezago STEM</option>
<option value="RACHA">Racha de faltas</option>
<option value="MULTIDIMENSIONAL">Riesgo multidimensional</option>
</select>
<div class="tesmor-input-icon flex-[2_1_14rem]">${icono('search')}<input type="search" id="buscarExpediente" class="tesmor-input" placeholder="Nombre, matrícula, carrera o materia" aria-label="Buscar expedientes"></div>
</div>
<p class="flex flex-wrap justify-between gap-x-6 text-sm text-ink-2"><span id="lblContadorFiltrados" role="status"></span><span>Para tu reporte: <strong id="lblCasosAuditadosCount">5 de 5 seleccionados</strong></span></p>
</div>
<div class="tesmor-room expedientes"><table class="tesmor-table">
<thead><tr><th>Estudiante</th><th>Carrera</th><th>Asistencia</th><th>Reprobadas</th><th>Última asistencia</th><th>Semáforo</th><th><span class="sr-only">Acciones</span></th></tr></thead>
<tbody id="sandboxTableBody"></tbody>
</table></div>
</section>`;

const ficha = html`
<dialog id="modalExpediente" class="curso-ventana" aria-labelledby="modalExpNombre">
<div class="contenido">
<header><h3 id="modalExpNombre"></h3><button type="button" id="cerrarExpediente" class="tesmor-btn is-quiet is-icon" aria-label="Cerrar">${icono('close')}</button></header>
<p id="modalExpMatricula" class="text-sm text-ink-2"></p>
<dl>
<div><dt>Puntaje</dt><dd id="modalExpScore"></dd></div>
<div><dt>Nivel</dt><dd id="modalExpSemaforo"></dd></div>
<div><dt>Patrón</dt><dd id="modalExpPatron"></dd></div>
</dl>
<p id="modalExpObs"></p>
<table>
<thead><tr><th>Materia</th><th>Docente</th><th class="num">Asist.</th><th class="num">Calif.</th></tr></thead>
<tbody id="modalMateriasBody"></tbody>
</table>
</div>
</dialog>`;

export const LABORATORIO = {
  titulo: 'Laboratorio de alerta temprana',
  contenido: html`${patron}${calculadora}${auditoria}${ficha}`,
};
