// Keeps a guardian's and a student's sessions apart on one device: who signs in next ends the other's, if they agree.
import { html } from 'lit-html';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { comoBearer } from '../../../runtime/peticiones/cabeceras';
import { olvidarSuscripcion } from '../../../runtime/push/olvidar';
import { cerrarEnElPortal } from '../../../runtime/sesion/cierre';
import { CLAVE, type Clave } from '../../../runtime/sesion/claves';
import { expirarGalletas, galletasCon } from '../../../runtime/sesion/galletas';
import { leerLocal } from '../../../runtime/sesion/local';
import { purgarSesion } from '../../../runtime/sesion/purga';

export type Familiar = 'alumno' | 'tutor';

const SESIONES = {
  alumno: {
    otro: 'tutor',
    token: CLAVE.tokenAlumno,
    perfil: CLAVE.alumno,
    nombre: 'Alumno',
    portal: 'Portal de Alumnos',
    enBreve: 'Portal de Alumnos',
    inicio: '/alumnos/dashboard.html',
  },
  tutor: {
    otro: 'alumno',
    token: CLAVE.tokenTutor,
    perfil: CLAVE.tutor,
    nombre: 'Tutor',
    portal: 'Portal de Padres y Tutores',
    enBreve: 'Portal de Padres',
    inicio: '/tutor/dashboard.html',
  },
} as const;

const esSuRol = (quien: Familiar) => leerLocal(CLAVE.rol) === quien;

function haySesionDe(quien: Familiar): boolean {
  const { token, perfil } = SESIONES[quien];
  return leerLocal(token) !== '' || (esSuRol(quien) && leerLocal(perfil) !== '');
}

/** Tells whether the other one of the family is signed in on this device. */
export const haySesionAjena = (propio: Familiar): boolean => haySesionDe(SESIONES[propio].otro);

/** Ends somebody's session on the server, in the browser and in the phone. */
async function cerrarSesionDe(quien: Familiar): Promise<void> {
  const { token: claveDelToken, perfil } = SESIONES[quien];
  const token = leerLocal(claveDelToken);
  void olvidarSuscripcion();
  await cerrarEnElPortal({ 'X-Portal-Role': quien, Authorization: comoBearer(token) });
  expirarGalletas(galletasCon(new Set([token])));
  const claves: Clave[] = [claveDelToken, perfil];
  if (esSuRol(quien)) claves.push(CLAVE.token, CLAVE.tokenAcceso, CLAVE.tokenRenovacion, CLAVE.rol);
  await purgarSesion(claves, claves);
}

/** Lets somebody sign in where the other may still be signed in. Who prefers to keep that session goes back to it. */
export async function dejarSesionAjena(propio: Familiar, entrar: () => Promise<void>): Promise<void> {
  if (haySesionAjena(propio)) {
    const destino = SESIONES[propio];
    const previa = SESIONES[destino.otro];
    const { confirmado } = await abrirDialogo({
      icono: 'warning',
      titulo: `Sesión de ${destino.otro} activa`,
      texto: `Hay una sesión activa de ${previa.nombre}. ¿Deseas cerrarla para ingresar al ${destino.enBreve}?`,
      contenido: html`<p>Hay una sesión activa del <strong>${previa.portal}</strong> en este dispositivo.</p>
        <p class="mt-3">
          Para ingresar al <strong>${destino.portal}</strong> y garantizar la persistencia de tus datos, se cerrará la
          sesión de ${previa.nombre}.
        </p>`,
      confirmar: 'Cerrar sesión previa e ingresar',
      cancelar: `Permanecer como ${destino.otro}`,
    });
    if (!confirmado) {
      location.href = previa.inicio;
      return;
    }
    await cerrarSesionDe(destino.otro);
  }
  await entrar();
}
