import { prepararPanel } from '../../runtime/dialogos/panel';
import { porId } from '../../runtime/elementos';
import { recargar, redibujar } from '../../runtime/listas/cargar-en';
import { ofrecerCatalogos } from '../comun/catalogos';
import { esAsignacionActiva } from '../comun/datos/asignaciones';
import { eliminarAsignacion } from './baja';
import { actualizarEstadisticas } from './cifras';
import { cerrarModalDetalleAsignacion, verDetalleAsignacion } from './detalle';
import { abrirModalEditarAsignacion, abrirModalNuevaAsignacion } from './editor/editor';
import { actualizarChipsGruposSegunGrado, cargarGrupos, toggleTodosGrupos } from './editor/grupos';
import { exportarExcelAsignaciones } from './exportar';
import { filtrar, limpiarFiltros } from './filtro';
import { irAProgramarHorario } from './horario';
import { asignaciones, cargarCiclos } from './listas';
import { abrirModalMateriaRapida } from './materias/alta';
import { cerrarModalDetalleMateria, verDetalleMateria } from './materias/ficha';
import { actualizarSelectMateriasSegunGrado } from './opciones';
import { abrirModalEditarProfesor, abrirModalProfesorRapido } from './profesores/alta';
import { eliminarProfesor, reactivarProfesor } from './profesores/baja';
import { cerrarModalDetalleProfesor, verDetalleProfesor } from './profesores/ficha';
import { cambiarSubTab } from './vistas/vista';

const traerDeNuevo = (id: string) => () => void recargar(porId(id));
const dibujar = (id: string) => () => redibujar(porId(id));
const cerrar = (id: string) => () => prepararPanel(id).cerrar();
const enviar = (id: string) => () => porId(`${id}-datos`, HTMLFormElement).requestSubmit();

/** Opens one of the page's tabs; any other word leaves it as it is. */
export const cambiarHubTab = (cual: string | null): void => document.getElementById(`tab-${cual}`)?.click();

/** Functions that load what the page offers to choose from. */
const CARGAS = {
  cargarProfesores: traerDeNuevo('directorio-profesores'),
  cargarMaterias: traerDeNuevo('catalogo-materias'),
  cargarCiclos: () => void cargarCiclos(),
  cargarGrados: () => void ofrecerCatalogos(),
  cargarTurnos: () => void ofrecerCatalogos(),
  cargarGrupos: () => void cargarGrupos(),
};

const FUNCIONES = {
  ...CARGAS,
  cargarDatosIniciales() {
    for (const cargar of Object.values(CARGAS)) cargar();
  },
  cambiarHubTab,
  cambiarSubTab,
  cargarAsignaciones: traerDeNuevo('lista-asignaciones'),
  renderizarVista: dibujar('lista-asignaciones'),
  renderizarDirectorioProfesores: dibujar('directorio-profesores'),
  renderizarCatalogoMaterias: dibujar('catalogo-materias'),
  aplicarFiltros: dibujar('lista-asignaciones'),
  aplicarFiltrosData: () => filtrar(asignaciones.filas() ?? []),
  limpiarFiltros,
  actualizarEstadisticas,
  actualizarBadgeProfesores: dibujar('directorio-profesores'),
  actualizarBadgeMaterias: dibujar('catalogo-materias'),
  actualizarSelectMateriasSegunGrado,
  esAsignacionActiva,
  abrirModalNuevaAsignacion,
  abrirModalEditarAsignacion,
  guardarAsignacion: enviar('modal-asignacion'),
  cerrarModal: (id = 'modal-asignacion'): void => prepararPanel(id).cerrar(),
  actualizarChipsGruposSegunGrado,
  toggleTodosGrupos,
  eliminarAsignacion,
  verDetalleAsignacion,
  cerrarModalDetalleAsignacion,
  irAProgramarHorario,
  abrirModalProfesorRapido,
  abrirModalEditarProfesor,
  guardarProfesorRapido: enviar('modal-profesor-rapido'),
  cerrarModalProfesorRapido: cerrar('modal-profesor-rapido'),
  eliminarProfesor,
  reactivarProfesor,
  verDetalleProfesor,
  cerrarModalDetalleProfesor,
  abrirModalMateriaRapida,
  guardarMateriaRapida: enviar('modal-materia-rapida'),
  cerrarModalMateriaRapida: cerrar('modal-materia-rapida'),
  verDetalleMateria,
  cerrarModalDetalleMateria,
  exportarExcelAsignaciones,
};

export type FuncionesDeAsignaciones = typeof FUNCIONES;

export const publicarFunciones = (): void => void Object.assign(window, FUNCIONES);
