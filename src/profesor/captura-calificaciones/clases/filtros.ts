import { html, render } from 'lit-html';
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { botonPorId, escribir, estaAbierto, mostrar, porId } from '../../../runtime/elementos';
import { formatearFecha } from '../../../runtime/formato/fecha';
import { formatoDeDia } from '../../../runtime/formato/forma-propia';
import { decirGrupo } from '../../../runtime/formato/grado';
import { distinguir } from '../../../runtime/formulario/opciones';
import { icono } from '../../../runtime/icono';
import { activas } from '../../comun/datos/calificaciones/actividades';
import type { Filtros, Periodo } from '../../comun/datos/calificaciones/clases';
import { hayBorrador } from '../sin-guardar/borrador';
import { descartar, quedaSinGuardar } from '../sin-guardar/en-dispositivo';
import { cargarDatosDeGrupo, estaCargando } from './carga';
import { claseCargada } from './clase-cargada';
import { conGrado, conMateria, eleccion, gradosDe, gruposDe, terminadoSinSiguiente } from './eleccion';
import { elegir } from './eleccion-de-clase';

type Opcion = [valor: string, texto: string];

const mesYAno = formatoDeDia('MMM yyyy', '');

/** Every cycle has periods of the same names: the month in which they begin tells them apart. */
const comoOpcion = ({ id, nombre, inicio, estado }: Periodo) => ({
  id,
  nombre,
  distintivo: mesYAno(inicio),
  estado,
});

/** The four lists to choose from: which filter each sets, and what it offers. */
const OPCIONES: Record<string, { filtro: keyof Filtros; vacio: string; sinNada?: string; opciones: () => Opcion[] }> = {
  'select-periodo': {
    filtro: 'idPeriodo',
    vacio: 'Seleccionar periodo',
    opciones: () =>
      distinguir(eleccion.catalogos.periodos.map(comoOpcion)).map(({ id, nombre, estado }) => [
        id,
        estado === 'ACTIVO' ? `${nombre} (Activo)` : nombre,
      ]),
  },
  'select-materia': {
    filtro: 'idMateria',
    vacio: 'Seleccionar materia...',
    sinNada: 'Sin materias asignadas',
    opciones: () => eleccion.catalogos.materias.map(({ id, nombre }) => [id, nombre]),
  },
  'select-grado': {
    filtro: 'idGrado',
    vacio: 'Seleccionar grado...',
    sinNada: 'Sin grados',
    opciones: () =>
      gradosDe(eleccion.catalogos.asignaciones, eleccion.filtros).map(({ idGrado, grado }) => [idGrado, grado]),
  },
  'select-grupo': {
    filtro: 'idGrupo',
    vacio: 'Seleccionar grupo...',
    sinNada: 'Sin grupos',
    opciones: () =>
      gruposDe(eleccion.catalogos.asignaciones, eleccion.filtros).map(({ idGrupo, grupo }) => [idGrupo, grupo]),
  },
};

function siguiente(filtro: keyof Filtros, valor: string): Partial<Filtros> {
  const { catalogos, filtros } = eleccion;
  if (filtro === 'idMateria') return conMateria(catalogos.asignaciones, filtros, valor);
  if (filtro === 'idGrado') return conGrado(catalogos.asignaciones, filtros, valor);
  return { [filtro]: valor };
}

function dibujarOpciones(): void {
  const sinMaterias = !estaCargando() && eleccion.catalogos.materias.length === 0;
  for (const [id, { filtro, vacio, sinNada, opciones }] of Object.entries(OPCIONES)) {
    const lista = porId(id, HTMLSelectElement);
    const todas: Opcion[] = [['', sinMaterias && sinNada ? sinNada : vacio], ...opciones()];
    render(
      todas.map(([valor, texto]) => html`<option value=${valor}>${texto}</option>`),
      lista,
    );
    lista.value = eleccion.filtros[filtro];
  }
}

function actualizarBarraContexto(): void {
  const clase = claseCargada();
  escribir('cuenta-actividades', activas(clase?.actividades ?? []).length);
  escribir('parcial-en-captura', clase?.periodo ?? '');
  porId('barra-contexto').classList.toggle('flex', clase !== undefined);
  mostrar(clase !== undefined, 'barra-contexto');
  if (!clase) return;
  escribir('contexto-materia', clase.materia);
  escribir('contexto-grupo', `${clase.periodo} • ${decirGrupo(clase.grupo)}`);
  escribir('contexto-alumnos', `${clase.alumnos.length} alumnos inscritos`);
}

function dibujarBoton(): void {
  const actualizar = botonPorId('btn-cargar-grupo');
  actualizar.disabled = estaCargando();
  render(
    estaCargando()
      ? html`<span class="contents *:animate-spin">${icono('sync')}</span>Cargando...`
      : html`${icono('refresh')}Actualizar alumnos`,
    actualizar,
  );
}

/** Loads the class again. Drafts, also remarks without a grade, are thrown away first, if the teacher agrees. */
async function actualizarAlumnos(): Promise<void> {
  const clase = claseCargada();
  if (clase && (hayBorrador(clase) || quedaSinGuardar(clase, clase.alumnos))) {
    const seguir = await confirmar({
      titulo: 'Hay cambios sin guardar',
      texto: 'Si actualizas a los alumnos, se pierden las calificaciones y observaciones que escribiste en esta clase.',
      confirmar: 'Actualizar sin guardar',
      cancelar: 'Seguir escribiendo',
      enfocaCancelar: true,
      tono: 'peligro',
    });
    if (!seguir) return;
    descartar(clase);
  }
  await cargarDatosDeGrupo();
}

export function alternarFiltros(abrir = !estaAbierto('filtros-manuales')): void {
  mostrar(abrir, 'filtros-manuales');
  const alternador = porId('btn-filtros-manuales');
  alternador.ariaExpanded = String(abrir);
  const leyenda = alternador.querySelector('span');
  if (leyenda) leyenda.textContent = abrir ? 'Ocultar filtros avanzados' : 'Filtros manuales avanzados';
}

export function prepararFiltros(): void {
  porId('btn-cargar-grupo').replaceChildren();
  porId('btn-cargar-grupo').addEventListener('click', actualizarAlumnos);
  porId('btn-filtros-manuales').addEventListener('click', () => alternarFiltros());
  for (const [id, { filtro }] of Object.entries(OPCIONES)) {
    const lista = porId(id, HTMLSelectElement);
    lista.replaceChildren();
    lista.addEventListener('change', () => elegir(siguiente(filtro, lista.value)));
  }
}

/** Tells whether the teacher has to choose the period: between two, none is the running one. */
const faltaElPeriodo = ({ catalogos, filtros }: typeof eleccion) => !filtros.idPeriodo && catalogos.periodos.length > 0;

function avisoDePeriodo(): string {
  const { periodos, asignaciones } = eleccion.catalogos;
  const ultimo = terminadoSinSiguiente(eleccion.catalogos);
  if (ultimo)
    return `El último periodo, ${ultimo.nombre}, terminó el ${formatearFecha(ultimo.fin)}, y sus alumnos son los de entonces. Para calificar clases posteriores, pide a control escolar que cree el siguiente.`;
  return asignaciones.length && !periodos.length
    ? 'La escuela aún no tiene periodos de evaluación. Para calificar, pide a control escolar que cree el primero.'
    : '';
}

/** Says whose students these are, or why there are none, while the school has no period for the classes of today. */
function dibujarSinSiguiente(): void {
  const aviso = avisoDePeriodo();
  render(
    aviso ? html`<p class="tesmor-notice mt-3">${icono('info')}<span>${aviso}</span></p>` : null,
    porId('sin-periodo-siguiente'),
  );
}

export function dibujarFiltros(): void {
  dibujarOpciones();
  dibujarSinSiguiente();
  dibujarBoton();
  actualizarBarraContexto();
  if (faltaElPeriodo(eleccion)) alternarFiltros(true);
}
