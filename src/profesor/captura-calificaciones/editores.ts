// The gradebook's forms. One script brings them all when the first one opens.
export { abrirEditor, aplicarPlantilla, eliminarActividad } from './actividades/editor';
export { abrirCriterio, eliminarCriterio } from './criterios/editor';
export { abrirTipo, eliminarTipo } from './criterios/editor-de-tipos';
