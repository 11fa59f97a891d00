import { html, render } from 'lit-html';
import { cargando } from '../../../runtime/avisos/carga';
import { preguntarYHacer } from '../../../runtime/avisos/gestion';
import { vacio } from '../../../runtime/avisos/vacio';
import { type Ficha, prepararFicha } from '../../../runtime/dialogos/ficha';
import { porId } from '../../../runtime/elementos';
import { accion } from '../../../runtime/listas/accion';
import { borrarTipo, guardarTipo, pedirTipos, type TipoActividad } from '../../comun/datos/calificaciones/actividades';
import { eleccion } from '../clases/eleccion';
import { dibujar } from '../dibujo';
import { ponerVista } from '../vistas/vistas';

let ficha: Ficha<TipoActividad>;

/** The newest request, while it lasts: what an older one brings is dropped. */
let lectura: object | undefined;

/** Asks for the types each time they are looked at, since colleagues change them too. Until then the known ones stay. */
async function releerTipos(): Promise<void> {
  const esta = {};
  lectura = esta;
  dibujar();
  const tipos = await pedirTipos().catch((error) => console.warn('[Calificaciones] Tipos sin releer:', error));
  if (lectura !== esta) return;
  lectura = undefined;
  if (tipos) eleccion.catalogos = { ...eleccion.catalogos, tipos };
  dibujar();
}

const abrirEditorDeTipo = (tipo?: TipoActividad) => ficha.abrir(tipo);

const eliminarTipo = (tipo: TipoActividad) =>
  preguntarYHacer({
    titulo: '¿Eliminar tipo de actividad?',
    texto: 'Esta acción podría afectar actividades asociadas.',
    confirmar: 'Sí, eliminar',
    tono: 'peligro',
    hacer: () => borrarTipo(tipo),
    hecho: 'Tipo de actividad eliminado',
    alTerminar: releerTipos,
  });

const tarjeta = (tipo: TipoActividad) => html`
  <li class="tesmor-card flex flex-col px-4 pt-4 pb-1">
    <div class="flex items-center gap-2 wrap-anywhere">
      <i class="tesmor-dot" style="color:${tipo.color}"></i><strong class="min-w-0">${tipo.nombre}</strong>
      <span class="tesmor-badge ml-auto">ID: ${tipo.id}</span>
    </div>
    <p class="mt-1 line-clamp-2 text-sm text-ink-2">${tipo.descripcion || 'Sin descripción adicional'}</p>
    <div class="-mr-3 mt-auto flex justify-end">
      ${accion({ icono: 'edit', texto: 'Editar', leyenda: `Editar ${tipo.nombre}`, alPulsar: () => abrirEditorDeTipo(tipo) })}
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
  const sinTipos = lectura ? cargando(3, 'Cargando tipos de actividad...') : SIN_TIPOS;
  render(tipos.length ? html`<ul class="tarjetas">${tipos.map(tarjeta)}</ul>` : sinTipos, porId('lista-tipos'));
}

export function prepararTipos(): void {
  porId('lista-tipos').replaceChildren();
  ficha = prepararFicha('modal-tipo-actividad', {
    titulo: (tipo) => (tipo ? 'Editar tipo de actividad' : 'Nuevo tipo de actividad'),
    async guardar({ nombre = '', descripcion = '', color = '' }, tipo) {
      await guardarTipo(tipo, { nombre, descripcion, color }, eleccion.catalogos.tipos);
      return tipo ? 'Tipo de actividad actualizado' : 'Tipo de actividad creado';
    },
    alGuardar: releerTipos,
  });
  for (const boton of ['btn-nuevo-tipo', 'btn-nueva-categoria'])
    porId(boton).addEventListener('click', () => abrirEditorDeTipo());
  porId('tab-mode-tipos-actividad').addEventListener('click', releerTipos);
  ponerVista('tipos-actividad', dibujarTipos);
}
