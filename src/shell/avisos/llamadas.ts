// What teachers see of their alerts once there is something to see.
export { avisarAlumnosEnAula, esParaMi } from './aviso-aula';
export { abrirCentroDocente } from './centro-docente';
