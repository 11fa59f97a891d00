import { iniciarPantalla } from '../../../runtime/inicio/iniciar-pantalla';
import { ofrecerCatalogos } from '../../comun/catalogos';
import { aplicarDireccion } from './direccion';
import { prepararAlumnos } from './lista';

iniciarPantalla(() => {
  aplicarDireccion(new URLSearchParams(location.search));
  prepararAlumnos();
  void ofrecerCatalogos();
});
