import { botonPorId, porId } from '../../runtime/elementos';
import { alVolverAVerla } from '../../runtime/inicio/al-volver';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { recargar } from '../../runtime/listas/cargar-en';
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

/** Charts and lists, which keep what they show until the newer answer is there. */
const LUGARES = ['conceptos', 'tabla-transacciones-body', 'tabla-deudores-body'];

iniciarPantalla(() => {
  const buzon = prepararBuzon(TESORERIA);
  publicarFunciones(buzon.marcar);
  botonPorId('tab-buzon-btn').addEventListener('click', buzon.cargar);
  alPedirNuevo(() => location.assign(REGISTRO_DE_PAGO));
  alVolverAVerla(() =>
    Promise.all([cargarCifras(), buzon.cargar(), ...LUGARES.map((lugar) => recargar(porId(lugar)))]),
  );
  if (new URLSearchParams(location.search).get('tab') === 'buzon') abrirPestana('view-buzon');
  return Promise.all([cargarCifras(), cargarGraficas(), cargarPagos(), cargarDeudores(), buzon.cargar()]);
});
