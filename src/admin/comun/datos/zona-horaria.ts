import { pedirUsuario } from '../../../runtime/datos/usuario';

/** The school's time zone, such as `America/Mexico_City`. Nothing where it has none that this device knows. */
export async function pedirZonaHoraria(): Promise<string | undefined> {
  const { zonaHoraria: zona } = await pedirUsuario();
  return zona ? new Intl.DateTimeFormat('es-MX', { timeZone: zona }).resolvedOptions().timeZone : undefined;
}
