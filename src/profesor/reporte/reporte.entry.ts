import { boton, escribir } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { nombreInstitucion } from '../../runtime/sesion/institucion';
import { exportarExcel } from './hoja';
import { inicializar } from './reporte';

iniciarPantalla(() => {
  for (const id of ['institucion-nombre', 'institucion-footer']) escribir(id, nombreInstitucion());
  boton('btn-imprimir').addEventListener('click', () => window.print());
  boton('btn-excel').addEventListener('click', exportarExcel);
  return inicializar();
});
