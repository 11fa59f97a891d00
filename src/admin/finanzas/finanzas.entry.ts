import { boton } from '../../runtime/elementos';
import { alVolver } from '../../runtime/inicio/al-volver';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { abrirPestana } from '../../runtime/pestanas';
import { alPedirNuevo } from '../comun/atajos';
import { prepararBuzon } from '../comun/buzon-departamento/buzon';
import { TESORERIA } from '../comun/buzon-departamento/departamentos';
import { cargarCifras } from './cifras';
import { cargarDeudores } from './deudores';
import { REGISTRO_DE_PAGO } from './direcciones';
import { publicarFunciones } from './funciones';
import { cargarGraficas } from './graficas';
import { cargarPagos } from './pagos';

iniciarPantalla(() => {
  const buzon = prepararBuzon(TESORERIA);
  publicarFunciones(buzon.marcar);
  boton('tab-buzon-btn').addEventListener('click', buzon.cargar);
  alPedirNuevo(() => location.assign(REGISTRO_DE_PAGO));
  const cargarTodo = () =>
    Promise.all([cargarCifras(), cargarGraficas(), cargarPagos(), cargarDeudores(), buzon.cargar()]);
  alVolver(cargarTodo);
  if (new URLSearchParams(location.search).get('tab') === 'buzon') abrirPestana('view-buzon');
  return cargarTodo();
});
