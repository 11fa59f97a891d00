// What teachers see of their alerts. Fetched only once there is something to see.
export { avisarAlumnosEnAula, esParaMi } from './aviso-aula';
export { abrirCentroDocente } from './centro-docente';
