import { conEspera } from '../../runtime/controles';
import { botonPorId } from '../../runtime/elementos';
import { recargarAlVolver } from '../../runtime/inicio/al-volver';
import { iniciarSinSesion } from '../../runtime/inicio/iniciar-pantalla';
import { cargarProgresoAula, cerrarSesion } from './carga';
import { publicarFunciones } from './funciones';

publicarFunciones();
recargarAlVolver();

iniciarSinSesion(() => {
  const salida = botonPorId('btnCerrarSesion');
  salida.addEventListener('click', () => conEspera(salida, 'Cerrando...', cerrarSesion));
  void cargarProgresoAula();
});
