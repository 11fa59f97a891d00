import { botonPorId, escribir } from '../../runtime/elementos';
import { hoy } from '../../runtime/formato/fecha';
import { imprimir } from '../../runtime/impresion';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { nombreInstitucion } from '../../runtime/sesion/institucion';
import { exportarExcel } from './hoja';
import { inicializar, sesionAbierta } from './reporte';

iniciarPantalla(() => {
  for (const id of ['institucion-nombre', 'institucion-footer']) escribir(id, nombreInstitucion());
  escribir('anio-footer', hoy().slice(0, 4));
  botonPorId('btn-imprimir').addEventListener('click', () => {
    const clase = sesionAbierta()?.clase;
    imprimir('Reporte de clase', clase?.materia, clase?.grupo, clase?.fecha.slice(0, 10));
  });
  botonPorId('btn-excel').addEventListener('click', exportarExcel);
  return inicializar();
});
