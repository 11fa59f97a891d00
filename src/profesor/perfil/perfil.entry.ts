import { estaAbierto, porId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { seguirReloj } from '../../runtime/reloj-pagina';
import { atenderPasosAtras } from '../../shell/atras/pasos';
import { mostrarHoy } from '../comun/horas';
import { prepararBaja } from './baja';
import { cerrarEdicion, prepararContacto } from './contacto';
import { cerrarPaso, prepararContrasena } from './contrasena';
import { publicarFunciones } from './funciones';
import { cargarPerfil } from './perfil';

/** Leaves a form, unless it is being sent. */
const salirDe = (formulario: string, cerrar: () => void) => () => {
  if (!porId(formulario).inert) cerrar();
};

function pasoAtras() {
  if (estaAbierto('step-cambiar-password')) return salirDe('form-password', cerrarPaso);
  return estaAbierto('edit-contacto') ? salirDe('edit-contacto', cerrarEdicion) : undefined;
}

iniciarPantalla(() => {
  publicarFunciones();
  atenderPasosAtras({ dialogos: [], despues: pasoAtras });
  mostrarHoy();
  seguirReloj(mostrarHoy);
  prepararContacto();
  prepararContrasena();
  prepararBaja();
  void cargarPerfil();
});
