import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { escribir } from '../../runtime/elementos';
import { inicialesDe } from '../../runtime/formato/texto';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';
import { mostrarContacto } from './contacto';
import { type Perfil, pedirPerfil, perfilGuardado, SesionVencida } from './datos';
import { mostrarLlave } from './llave';

function mostrarIdentidad(perfil: Perfil): void {
  escribir('avatar-initials', inicialesDe(perfil.nombre, 'AL'));
  escribir('disp-nombre', perfil.nombre);
  escribir('disp-control', `Matrícula: ${perfil.control}`);
  escribir('disp-curp', perfil.curp);
  escribir('disp-grupo', perfil.grupo);
  escribir('disp-turno', perfil.turno);
  escribir('disp-institucion', (leerLocal(CLAVE.nombreInstitucion) || 'TESMOR').toUpperCase());
  mostrarContacto(perfil);
}

/** Shows the student at once as the device remembers them, then as the server knows them. */
export async function cargarPerfil(): Promise<void> {
  const guardado = perfilGuardado();
  if (guardado) mostrarIdentidad(guardado);
  try {
    const perfil = await pedirPerfil();
    if (perfil) {
      mostrarIdentidad(perfil);
      mostrarLlave(perfil.llave);
      return;
    }
    await abrirDialogo({
      icono: 'warning',
      titulo: 'Aviso de conexión',
      texto: 'No pudimos sincronizar tus datos con el servidor. Verifica tu conexión a internet.',
    });
  } catch (error) {
    if (!(error instanceof SesionVencida)) throw error;
    location.href = '/alumnos/login.html?reauth=true';
  }
}
