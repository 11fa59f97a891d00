import { html, render } from 'lit-html';
import { escribir, porId } from '../../runtime/elementos';
import { pluralizar } from '../../runtime/formato/texto';
import { icono } from '../../runtime/icono';
import { EXPEDIENTES_SANDBOX, type Expediente } from './expedientes';
import { abrirModalExpediente } from './ficha';
import { type Filtros, filtrar, SIN_FILTROS } from './filtros';
import { INSIGNIAS } from './insignia';
import { BANDAS } from './puntaje';

const MAXIMO_DE_CASOS = 5;

let filtros = SIN_FILTROS;
const casosPrioritariosAuditados = new Set([1, 2, 3, 4, 5]);

const botonDeAuditoria = (id: number) => {
  const elegido = casosPrioritariosAuditados.has(id);
  return html`<button
    type="button"
    class="tesmor-btn is-quiet is-icon btn-action-pin ${elegido ? 'pinned' : ''}"
    aria-pressed=${elegido}
    aria-label=${elegido ? 'Quitar expediente de auditoría' : 'Seleccionar expediente para auditoría'}
    title=${elegido ? 'Quitar de auditoría' : 'Seleccionar para auditoría'}
    @click=${() => toggleCasoPrioritario(id)}
  >${icono('keep')}</button>`;
};

const ultimaAsistencia = (diasSinAsistir: number) =>
  diasSinAsistir === 0
    ? 'Hoy'
    : html`<span class=${diasSinAsistir >= 4 ? 'font-semibold text-bad-ink' : ''}>Hace ${pluralizar(diasSinAsistir, 'día', 'días')}</span>`;

const fila = (expediente: Expediente) => {
  const { id, nombre, matricula, grupo, carrera, asistenciaGeneral, asistenciaSTEM, reprobadasParcial } = expediente;
  const { clase, icono: dibujo, nivel } = INSIGNIAS[expediente.semaforo];
  return html`
    <tr class="sandbox-row">
      <td class="name">${nombre}<small class="block font-normal text-ink-2">${matricula} • ${grupo}</small></td>
      <td data-label="Carrera">${carrera}</td>
      <td data-label="Asistencia"><div>
        <span class="flex items-center gap-2"><meter min="0" max="100" low="70" high="85" optimum="100" value=${asistenciaGeneral} aria-label="Asistencia general"></meter>${asistenciaGeneral}%</span>
        <small class="flex items-center gap-1 ${asistenciaSTEM < 60 ? 'text-bad-ink' : 'text-ink-2'}">${icono('science')}STEM: ${asistenciaSTEM}%</small>
      </div></td>
      <td data-label="Reprobadas"><span class="pill-reprobadas ${reprobadasParcial > 0 ? 'reprobadas-alert' : ''}">${reprobadasParcial} mat.</span></td>
      <td data-label="Última asistencia">${ultimaAsistencia(expediente.diasSinAsistir)}</td>
      <td class="estado"><span class="badge-semaforo ${clase}">${icono(dibujo)}${expediente.scoreEWS} pts • ${nivel}</span></td>
      <td class="actions">
        <button type="button" class="tesmor-btn is-quiet btn-action-audit" title="Ver expediente 360°" @click=${() => abrirModalExpediente(id)}>${icono('folder')}Ver ficha</button>
        ${botonDeAuditoria(id)}
      </td>
    </tr>`;
};

const NINGUNO = html`
  <tr><td colspan="7" class="col-span-full"><div class="grid justify-items-center gap-2 py-8 text-center">${icono('search')}No se encontraron expedientes que coincidan con los filtros aplicados.</div></td></tr>`;

export function dibujar(): void {
  const visibles = filtrar(EXPEDIENTES_SANDBOX, filtros);
  render(visibles.length > 0 ? visibles.map(fila) : NINGUNO, porId('sandboxTableBody'));
  escribir('lblContadorFiltrados', `Mostrando ${visibles.length} de 30 expedientes`);
  escribir('lblCasosAuditadosCount', `${casosPrioritariosAuditados.size} de ${MAXIMO_DE_CASOS} seleccionados`);
  for (const boton of document.querySelectorAll<HTMLElement>('.btn-filter-sem')) {
    const elegido = boton.dataset.semaforo === filtros.semaforo;
    boton.classList.toggle('active', elegido);
    boton.ariaPressed = String(elegido);
  }
}

function cambiarFiltros(cambio: Partial<Filtros>): void {
  filtros = { ...filtros, ...cambio };
  dibujar();
}

export const filtrarSandboxSemaforo = (semaforo: Filtros['semaforo']): void => cambiarFiltros({ semaforo });
export const filtrarSandboxPatron = (patron: Filtros['patron']): void => cambiarFiltros({ patron });
export const buscarSandbox = (texto: string): void => cambiarFiltros({ busqueda: texto });

/** Marks a file for the participant's report, or takes the mark away. */
export function toggleCasoPrioritario(id: number): void {
  if (!casosPrioritariosAuditados.delete(id)) {
    if (casosPrioritariosAuditados.size >= MAXIMO_DE_CASOS) {
      alert(
        'Has seleccionado el máximo de 5 casos prioritarios para tu reporte técnico de auditoría. Puedes desmarcar uno si deseas cambiarlo.',
      );
      return;
    }
    casosPrioritariosAuditados.add(id);
  }
  dibujar();
}

/** Writes how many files of the whole group have each light. */
export function actualizarMetricasKPIsSandbox(): void {
  for (const { semaforo, nombre } of BANDAS)
    escribir(`kpi${nombre}s`, String(EXPEDIENTES_SANDBOX.filter((uno) => uno.semaforo === semaforo).length));
}

export function inicializarSandbox(): void {
  for (const boton of document.querySelectorAll<HTMLElement>('.btn-filter-sem'))
    boton.addEventListener('click', () => filtrarSandboxSemaforo(boton.dataset.semaforo as Filtros['semaforo']));
  porId('filtroPatron', HTMLSelectElement).addEventListener('change', ({ target }) =>
    filtrarSandboxPatron((target as HTMLSelectElement).value as Filtros['patron']),
  );
  porId('buscarExpediente', HTMLInputElement).addEventListener('input', ({ target }) =>
    buscarSandbox((target as HTMLInputElement).value),
  );
  dibujar();
  actualizarMetricasKPIsSandbox();
}
