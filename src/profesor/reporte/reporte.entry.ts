import { boton, escribir } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { exportarExcel } from './hoja';
import { obtenerNombreInstitucion } from './institucion';
import { inicializar } from './reporte';

iniciarPantalla(() => {
  for (const id of ['institucion-nombre', 'institucion-footer']) escribir(id, obtenerNombreInstitucion());
  boton('btn-imprimir').addEventListener('click', () => window.print());
  boton('btn-excel').addEventListener('click', exportarExcel);
  return inicializar();
});
