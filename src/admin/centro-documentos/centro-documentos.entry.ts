import { hayDialogoDelKit } from '../../runtime/dialogos/abierto';
import { botonPorId, estaAbierto } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { cancelarSeleccion, cargarCatalogo } from './catalogo';
import { publicarFunciones } from './funciones';
import { generarDocumento } from './generar';
import { renderizarHistorial } from './historial';
import { prepararParametros } from './parametros';

iniciarPantalla(() => {
  publicarFunciones();
  prepararParametros();
  botonPorId('btn-generar').addEventListener('click', generarDocumento);
  botonPorId('btn-cancelar').addEventListener('click', cancelarSeleccion);
  addEventListener('keydown', ({ key, defaultPrevented }) => {
    if (key !== 'Escape' || defaultPrevented) return;
    if (estaAbierto('params-section') && !hayDialogoDelKit()) cancelarSeleccion();
  });
  renderizarHistorial();
  return cargarCatalogo();
});
