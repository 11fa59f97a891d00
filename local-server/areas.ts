// Every area of the service that this server answers. The others get a clear 501.
export { acceso } from './rutas/acceso';
export { activacionAlumno } from './rutas/activacion-alumno';
export { activacionTutor } from './rutas/activacion-tutor';
export { aplicacion } from './rutas/aplicacion';
export { asistida } from './rutas/asistida';
export { avisos } from './rutas/avisos';
export { bitacora } from './rutas/bitacora';
export { calificaciones } from './rutas/calificaciones';
export { clases } from './rutas/clases';
export { contrasenas } from './rutas/contrasenas';
export { docente } from './rutas/docente';
export { eventos } from './rutas/eventos';
export { llaves } from './rutas/llaves';
export { paseLista } from './rutas/pase-lista';
export { qr } from './rutas/qr';
export { salida } from './rutas/salida';
export { sesion } from './rutas/sesion';
