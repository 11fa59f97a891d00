import { conEspera } from '../../runtime/controles';
import { boton } from '../../runtime/elementos';
import { recargarAlVolver } from '../../runtime/inicio/al-volver';
import { documentoAnalizado } from '../../runtime/inicio/documento';
import { cargarProgresoAula, cerrarSesion } from './carga';
import { publicarFunciones } from './funciones';

publicarFunciones();
recargarAlVolver();

documentoAnalizado().then(() => {
  const salida = boton('btnCerrarSesion');
  salida.addEventListener('click', () => conEspera(salida, 'Cerrando...', cerrarSesion));
  void cargarProgresoAula();
});
