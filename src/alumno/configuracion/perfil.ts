import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { botonDeSalida } from '../../runtime/avisos/fallo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { mensajeDe } from '../../runtime/controles';
import { escribir } from '../../runtime/elementos';
import { nombrarGrupo } from '../../runtime/formato/grado';
import { inicialesDe } from '../../runtime/formato/texto';
import { terminoLaSesion } from '../../runtime/peticiones/contestacion';
import { nadieEmpieza } from '../../runtime/quien-trabaja';
import { entrarDeNuevo } from '../../runtime/sesion/entrar-de-nuevo';
import { nombreDeLaEscuela } from '../comun/datos/perfil';
import { mostrarContacto } from './contacto';
import { type Cuenta, cuentaGuardada, pedirCuenta } from './datos';
import { mostrarLlave } from './llave';

const SIN_DATO = '—';

function mostrarIdentidad(cuenta: Cuenta): void {
  const { control, curp, turno } = cuenta;
  const nombre = cuenta.nombre || 'Alumno TESMOR';
  escribir('avatar-initials', inicialesDe(nombre, 'AL'));
  escribir('disp-nombre', nombre);
  escribir('disp-control', `Matrícula: ${control || SIN_DATO}`);
  escribir('disp-curp', curp || SIN_DATO);
  escribir('disp-grupo', nombrarGrupo(cuenta) || SIN_DATO);
  escribir('disp-turno', turno || 'Matutino');
  escribir('disp-institucion', nombreDeLaEscuela());
  mostrarContacto(cuenta);
}

/**
 * Shows the student at once as the device remembers them, then as the server knows them. Where the session has ended it
 * leads to the sign-in, but never away from what somebody writes.
 */
export async function cargarPerfil(): Promise<void> {
  const guardada = cuentaGuardada();
  if (guardada) mostrarIdentidad(guardada);
  const pregunta = pedirCuenta();
  const nadieEscribe = nadieEmpieza(pregunta.catch(() => undefined));
  try {
    const cuenta = await pregunta;
    if (cuenta) {
      mostrarIdentidad(cuenta);
      mostrarLlave(cuenta.llave);
      return;
    }
    await abrirDialogo({
      icono: 'warning',
      titulo: 'Aviso de conexión',
      texto: 'No pudimos sincronizar tus datos con el servidor. Verifica tu conexión a internet.',
    });
  } catch (error) {
    if (!terminoLaSesion(error)) throw error;
    if (await nadieEscribe) location.href = entrarDeNuevo();
    else mostrarNotificacion(mensajeDe(error), 'warning', botonDeSalida(error));
  }
}
