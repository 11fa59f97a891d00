import type { Area } from '../../area';
import { vistaAvisos, vistaBoleta, vistaHistorial } from '../../vistas/alumno-tablero';

export const tableroAlumno: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/alumno/dashboard/calificaciones', 'alumno', ({ quien }) => ({
    success: true,
    calificaciones: vistaBoleta(tienda, quien.persona),
  }));
  ruta('GET', '/api/alumno/dashboard/historial-asistencia', 'alumno', ({ quien }) => ({
    success: true,
    historial: vistaHistorial(tienda, quien.persona),
  }));
  ruta('GET', '/api/alumno/dashboard/tareas-avisos', 'alumno', ({ quien }) => ({
    success: true,
    avisos: vistaAvisos(tienda, quien.persona),
  }));
};
