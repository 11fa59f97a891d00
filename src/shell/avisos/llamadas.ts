// Dialogs about teachers' alerts, fetched only once there is something to see.
export { avisarAlumnosEnAula, esParaMi } from './aviso-aula';
export { abrirCentroDocente } from './centro-docente';
