import { pedir } from '../../../runtime/peticiones/pedir';
import { texto } from '../../../runtime/registro';

/** The school's time zone, such as `America/Mexico_City`. Nothing where it has none that this device knows. */
export async function pedirZonaHoraria(): Promise<string | undefined> {
  const zona = await pedir('/api/user', { leer: (respuesta) => texto(respuesta, 'tenantTimezone') });
  return zona ? new Intl.DateTimeFormat('es-MX', { timeZone: zona }).resolvedOptions().timeZone : undefined;
}
