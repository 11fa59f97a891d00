// A guardian and a student never share a device's session: whoever signs in next ends the other's, with their consent.
import { html } from 'lit-html';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { comoBearer } from '../../runtime/peticiones/cabeceras';
import { cerrarEnElPortal } from '../../runtime/sesion/cierre';
import { CLAVE, type Clave } from '../../runtime/sesion/claves';
import { expirarGalletas, galletasCon } from '../../runtime/sesion/galletas';
import { leerLocal } from '../../runtime/sesion/local';
import { purgarSesion } from '../../runtime/sesion/purga';

const esSuRol = () => leerLocal(CLAVE.rol) === 'tutor';

export const haySesionDeTutor = (): boolean =>
  leerLocal(CLAVE.tokenTutor) !== '' || (esSuRol() && leerLocal(CLAVE.tutor) !== '');

/** Ends the guardian's session on the server, in the browser and in the phone. */
async function cerrarSesionDeTutor(): Promise<void> {
  const token = leerLocal(CLAVE.tokenTutor);
  await cerrarEnElPortal({ 'X-Portal-Role': 'tutor', Authorization: comoBearer(token) });
  expirarGalletas(galletasCon(new Set([token])));
  const claves: Clave[] = [CLAVE.tokenTutor, CLAVE.tutor];
  if (esSuRol()) claves.push(CLAVE.token, CLAVE.tokenAcceso, CLAVE.tokenRenovacion, CLAVE.rol);
  await purgarSesion(claves, claves);
}

/** Lets a student sign in where a guardian may still be signed in. Whoever keeps the guardian's session goes back to it. */
export async function pasarDeTutorAAlumno(entrar: () => Promise<void>): Promise<void> {
  if (haySesionDeTutor()) {
    const { confirmado } = await abrirDialogo({
      icono: 'warning',
      titulo: 'Sesión de tutor activa',
      texto: 'Hay una sesión activa de Tutor. ¿Deseas cerrarla para ingresar al Portal de Alumnos?',
      contenido: html`<p>Hay una sesión activa del <strong>Portal de Padres y Tutores</strong> en este dispositivo.</p>
        <p class="mt-3">
          Para ingresar al <strong>Portal de Alumnos</strong> y garantizar la persistencia de tus datos, se cerrará la
          sesión de Tutor.
        </p>`,
      confirmar: 'Cerrar sesión previa e ingresar',
      cancelar: 'Permanecer como tutor',
    });
    if (!confirmado) {
      location.href = '/tutor/dashboard.html';
      return;
    }
    await cerrarSesionDeTutor();
  }
  await entrar();
}
