import { devolverFocoAlHabilitar } from '../../runtime/dialogos/enfoque';
import { campoPorId } from '../../runtime/elementos';
import { prepararFormulario } from '../../runtime/formulario/formulario';
import { iniciarSinSesion } from '../../runtime/inicio/iniciar-pantalla';
import { prepararSalida } from '../../signin/comun/al-salir';
import { prepararClaveVisible } from '../../signin/comun/clave/visible';
import { entrar, tokenDelCurso } from '../comun/datos/sesion';
import { AULA } from '../comun/modulos';

iniciarSinSesion(() => {
  if (tokenDelCurso()) {
    location.replace(AULA);
    return;
  }
  devolverFocoAlHabilitar();
  prepararClaveVisible();
  prepararSalida(campoPorId('password'));
  prepararFormulario('entrada-curso', {
    mientras: 'Entrando...',
    async guardar({ email, password }) {
      await entrar(String(email), String(password));
      location.href = AULA;
    },
  });
});
