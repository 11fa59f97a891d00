import { campo } from '../../pages/campo';
import { encabezado } from '../../pages/encabezado';
import { fichaLateral } from '../../pages/ficha';
import { barraDeFiltros, buscador, desplegable, masFiltros } from '../../pages/filtros';
import { html } from '../../pages/html';
import { panelLateral } from '../../pages/panel';
import { AL_PANEL } from '../comun/pagina';

const cabeza = encabezado({
  sobre: 'Infraestructura móvil',
  titulo: 'Dispositivos móviles',
  texto: 'Terminales móviles y notificaciones push',
  volver: AL_PANEL,
  acciones: [
    {
      id: 'btn-limpiar-inactivos',
      espera: true,
      icono: 'cleaning_services',
      texto: 'Limpiar inactivos',
      ayuda: 'Eliminar los dispositivos sin uso o bloqueados',
    },
    {
      id: 'enviar-prueba',
      icono: 'send',
      texto: 'Enviar prueba',
      ayuda: 'Enviar notificación push de prueba',
      principal: true,
    },
  ],
});

const filtros = barraDeFiltros('filtros', [
  buscador({ nombre: 'buscar', ejemplo: 'Buscar por usuario o token...' }),
  masFiltros([
    desplegable({
      nombre: 'plataforma',
      todos: 'Todas las plataformas',
      opciones: [
        ['ios', 'iOS'],
        ['android', 'Android'],
        ['web', 'Web Push'],
      ],
    }),
    desplegable({
      nombre: 'tipo',
      todos: 'Todos los usuarios',
      opciones: [
        ['alumno', 'Alumnos'],
        ['tutor', 'Tutores'],
        ['profesor', 'Profesores'],
      ],
    }),
    desplegable({
      nombre: 'estado',
      todos: 'Todos los estados',
      opciones: [
        ['activo', 'Activos'],
        ['inactivo', 'Inactivos'],
        ['bloqueado', 'Bloqueados'],
      ],
    }),
  ]),
]);

const detalle = panelLateral({
  id: 'detalle',
  titulo: 'Detalle del dispositivo',
  soloLectura: true,
  contenido: html`<div id="detalle-datos"></div>`,
});

const prueba = fichaLateral({
  id: 'prueba',
  titulo: 'Enviar notificación de prueba',
  guardar: 'Enviar',
  campos: [
    html`<div class="grid gap-4">${[
      campo({
        id: 'prueba-dispositivo',
        nombre: 'dispositivo',
        etiqueta: 'Dispositivo',
        opciones: [['', 'Seleccionar dispositivo...']],
        atributos: html`required`,
      }),
      campo({
        id: 'prueba-titulo-aviso',
        nombre: 'titulo',
        etiqueta: 'Título',
        atributos: html`value="Prueba Tesmor" autocomplete="off"`,
      }),
      campo({
        id: 'prueba-mensaje',
        nombre: 'mensaje',
        etiqueta: 'Mensaje',
        largo: true,
        atributos: html`rows="3" placeholder="Mensaje de prueba"`,
      }),
    ]}</div>`,
  ],
});

export const pantalla = html`
${cabeza}
<section id="cifras" class="mb-4 min-h-19" aria-label="Resumen"></section>
<section class="tesmor-card is-list" aria-label="Dispositivos registrados">
${filtros}
<div id="dispositivos" data-cargando="Cargando dispositivos..."></div>
</section>
${detalle}
${prueba}`;
