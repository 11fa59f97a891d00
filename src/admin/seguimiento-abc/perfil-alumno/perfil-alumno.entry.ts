import { iniciarPantalla } from '../../../runtime/inicio/iniciar-pantalla';
import { publicarFunciones } from './funciones';
import { abrirPerfil } from './perfil';

iniciarPantalla(() => {
  publicarFunciones();
  return abrirPerfil(new URLSearchParams(location.search).get('id') ?? '');
});
