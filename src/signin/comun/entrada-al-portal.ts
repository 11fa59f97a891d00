import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';
import { getCurrentTenantId } from './institucion/entorno';
import { pedirEntrada } from './pedir';
import { plataforma } from './plataforma';

/** Shows a password at the portal's own address, and once at everybody's where the first can't serve. */
export function pedirEntradaAlPortal(portal: 'alumno' | 'profesor', identifier: string, password: string) {
  const cuerpo = { identifier, password, deviceId: leerLocal(CLAVE.dispositivo) || undefined };
  const clientPlatform = plataforma();
  const cabeceras = { 'X-Portal-Role': portal };
  return pedirEntrada(
    {
      direccion: `/api/v2/auth/${portal}`,
      cuerpo: { ...cuerpo, clientPlatform, tenantId: getCurrentTenantId() },
      cabeceras: { ...cabeceras, 'X-Client-Platform': clientPlatform },
    },
    {
      direccion: '/api/login/unified',
      cuerpo: { ...cuerpo, loginType: portal },
      cabeceras,
      estados: [404, 502, 503],
      sinRespuesta: true,
    },
  );
}
