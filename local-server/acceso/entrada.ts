import type { Servicio } from '../area';
import type { Cuenta } from '../modelo/tipos';
import type { Tienda } from '../tienda/tienda';
import { vistaPerfil } from '../vistas/perfil';
import type { Contenido } from './sesiones';

/** Opens the session of somebody who has passed every step of the sign-in. */
export function responderEntrada({ sesiones }: Servicio, tienda: Tienda, cuenta: Cuenta, anterior?: Contenido) {
  const { portal, persona } = cuenta;
  const credenciales = sesiones.abrir(tienda.escuela.id, cuenta, anterior);
  const perfil = vistaPerfil(tienda, cuenta);
  return {
    success: true,
    message: `Te damos la bienvenida, ${perfil.nombre}`,
    ...credenciales,
    token: credenciales.accessToken,
    tenant: tienda.escuela.id,
    userType: portal,
    // Pages choose the landing page of staff by this id.
    role: portal === 'personal' ? persona.Id_ROL : portal,
    user: perfil,
    ...(portal !== 'personal' && { [portal]: perfil }),
    ...(portal === 'alumno' && { encuestaCompletada: persona.encuestaCompletada }),
  };
}
