import { campo, seccion } from '../../../pages/campo';
import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { panelLateral } from '../../../pages/panel';
import { pestanas } from '../../../pages/pestanas';
import { campoDeClase } from '../clase';

const nota = (tono: string, titulo: string, texto: string) => html`
<p class="tesmor-notice is-${tono} mb-4">${icono(tono === 'bad' ? 'warning' : 'info')}<span><strong>${titulo}</strong> ${texto}</span></p>`;

const promocion = html`<form id="lote-promover">
${nota('info', 'Reclasificación académica:', 'Traslada a los alumnos al siguiente grado escolar o cambia su asignación de grupo y turno de forma simultánea.')}
${seccion('Grupo de origen', [
  ...campoDeClase({
    id: 'lote-promover-*-orig',
    cual: 'Origen',
    grado: ['Grado actual', 'Selecciona grado origen...'],
    grupo: ['Grupo actual', 'Selecciona grupo origen...'],
    turno: ['Turno actual', '(Opcional) Todos o turno...'],
  }),
  html`<p class="text-sm text-ink-2">Selecciona el grupo de origen para verificar la cantidad de alumnos a promover.</p>`,
])}
${seccion(
  'Nuevo grado y grupo de destino',
  campoDeClase({
    id: 'lote-promover-*-dest',
    cual: 'Destino',
    grado: ['Grado destino *', 'Selecciona grado destino...'],
    grupo: ['Grupo destino *', 'Selecciona grupo destino...'],
    turno: ['Turno destino (opcional)', '(Opcional) Mantener o turno...'],
  }),
)}
</form>`;

const baja = html`<form id="lote-eliminar">
${nota('bad', 'Operación sensible:', 'Se dará de baja o inactivará a los alumnos que coincidan con los criterios seleccionados. La baja aplicará borrado lógico institucional.')}
${seccion('Alumnos a dar de baja', [
  ...campoDeClase({
    id: 'lote-eliminar-*',
    grado: ['Grado a afectar', 'Todos o selecciona grado...'],
    grupo: ['Grupo a afectar', 'Todos o selecciona grupo...'],
    turno: ['Turno a afectar', 'Todos o selecciona turno...'],
  }),
  campo({
    id: 'lote-eliminar-accion',
    nombre: 'accion',
    etiqueta: 'Tipo de baja',
    opciones: [
      ['eliminar', 'Baja lógica definitiva (Eliminar del padrón)'],
      ['inactivar', 'Marcar como inactivo / egresado'],
    ],
  }),
])}
</form>`;

export const lotes = panelLateral({
  id: 'modal-operaciones-lote',
  titulo: 'Gestión por lotes de alumnos',
  pie: html`
<button type="button" class="tesmor-btn" data-close-modal>Cancelar</button>
<button form="lote-promover" id="btn-ejecutar-promocion" class="tesmor-btn is-primary">Promover alumnos</button>
<button form="lote-eliminar" id="btn-ejecutar-eliminacion" class="tesmor-btn is-danger">Confirmar baja de bloque</button>`,
  contenido: pestanas('Operación', [
    {
      id: 'panel-lote-promover',
      idBoton: 'tab-lote-promover',
      texto: 'Promover grupo',
      contenido: promocion,
      permiso: 'alumnos_editar',
    },
    {
      id: 'panel-lote-eliminar',
      idBoton: 'tab-lote-eliminar',
      texto: 'Baja por bloque',
      contenido: baja,
      permiso: 'alumnos_eliminar',
    },
  ]),
});
