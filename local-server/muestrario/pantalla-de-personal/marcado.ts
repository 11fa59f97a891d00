import { AL_PANEL } from '../../../src/admin/comun/pagina';
import { campo, campoArchivo, seccion } from '../../../src/pages/campo';
import { encabezado } from '../../../src/pages/encabezado';
import { fichaLateral } from '../../../src/pages/ficha';
import { barraDeFiltros, buscador, desplegable, filtroRapido, masFiltros } from '../../../src/pages/filtros';
import { tarjetaDeGrafica } from '../../../src/pages/grafica';
import { html } from '../../../src/pages/html';
import { panelLateral } from '../../../src/pages/panel';
import { pestanas } from '../../../src/pages/pestanas';

const cabeza = encabezado({
  sobre: 'Pantalla modelo',
  titulo: 'Alumnos',
  texto: 'Expedientes y matrícula escolar',
  volver: AL_PANEL,
  acciones: [
    { id: 'exportar', icono: 'download', texto: 'Exportar Excel', ayuda: 'Exportar lo que muestran los filtros' },
    { id: 'agregar', icono: 'person_add', texto: 'Agregar alumno', permiso: 'alumnos_agregar', principal: true },
  ],
});

const filtros = barraDeFiltros(
  'filtros',
  [
    filtroRapido({
      nombre: 'situacion',
      leyenda: 'Situación',
      opciones: [
        ['', 'Todos'],
        ['Activo', 'Activos'],
        ['Huerfano', 'Huérfanos', 'warning'],
        ['Inactivo', 'Inactivos'],
      ],
    }),
    buscador({ nombre: 'buscar', ejemplo: 'Buscar por nombre, no. control o CURP...' }),
    masFiltros([
      desplegable({ nombre: 'grado', todos: 'Todos los grados', catalogo: 'grados' }),
      desplegable({ nombre: 'grupo', todos: 'Todos los grupos', catalogo: 'grupos' }),
      desplegable({ nombre: 'turno', todos: 'Todos los turnos', catalogo: 'turnos' }),
    ]),
  ],
  html`<button class="tesmor-btn is-primary">Consultar</button>`,
);

const clase = (id: string, etiqueta: string, catalogo: string) =>
  campo({
    id: `ficha-${id}`,
    nombre: id,
    etiqueta,
    ancho: 'tercio',
    opciones: [['', 'Selecciona...']],
    atributos: html`required data-catalogo="${catalogo}"`,
  });

const ficha = fichaLateral({
  id: 'ficha',
  titulo: 'Agregar alumno',
  campos: [
    seccion('Datos del alumno', [
      campo({
        id: 'ficha-control',
        nombre: 'control',
        etiqueta: 'No. control',
        ancho: 'medio',
        atributos: html`required maxlength="15" placeholder="Ej. A12345678"`,
      }),
      campo({
        id: 'ficha-curp',
        nombre: 'curp',
        etiqueta: 'CURP',
        ancho: 'medio',
        atributos: html`required minlength="18" maxlength="18" placeholder="18 caracteres"`,
      }),
      campo({
        id: 'ficha-nombre',
        nombre: 'nombre',
        etiqueta: 'Nombre completo',
        ayuda: 'Apellido paterno, apellido materno, nombre(s)',
        atributos: html`required minlength="5"`,
      }),
      campo({
        id: 'ficha-domicilio',
        nombre: 'domicilio',
        etiqueta: 'Domicilio',
        atributos: html`placeholder="Calle, número, colonia"`,
      }),
    ]),
    seccion('Información académica', [
      clase('grado', 'Grado', 'grados'),
      clase('grupo', 'Grupo', 'grupos'),
      clase('turno', 'Turno', 'turnos'),
    ]),
    seccion('Contacto', [
      campo({
        id: 'ficha-telefono',
        nombre: 'telefono',
        etiqueta: 'Teléfono (celular)',
        ancho: 'medio',
        atributos: html`type="tel" minlength="10" maxlength="10" placeholder="10 dígitos"`,
      }),
      campo({
        id: 'ficha-correo',
        nombre: 'correo',
        etiqueta: 'Correo electrónico',
        ancho: 'medio',
        atributos: html`type="email" placeholder="nombre@ejemplo.com"`,
      }),
      campoArchivo({
        id: 'ficha-acta',
        nombre: 'acta',
        etiqueta: 'Acta de nacimiento',
        tipos: ['pdf', 'jpg', 'png'],
        maximoMb: 5,
      }),
    ]),
  ],
});

const detalle = panelLateral({
  id: 'detalle',
  titulo: 'Alumno',
  contenido: pestanas('Expediente', [
    { id: 'detalle-datos', idBoton: 'ver-datos', texto: 'Datos' },
    { id: 'detalle-contacto', idBoton: 'ver-contacto', texto: 'Contacto' },
  ]),
});

export const pantalla = html`
${cabeza}
<section id="cifras" class="mb-4" aria-label="Resumen"></section>
<section class="tesmor-card is-list" aria-label="Lista de alumnos">
${filtros}
<div id="alumnos"></div>
</section>
<div class="mt-4">${tarjetaDeGrafica({ id: 'por-grado', titulo: 'Alumnos por grado', mientras: 'Contando alumnos...' })}</div>
${ficha}
${detalle}`;
