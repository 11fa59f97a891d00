import { pedirEntrada } from './datos/entrada';
import { esteEquipo } from './este-equipo';
import { getCurrentTenantId } from './institucion/entorno';
import { plataforma } from './plataforma';

/** Shows a password at the portal's own address, and once at everybody's where the first can't serve. */
export function pedirEntradaAlPortal(portal: 'alumno' | 'profesor' | 'tutor', identifier: string, password: string) {
  const equipo = esteEquipo();
  const cuerpo = { identifier, password, ...equipo };
  const clientPlatform = plataforma();
  // A student's device is named in the record alone.
  const cabeceras = { 'X-Portal-Role': portal, 'X-Device-Id': portal === 'alumno' ? '' : (equipo.deviceId ?? '') };
  return pedirEntrada(
    {
      portal,
      cuerpo: { ...cuerpo, clientPlatform, tenantId: getCurrentTenantId() },
      cabeceras: { ...cabeceras, 'X-Client-Platform': clientPlatform },
    },
    {
      cuerpo: { ...cuerpo, loginType: portal },
      cabeceras,
      estados: [404, 502, 503],
      sinRespuesta: true,
    },
  );
}
