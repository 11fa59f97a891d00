import { html } from 'lit-html';
import { mostrarNotificacion } from '../../../src/runtime/avisos/notificacion';
import { vacio } from '../../../src/runtime/avisos/vacio';
import { alEnviar } from '../../../src/runtime/controles';
import { descargarHoja } from '../../../src/runtime/descargas';
import { prepararPanel } from '../../../src/runtime/dialogos/panel';
import { boton, porId } from '../../../src/runtime/elementos';
import { formatearMoneda } from '../../../src/runtime/formato/dinero';
import { leerFormulario, llenarFormulario, prepararFormulario } from '../../../src/runtime/formulario';
import { icono } from '../../../src/runtime/icono';
import { cargarEn, redibujar } from '../../../src/runtime/listas/cargar-en';
import { casillas } from '../../../src/runtime/listas/casillas';
import { paginas } from '../../../src/runtime/listas/paginas';
import { type Columna, tabla } from '../../../src/runtime/listas/tabla';
import { escucharPestanas } from '../../../src/runtime/pestanas';
import { type Alumno, guardarAlumno, pedirAlumnos } from './datos';

const POR_PAGINA = 5;

let pagina = 1;
let editado = '';
const elegidos = new Set<string>();

function editar(alumno: Alumno) {
  editado = alumno.control;
  llenarFormulario('ficha-datos', { ...alumno });
  prepararPanel('ficha').abrir();
}

const COLUMNAS: Columna<Alumno>[] = [
  { papel: 'orden', titulo: '#', celda: (_, lugar) => (pagina - 1) * POR_PAGINA + lugar + 1 },
  { papel: 'nombre', titulo: 'Nombre completo', celda: ({ nombre }) => nombre },
  { titulo: 'No. control', celda: ({ control }) => control },
  { titulo: 'Correo', celda: ({ correo }) => correo },
  { papel: 'cifra', titulo: 'Adeudo', celda: ({ adeudo }) => formatearMoneda(adeudo) },
  {
    papel: 'estado',
    titulo: 'Estado',
    celda: ({ activo }) =>
      html`<span class="tesmor-badge ${activo ? 'is-ok' : 'is-bad'}">${activo ? 'Activo' : 'Huérfano'}</span>`,
  },
  {
    papel: 'acciones',
    titulo: 'Acciones',
    celda: (alumno) =>
      html`<button type="button" class="tesmor-btn is-quiet is-icon" aria-label="Editar a ${alumno.nombre}" @click=${() => editar(alumno)}>${icono('edit')}</button>`,
  },
];

const lista = () => porId('alumnos');

function pasarA(otra: number) {
  pagina = otra;
  redibujar(lista());
}

/** What can be done with the ticked rows, while there are any. */
const lote = () =>
  elegidos.size > 0
    ? html`
        <div class="tesmor-batch" role="status">
          <strong>${elegidos.size === 1 ? '1 alumno seleccionado' : `${elegidos.size} alumnos seleccionados`}</strong>
          <button type="button" class="tesmor-btn" @click=${deseleccionar}>Deseleccionar</button>
        </div>`
    : '';

function deseleccionar() {
  elegidos.clear();
  redibujar(lista());
}

function dibujar(alumnos: Alumno[]) {
  if (!alumnos.length)
    return vacio({ title: 'No se encontraron alumnos', description: 'Intenta ajustar los filtros de búsqueda.' });
  const desde = (pagina - 1) * POR_PAGINA;
  const visibles = alumnos.slice(desde, desde + POR_PAGINA);
  const eleccion = casillas<Alumno>({
    elegidas: elegidos,
    clave: ({ control }) => control,
    nombre: ({ nombre }) => nombre,
    visibles,
    alCambiar: () => redibujar(lista()),
  });
  return [
    tabla([eleccion, ...COLUMNAS], visibles, ({ activo }) => !activo),
    paginas({ pagina, porPagina: POR_PAGINA, total: alumnos.length, cosas: 'alumnos', alCambiar: pasarA }),
    lote(),
  ];
}

const filtrados = () => pedirAlumnos(leerFormulario('filtros'));

function consultar() {
  pagina = 1;
  elegidos.clear();
  return cargarEn(lista(), filtrados, dibujar);
}

async function exportar() {
  const filas = (await filtrados()).map(({ control, nombre, adeudo }) => [control, nombre, adeudo]);
  await descargarHoja({
    archivo: 'alumnos.xlsx',
    nombre: 'Alumnos',
    filas: [['Padrón de alumnos'], ['No. control', 'Nombre', 'Adeudo'], ...filas],
    anchos: [14, 40, 12],
  });
}

/** A staff screen as most are: filters, a list page by page, a form beside it, a file to take away. */
export function iniciarPantallaDePersonal(): void {
  escucharPestanas();
  alEnviar('filtros', consultar);
  boton('exportar').addEventListener('click', exportar);
  prepararFormulario('ficha-datos', {
    mientras: 'Guardando...',
    async guardar(datos) {
      await guardarAlumno(editado, datos);
      prepararPanel('ficha').cerrar();
      mostrarNotificacion('Alumno actualizado', 'success');
      await consultar();
    },
  });
  void consultar();
}
