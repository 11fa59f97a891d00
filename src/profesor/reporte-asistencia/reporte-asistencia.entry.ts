import { alEnviar } from '../../runtime/controles';
import { botonPorId, campoPorId } from '../../runtime/elementos';
import { hoy } from '../../runtime/formato/fecha';
import { imprimir } from '../../runtime/impresion';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { cargarClases } from './clases';
import { filtrarAlumnos } from './dibujo';
import { exportarExcel } from './hoja';
import { generarReporte, reporteAbierto } from './reporte';

// Functions that callers outside of this repository use.
Object.assign(window, { cargarClases, exportarExcel, filtrarAlumnos, generarReporte });

iniciarPantalla(async () => {
  campoPorId('fecha-inicio').value = `${hoy().slice(0, 8)}01`;
  campoPorId('fecha-fin').value = hoy();
  alEnviar('consulta', generarReporte);
  campoPorId('buscar-alumno').addEventListener('input', filtrarAlumnos);
  botonPorId('btn-export-excel').addEventListener('click', exportarExcel);
  botonPorId('btn-export-pdf').addEventListener('click', () => {
    const reporte = reporteAbierto();
    imprimir(
      'Reporte de asistencia',
      reporte?.clase.materia,
      reporte?.clase.grupo,
      reporte?.clase.hora,
      reporte && `${reporte.desde} a ${reporte.hasta}`,
    );
  });
  await cargarClases();
  window.addEventListener('tesmor:offline-package-updated', cargarClases);
});
