import { html } from 'lit-html';
import { vacio } from '../../../runtime/avisos/vacio';
import { porId } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import { cargarEn, redibujar } from '../../../runtime/listas/cargar-en';
import { escucharSegmentos } from '../../../runtime/segmentos';
import type { Asignacion } from '../../comun/datos/asignaciones';
import { abrirModalNuevaAsignacion } from '../editor/editor';
import { filtrar, hayFiltros, limpiarFiltros } from '../filtro';
import { asignaciones } from '../listas';
import { textosDeVacio, vacioDelTodo } from '../vacios';
import { tablaDeAsignaciones } from './tabla';
import { tarjetasPorMateria, tarjetasPorProfesor } from './tarjetas';

const VISTAS: Record<string, (filas: readonly Asignacion[]) => unknown> = {
  'por-profesor': tarjetasPorProfesor,
  'por-materia': tarjetasPorMateria,
  tabla: tablaDeAsignaciones,
};

let vista = 'por-profesor';

const SIN_COINCIDENCIAS = 'No hay asignaciones que coincidan con los filtros';

function nada() {
  if (!hayFiltros() && asignaciones.filas()?.length)
    return vacio({
      ...vacioDelTodo('Aún no hay asignaciones en el ciclo actual'),
      description:
        'Las de otro ciclo aparecen al elegirlo en los filtros. Para continuar con una, edítala y cámbiale el ciclo.',
    });
  if (vista === 'tabla')
    return vacio({
      icon: icono('table'),
      title: 'Sin asignaciones encontradas',
      description:
        'No hay registros de carga académica con los filtros aplicados o aún no se han vinculado materias a docentes.',
      actionText: 'Nueva Asignación',
      onAction: () => abrirModalNuevaAsignacion(),
    });
  if (!hayFiltros()) return vacio(vacioDelTodo(SIN_COINCIDENCIAS));
  return vacio({
    ...textosDeVacio(SIN_COINCIDENCIAS),
    acciones: html`<button type="button" class="tesmor-btn" @click=${limpiarFiltros}>Limpiar filtros</button>`,
  });
}

function dibujar() {
  const filas = filtrar(asignaciones.filas() ?? []);
  return filas.length ? VISTAS[vista]?.(filas) : nada();
}

/** Shows the assignments by teacher, by subject or as a table. */
export function prepararVistas(): Promise<void> {
  const lugar = porId('lista-asignaciones');
  escucharSegmentos('vistas-asignaciones', (elegida) => {
    vista = elegida;
    redibujar(lugar);
  });
  return cargarEn(lugar, asignaciones.traer, dibujar);
}

export const cambiarSubTab = (elegida: string): void =>
  porId('vistas-asignaciones')
    .querySelector<HTMLButtonElement>(`[value="${CSS.escape(elegida)}"]`)
    ?.click();
