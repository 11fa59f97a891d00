import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { atenderPasosAtras } from '../../shell/atras/pasos';
import { alEnviarse } from '../comun/dispositivo';
import { publicarFunciones } from './funciones';
import { cargarBitacora, mostrarBitacora } from './lista';
import { vaciarCola } from './pendientes';
import { abrirDesdeEnlace, prepararRegistro } from './registro';

void iniciarPantalla(async () => {
  prepararRegistro();
  atenderPasosAtras({ dialogos: ['modal-registro'] });
  publicarFunciones();
  abrirDesdeEnlace(new URLSearchParams(location.search));
  alEnviarse('bitacora', cargarBitacora);
  window.addEventListener('online', async () => {
    await vaciarCola();
    await cargarBitacora();
  });
  await vaciarCola();
  await mostrarBitacora();
});
