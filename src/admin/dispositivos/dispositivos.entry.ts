import { botonPorId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { publicarFunciones } from './funciones';
import { limpiarInactivos } from './inactivos';
import { dispositivos, prepararDispositivos } from './lista';
import { prepararPrueba } from './prueba';

iniciarPantalla(() => {
  publicarFunciones();
  prepararDispositivos();
  botonPorId('enviar-prueba').addEventListener('click', prepararPrueba(dispositivos));
  botonPorId('btn-limpiar-inactivos').addEventListener('click', limpiarInactivos);
});
