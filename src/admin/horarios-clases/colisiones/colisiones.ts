import { html, nothing, type TemplateResult } from 'lit-html';
import { vacio } from '../../../runtime/avisos/vacio';
import { tiraDeCifras } from '../../../runtime/cifras';
import { conEspera, mensajeDe } from '../../../runtime/controles';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { botonPorId, escribir, porId } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import { insignia } from '../../../runtime/insignia';
import { soloLaUltima } from '../../../runtime/la-ultima';
import { cargarEn, recargar } from '../../../runtime/listas/cargar-en';
import { type Auditoria, auditarColisiones, type Choque, type Colision } from '../../comun/datos/colisiones';

interface Clase {
  de: 'docentes' | 'aulas' | 'grupos';
  nombre: string;
  /** Title of a clash: what both classes have. */
  comun: (nombre: string) => string;
  /** Line of each class: who or what else it has. */
  detalle: (choque: Choque) => string;
}

const CLASES: Clase[] = [
  {
    de: 'docentes',
    nombre: 'Docentes simultáneos',
    comun: (nombre) => nombre,
    detalle: ({ grupo, aula }) => `Grupo: ${grupo} · Aula: ${aula}`,
  },
  {
    de: 'aulas',
    nombre: 'Aulas duplicadas',
    comun: (nombre) => `Aula: ${nombre}`,
    detalle: ({ profesor, grupo }) => `${profesor} (${grupo})`,
  },
  {
    de: 'grupos',
    nombre: 'Grupos con empalme',
    comun: (nombre) => `Grupo: ${nombre}`,
    detalle: ({ profesor }) => profesor,
  },
];

const tarjeta = ({ dia, comun, clases }: Colision, clase: Clase): TemplateResult => html`
  <li class="rounded-control border border-line p-3 text-sm">
    <p class="flex items-start justify-between gap-3"><b class="min-w-0 wrap-anywhere">${clase.comun(comun)}</b>${insignia(dia, 'bad')}</p>
    <div class="mt-2 grid gap-2 sm:grid-cols-2">${clases.map(
      (una) => html`
        <div class="rounded-control bg-sunken p-2 wrap-anywhere"><b>${una.materia}</b><p>${clase.detalle(una)}</p><p class="num text-start">${una.horario}</p></div>`,
    )}</div>
  </li>`;

const SIN_COLISIONES = vacio({
  icon: icono('check_circle'),
  title: '¡Sin colisiones detectadas!',
  description: 'No se encontraron empalmes en esta categoría para la programación horaria activa.',
});

/** Lists the clashes in tabs. The runtime opens these: the one that is open stays so when the audit runs again. */
function pestanas(auditoria: Auditoria): TemplateResult {
  const pestana = ({ de, nombre }: Clase, lugar: number) => html`
    <button type="button" role="tab" id="ver-${de}" aria-controls="colisiones-${de}" aria-selected=${String(lugar === 0)}
      tabindex=${lugar ? -1 : nothing}>${nombre} (${auditoria[de].length})</button>`;
  const panel = (clase: Clase, lugar: number) => html`
    <div role="tabpanel" id="colisiones-${clase.de}" aria-labelledby="ver-${clase.de}" class=${lugar ? 'hidden' : nothing}>
      ${auditoria[clase.de].length ? html`<ul class="grid gap-3">${auditoria[clase.de].map((una) => tarjeta(una, clase))}</ul>` : SIN_COLISIONES}
    </div>`;
  return html`
    <div class="tesmor-segments my-4 overflow-x-auto" role="tablist" aria-label="Tipo de colisión">${CLASES.map(pestana)}</div>
    ${CLASES.map(panel)}`;
}

function mostrarTotal(total: number): void {
  escribir('stat-colisiones-count', total);
  escribir('stat-colisiones-texto', total ? 'Total conflictos' : 'Sin colisiones');
}

const preguntar = soloLaUltima();

/** Looks for clashes. The page's counter follows the newest answer. */
async function auditar(): Promise<Auditoria> {
  const esLaUltima = preguntar();
  const auditoria = await auditarColisiones();
  if (esLaUltima()) mostrarTotal(auditoria.total);
  return auditoria;
}

/** Counts the clashes. Where nobody answers the counter stays as it was. */
export const contarColisiones = (): Promise<unknown> =>
  auditar().catch((error) => console.warn('[Horarios] Colisiones sin contar:', error));

function dibujar(auditoria: Auditoria) {
  const cifras = CLASES.map(({ de, nombre }) => ({ valor: auditoria[de].length, leyenda: nombre }));
  return html`${tiraDeCifras([{ valor: auditoria.total, leyenda: 'Total conflictos' }, ...cifras])}${pestanas(auditoria)}`;
}

const pedirAuditoria = () =>
  auditar().catch((error) => {
    throw new Error(`Error al auditar colisiones. ${mensajeDe(error)}`, { cause: error });
  });

/** Prepares the panel that lists every clash of teachers, rooms and groups. Each opening looks for them anew. */
export function prepararAuditoria(): void {
  const panel = prepararPanel('modal-auditoria-colisiones');
  const lugar = porId('colisiones');
  let yaSeAudito = false;
  const mostrarAuditoria = () => {
    if (yaSeAudito) return recargar(lugar);
    yaSeAudito = true;
    return cargarEn(lugar, pedirAuditoria, dibujar);
  };
  botonPorId('auditar').addEventListener('click', () => {
    panel.abrir();
    void mostrarAuditoria();
  });
  botonPorId('reauditar').addEventListener('click', () =>
    conEspera(botonPorId('reauditar'), 'Auditando...', mostrarAuditoria),
  );
}
