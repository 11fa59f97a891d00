import { escribir, porId } from '../../runtime/elementos';
import { texto } from '../../runtime/registro';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerToken } from '../../runtime/sesion/profesor-actual';

const SIN_NOMBRE = 'Cargando...';

/** Names whoever is signed in by their cookie, until the server has said it. */
export function cargarDatosUsuario(): void {
  const galleta = document.cookie.split('; ').find((una) => una.startsWith(`${CLAVE.tokenAnterior}=`));
  const token = galleta?.slice(CLAVE.tokenAnterior.length + 1) ?? '';
  if (token.split('.').length !== 3 || porId('user-fullname').textContent !== SIN_NOMBRE) return;
  const datos = leerToken(token);
  if (!datos) {
    console.error('Error al cargar datos del usuario:', 'la cookie no se puede leer');
    return;
  }
  escribir('user-fullname', texto(datos, 'fullName') || 'Usuario');
  escribir('user-role', texto(datos, 'role') || 'Usuario');
}
