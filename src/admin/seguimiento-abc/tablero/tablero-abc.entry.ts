import { boton } from '../../../runtime/elementos';
import { iniciarPantalla } from '../../../runtime/inicio/iniciar-pantalla';
import { cargarEjecuciones } from './ejecuciones';
import { ejecutar } from './ejecutar';
import { cargarDashboard } from './escuela';

iniciarPantalla(() => {
  void cargarDashboard();
  void cargarEjecuciones();
  boton('btn-ejecutar-motor').addEventListener('click', ejecutar);
});
