import { campo, casilla, seccion } from '../../pages/campo';
import { encabezado } from '../../pages/encabezado';
import { fichaLateral } from '../../pages/ficha';
import { barraDeFiltros, buscador, desplegable, filtroRapido, masFiltros } from '../../pages/filtros';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { panelLateral } from '../../pages/panel';
import { AL_PANEL } from '../comun/pagina';

/** Relations of a guardian to a student, as stored and as offered. */
const PARENTESCOS = [
  ['Tutor', 'Tutor legal'],
  ['Padre', 'Padre'],
  ['Madre', 'Madre'],
  ['Abuelo/a', 'Abuelo/a'],
  ['Tio/a', 'Tio/a'],
  ['Otro', 'Otro'],
] as const;

const cabeza = encabezado({
  titulo: 'Tutores',
  sobre: 'Gestión familiar',
  insignia: { texto: 'Canales de comunicación' },
  texto: 'Padrón de tutores y vinculación familiar',
  volver: AL_PANEL,
  acciones: [
    {
      id: 'btn-exportar-excel',
      icono: 'download',
      texto: 'Exportar Excel',
      ayuda: 'Exportar padrón de tutores a Excel',
    },
    {
      id: 'btn-nuevo-tutor',
      icono: 'person_add',
      texto: 'Nuevo tutor',
      permiso: 'tutores_agregar',
      principal: true,
    },
  ],
});

const filtros = barraDeFiltros('filtros', [
  filtroRapido({
    nombre: 'vista',
    id: 'quick-filter-chips',
    leyenda: 'Qué tutores se ven',
    opciones: [
      ['', 'Todos'],
      ['con-alumnos', 'Con alumnos'],
      ['sin-alumnos', 'Sin alumnos vinculados'],
      ['activos', 'Activos'],
      ['inactivos', 'Inactivos'],
    ],
  }),
  buscador({ nombre: 'nombreTutor', id: 'filtro-nombre-tutor', ejemplo: 'Nombre tutor...' }),
  masFiltros([
    desplegable({ nombre: 'grado', id: 'filtro-grado', todos: 'Todos los grados', catalogo: 'grados' }),
    desplegable({ nombre: 'grupo', id: 'filtro-grupo', todos: 'Todos los grupos', catalogo: 'grupos' }),
    desplegable({ nombre: 'turno', id: 'filtro-turno', todos: 'Todos los turnos', catalogo: 'turnos' }),
    buscador({ nombre: 'nombreAlumno', id: 'filtro-nombre-alumno', ejemplo: 'Nombre alumno...' }),
    buscador({ nombre: 'matricula', id: 'filtro-matricula', ejemplo: 'Matrícula...' }),
    buscador({ nombre: 'telefonoTutor', id: 'filtro-telefono-tutor', ejemplo: 'Teléfono tutor...' }),
  ]),
]);

/** Draws the search for a student, which two dialogs have. */
const eleccion = (id: string, ejemplo: string) => html`
<div class="relative">${campo({
  id: `${id}-buscar`,
  etiqueta: 'Buscar alumno *',
  atributos: html`type="search" autocomplete="off" placeholder="${ejemplo}"`,
})}<div id="${id}-hallados" class="tesmor-card hidden absolute inset-x-0 top-full z-10 mt-1 max-h-72 overflow-y-auto p-1"></div></div>
<p id="${id}-elegido" class="font-semibold text-ok-ink" role="status"></p>`;

const hijos = html`
<div id="lista-alumnos-form-tutor"></div>
<button type="button" id="btn-abrir-seccion-vincular" class="tesmor-btn justify-self-start">${icono('person_add')}Vincular alumno</button>
<div id="panel-agregar-alumno-modal" class="hidden grid gap-4 rounded-control border border-line p-3">
<div class="flex items-center justify-between"><strong>Seleccionar alumno para vincular</strong><button type="button" id="btn-cancelar-panel-vincular" class="tesmor-btn is-quiet is-icon" aria-label="Cancelar">${icono('close')}</button></div>
${eleccion('nuevo-hijo', 'Nombre o matrícula...')}
${campo({ id: 'nuevo-hijo-parentesco', etiqueta: 'Parentesco *', opciones: PARENTESCOS })}
${casilla({ id: 'nuevo-hijo-principal', etiqueta: 'Principal' })}
<button type="button" id="btn-confirmar-agregar-alumno" class="tesmor-btn justify-self-start">Agregar</button>
</div>`;

const cuenta = fichaLateral({
  id: 'modal-tutor',
  titulo: 'Nuevo tutor',
  guardar: 'Guardar',
  campos: [
    seccion('Datos personales', [
      campo({ id: 'tutor-nombre', nombre: 'nombre', etiqueta: 'Nombre *', atributos: html`required` }),
      campo({
        id: 'tutor-apellido-paterno',
        nombre: 'apPaterno',
        etiqueta: 'Apellido paterno *',
        ancho: 'medio',
        atributos: html`required`,
      }),
      campo({ id: 'tutor-apellido-materno', nombre: 'apMaterno', etiqueta: 'Apellido materno', ancho: 'medio' }),
      campo({ id: 'tutor-curp', nombre: 'curp', etiqueta: 'CURP', atributos: html`maxlength="18" class="uppercase"` }),
    ]),
    seccion('Datos de contacto', [
      campo({
        id: 'tutor-email',
        nombre: 'email',
        etiqueta: 'Correo electrónico',
        atributos: html`type="email" pattern="[^\\s@]+@[^\\s@]+\\.[^\\s@]+" title="Ingresa un email valido"`,
      }),
      campo({
        id: 'tutor-telefono',
        nombre: 'telefono',
        etiqueta: 'Teléfono *',
        ayuda: 'Con él entra a su cuenta, y ahí llegan los avisos por WhatsApp.',
        atributos: html`type="tel" required title="El telefono debe tener al menos 10 digitos" placeholder="Ej: 5512345678"`,
      }),
    ]),
    seccion('Configuración', [
      html`<div class="relative">${campo({
        id: 'tutor-password',
        nombre: 'password',
        etiqueta: 'Contraseña',
        ayuda: 'Mientras nadie la cambie, es la CURP de su hijo/a. Si con ella no entra, escribe otra.',
        atributos: html`type="password" autocomplete="new-password"`,
      })}<button type="button" id="btn-toggle-password" class="tesmor-hero-util-btn absolute! right-0 top-6" aria-controls="tutor-password" aria-pressed="false" title="Ver / Ocultar contraseña">${icono('visibility')}</button></div>`,
      casilla({ id: 'tutor-activo', nombre: 'activo', etiqueta: 'Activo', marcada: true }),
    ]),
    seccion('Alumnos vinculados', [hijos]),
  ],
});

const vincular = fichaLateral({
  id: 'modal-vincular',
  titulo: 'Vincular alumno',
  guardar: 'Vincular',
  campos: [
    html`<div class="grid gap-4"><p id="vincular-tutor" class="font-semibold wrap-anywhere"></p>${[
      eleccion('vinculo', 'Nombre o numero de control'),
      campo({
        id: 'vincular-parentesco',
        nombre: 'parentesco',
        etiqueta: 'Parentesco *',
        opciones: [['', 'Seleccionar...'], ...PARENTESCOS],
        atributos: html`required`,
      }),
      casilla({ id: 'vincular-principal', nombre: 'principal', etiqueta: 'Contacto principal' }),
    ]}</div>`,
  ],
});

const vinculados = panelLateral({
  id: 'modal-alumnos-tutor',
  titulo: 'Alumnos vinculados',
  contenido: html`<div id="alumnos-del-tutor"></div>`,
  pie: html`<button type="button" class="tesmor-btn" data-close-modal>Cerrar</button>`,
});

export const pantalla = html`
${cabeza}
<section id="cifras" class="mb-4 min-h-19 narrow:min-h-12.5" aria-label="Resumen"></section>
<section class="tesmor-card is-list" aria-label="Lista de tutores">
${filtros}
<div id="tutores"></div>
</section>
${cuenta}
${vincular}
${vinculados}`;
