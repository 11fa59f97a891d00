import { campo, casilla } from '../../pages/campo';
import { encabezado } from '../../pages/encabezado';
import { fichaLateral } from '../../pages/ficha';
import { html } from '../../pages/html';
import { cifra } from '../comun/cifra';
import { AL_INICIO } from '../comun/direcciones';
import { paginaProfesor } from '../comun/pagina';
import { opcionesDeSeveridad } from '../comun/severidad';

/** Kinds of entries: their code, and what the form calls them. */
const TIPOS = [
  ['Merito', 'Mérito (positivo)'],
  ['Demerito', 'Demérito (negativo)'],
  ['Observacion', 'Observación (neutro)'],
] as const;

const TOTALES = [
  ['total-meritos', 'Méritos'],
  ['total-demeritos', 'Deméritos'],
  ['total-observaciones', 'Observaciones'],
] as const;

const registro = fichaLateral({
  id: 'modal-registro',
  titulo: 'Añadir a bitácora',
  atiendeLaPantalla: true,
  campos: [
    html`<div class="grid gap-4"><p id="registro-nombre" class="hidden text-lg font-bold wrap-anywhere"></p>${[
      campo({
        id: 'registro-alumno',
        nombre: 'id_alumnado',
        etiqueta: 'Identificador del alumno (número de control)',
        ayuda: 'Empieza a escribir su nombre y elígelo de la lista.',
        atributos: html`required pattern=".*\\d.*" title="Escribe su número de control, o elígelo de la lista." placeholder="Ej. 24001" list="alumnos-propios" autocomplete="off"`,
      }),
      html`<datalist id="alumnos-propios"></datalist>`,
      campo({ id: 'registro-tipo', nombre: 'tipo', etiqueta: 'Tipo de registro', opciones: TIPOS }),
      campo({
        id: 'registro-categoria',
        nombre: 'categoria',
        etiqueta: 'Categoría',
        atributos: html`placeholder="Ej. Conducta, tareas, participación"`,
      }),
      campo({
        id: 'registro-severidad',
        nombre: 'severidad',
        etiqueta: 'Nivel de severidad',
        ayuda: 'Lo estás guardando como mérito: no suma puntos.',
        opciones: opcionesDeSeveridad('enBitacora'),
      }),
      campo({
        id: 'registro-descripcion',
        nombre: 'descripcion',
        etiqueta: 'Descripción',
        largo: true,
        atributos: html`required rows="3" placeholder="Describe lo sucedido..."`,
      }),
      casilla({
        id: 'registro-tutor',
        nombre: 'notificar_tutor',
        etiqueta: 'Notificar de inmediato al tutor vía app',
      }),
      casilla({
        id: 'registro-orientacion',
        nombre: 'canalizar_orientacion',
        etiqueta: 'Canalizar al área de orientación educativa',
      }),
    ]}</div>`,
  ],
});

export default paginaProfesor({
  path: '/profesor/bitacora.html',
  title: 'Tesmor - Bitácora conductual',
  scripts: ['/js/profesor/bitacora.js'],
  contenido: html`
${encabezado({
  titulo: 'Bitácora conductual',
  insignia: { texto: 'Seguimiento y EWS' },
  texto: 'Registro de incidencias, deméritos y méritos vinculados al expediente estudiantil.',
  volver: AL_INICIO,
  acciones: [{ id: 'btn-nuevo-registro', icono: 'add', texto: 'Nuevo registro', principal: true }],
})}
<div class="tesmor-figures mb-4">${TOTALES.map(([id, texto]) => cifra(id, texto, '—'))}</div>
<div id="lista-bitacora" class="flex flex-col gap-4 wrap-anywhere"></div>
${registro}`,
});
