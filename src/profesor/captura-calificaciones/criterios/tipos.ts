/*
 * Draws the activity types as cards and wires the buttons that create them. The types are in
 * `eleccion.catalogos`, and `releerTipos` replaces them there: it asks for a drawing before its
 * request and another after it, so the known cards stay until the new ones come. `prepararTipos`
 * has to run before the first drawing, since it empties the place where the cards go.
 */
import { html, render } from 'lit-html';
import { cargando } from '../../../runtime/avisos/carga';
import { vacio } from '../../../runtime/avisos/vacio';
import { porId } from '../../../runtime/elementos';
import { accion } from '../../../runtime/listas/accion';
import { porPartes } from '../../../runtime/listas/por-partes';
import type { TipoActividad } from '../../comun/datos/calificaciones/actividades';
import { eleccion } from '../clases/eleccion';
import { ponerVista } from '../vistas/vistas';
import { abrirTipo, eliminarTipo } from './apertura';
import { releerTipos, seLeenTipos } from './lectura-de-tipos';

const tarjeta = (tipo: TipoActividad) => html`
  <li class="tesmor-card flex flex-col px-4 pt-4 pb-1">
    <div class="flex items-center gap-2 wrap-anywhere">
      <i class="tesmor-dot" style="color:${tipo.color}"></i><strong class="min-w-0">${tipo.nombre}</strong>
      <span class="tesmor-badge ml-auto">ID: ${tipo.id}</span>
    </div>
    <p class="mt-1 line-clamp-2 text-sm text-ink-2">${tipo.descripcion || 'Sin descripción adicional'}</p>
    <div class="-mr-3 mt-auto flex justify-end">
      ${accion({ icono: 'edit', texto: 'Editar', leyenda: `Editar ${tipo.nombre}`, alPulsar: () => abrirTipo(tipo) })}
      ${accion({
        icono: 'delete',
        texto: 'Eliminar',
        leyenda: `Eliminar ${tipo.nombre}`,
        alPulsar: () => eliminarTipo(tipo),
      })}
    </div>
  </li>`;

const SIN_TIPOS = vacio({
  title: 'No hay tipos de actividad configurados',
  description: 'Con "Nuevo tipo de actividad" creas categorías como tareas, exámenes o proyectos.',
});

function dibujarTipos(): void {
  const { tipos } = eleccion.catalogos;
  // An empty catalogue can mean that the types are still being read or that there are none. Types
  // that are already known are shown in either case.
  const sinTipos = seLeenTipos() ? cargando(3, 'Cargando tipos de actividad...') : SIN_TIPOS;
  render(
    tipos.length ? html`<ul class="tarjetas">${porPartes(tipos, ({ id }) => String(id), tarjeta)}</ul>` : sinTipos,
    porId('lista-tipos'),
  );
}

export function prepararTipos(): void {
  // Removes the loading text of the static markup, which lit-html would leave beside what it
  // renders.
  porId('lista-tipos').replaceChildren();
  // The second button is in the criterion's editor, so a type can be added from there as well.
  for (const boton of ['btn-nuevo-tipo', 'btn-nueva-categoria'])
    porId(boton).addEventListener('click', () => abrirTipo());
  porId('tab-mode-tipos-actividad').addEventListener('click', releerTipos);
  ponerVista('tipos-actividad', dibujarTipos);
}
