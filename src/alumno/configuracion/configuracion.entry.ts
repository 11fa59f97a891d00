import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { mostrarVersion } from './app';
import { prepararBaja } from './baja';
import { prepararContacto } from './contacto';
import { prepararContrasena } from './contrasena';
import { prepararLlave } from './llave';
import { cargarPerfil } from './perfil';
import { prepararPin } from './pin';

iniciarPantalla(() => {
  prepararContacto();
  prepararContrasena();
  prepararPin();
  prepararLlave(cargarPerfil);
  prepararBaja();
  void cargarPerfil();
  void mostrarVersion();
});
