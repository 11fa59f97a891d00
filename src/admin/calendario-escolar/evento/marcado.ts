import { campo, casilla } from '../../../pages/campo';
import { html, type Markup } from '../../../pages/html';
import { panelLateral } from '../../../pages/panel';
import { enPar } from '../../comun/campos-de-fecha';

const fecha = (nombre: string, etiqueta: string, ayuda?: string, atributos?: Markup) =>
  campo({ id: `evento-${nombre}`, nombre, etiqueta, ayuda, atributos: html`type="date"${atributos}` });

/** Field for the shift or grade that an event is for, where it isn't for everybody. */
const parte = (nombre: string, etiqueta: string) => html`
<div id="fila-${nombre}" class="hidden">${campo({
  id: `evento-${nombre}`,
  nombre,
  etiqueta,
  opciones: [['', 'Seleccionar...']],
  atributos: html`data-catalogo="${nombre}s"`,
})}</div>`;

export const editor = panelLateral({
  id: 'evento',
  titulo: 'Nuevo evento',
  contenido: html`
<form id="evento-datos" class="grid gap-4">${[
    campo({
      id: 'evento-ciclo',
      nombre: 'ciclo',
      etiqueta: 'Ciclo escolar *',
      ayuda: 'Seleccione el ciclo escolar al que pertenece este evento',
      opciones: [['', 'Seleccionar ciclo...']],
      atributos: html`required`,
    }),
    campo({
      id: 'evento-nombre',
      nombre: 'titulo',
      etiqueta: 'Título del evento',
      atributos: html`required autofocus placeholder="Día de la Independencia"`,
    }),
    enPar(
      campo({
        id: 'evento-tipo',
        nombre: 'tipo',
        etiqueta: 'Tipo de evento *',
        opciones: [['', 'Seleccionar...']],
        atributos: html`required`,
      }),
      campo({
        id: 'evento-color',
        nombre: 'color',
        etiqueta: 'Color',
        atributos: html`type="color" value="#519BE9"`,
      }),
    ),
    enPar(
      fecha('inicio', 'Fecha inicio', undefined, html` required`),
      fecha('fin', 'Fecha fin', 'Opcional para eventos de varios días'),
    ),
    campo({
      id: 'evento-descripcion',
      nombre: 'descripcion',
      etiqueta: 'Descripción',
      largo: true,
      atributos: html`rows="2"`,
    }),
    html`<div>${[
      casilla({
        id: 'evento-asistencia',
        nombre: 'afectaAsistencia',
        etiqueta: 'Afecta asistencia',
        marcada: true,
      }),
      casilla({ id: 'evento-clases', nombre: 'afectaClases', etiqueta: 'Afecta clases', marcada: true }),
    ]}</div>`,
    campo({
      id: 'evento-alcance',
      nombre: 'alcance',
      etiqueta: 'Alcance',
      opciones: [
        ['TODOS', 'Todos (General)'],
        ['TURNO', 'Por Turno'],
        ['GRADO', 'Por Grado'],
      ],
    }),
    parte('turno', 'Turno'),
    parte('grado', 'Grado'),
  ]}</form>`,
  pie: html`
<button type="button" id="eliminar-evento" class="tesmor-btn is-danger me-auto hidden">Eliminar</button>
<button type="button" class="tesmor-btn" data-close-modal>Cancelar</button>
<button form="evento-datos" class="tesmor-btn is-primary">Guardar</button>`,
});
