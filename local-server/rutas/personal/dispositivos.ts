/*
 * Lists the devices subscribed to pushes and lets staff block, unblock, remove and test them.
 * Nothing stores a device's state: it follows from the block reason and the days without use each
 * time the list is made. The routes for a single device go through buscar, which refuses an
 * unknown id before anything is changed or sent.
 */
import { nombreDe } from '../../acceso/sesiones';
import type { Area } from '../../area';
import type { Suscripcion } from '../../modelo/avisos';
import { datos, exito, Rechazo } from '../../respuestas';
import { idPersona } from '../../tienda/avisos/avisos';
import { diasSinUso, empujar, quitarDispositivos } from '../../tienda/avisos/dispositivos';
import { exigir, idDe, textoDe } from '../leer';

/** Days without a sign of life after which a device counts as inactive. */
const DIAS = 30;

/** The phones and browsers that get the school's pushes. */
export const dispositivos: Area = ({ ruta, tienda }) => {
  // A block outranks idleness, so a blocked device unused for months still shows as blocked. At
  // exactly 30 days without use a device is active; beyond that it is inactive.
  const estadoDe = (suscripcion: Suscripcion) => {
    if (suscripcion.bloqueo !== null) return 'bloqueado';
    return diasSinUso(tienda, suscripcion) > DIAS ? 'inactivo' : 'activo';
  };

  // The most recently used devices come first.
  ruta('GET', '/api/notifications/devices', 'personal:dispositivos', () =>
    datos(
      [...tienda.suscripciones.values()]
        .sort((una, otra) => otra.ultimaActividad.localeCompare(una.ultimaActividad))
        .map((suscripcion) => ({
          Id: suscripcion.Id,
          Id_Usuario: idPersona(suscripcion.cuenta),
          Nombre_Usuario: nombreDe(suscripcion.cuenta),
          TipoUsuario: suscripcion.cuenta.portal,
          Plataforma: suscripcion.plataforma,
          Modelo: suscripcion.modelo,
          Version_App: suscripcion.version,
          Push_Token: suscripcion.direccion,
          Estado: estadoDe(suscripcion),
          Fecha_Registro: suscripcion.registrada,
          Ultima_Actividad: suscripcion.ultimaActividad,
          Motivo_Bloqueo: suscripcion.bloqueo,
        })),
    ),
  );

  /** Finds a device. Somebody else may have removed it. */
  function buscar(id: unknown): Suscripcion {
    const suscripcion = [...tienda.suscripciones.values()].find(({ Id }) => Id === idDe(id));
    if (!suscripcion) throw new Rechazo('NO_ENCONTRADO', 'Este dispositivo ya no está registrado.');
    return suscripcion;
  }

  ruta('PUT', '/api/notifications/devices/:id/bloquear', 'personal:dispositivos', ({ params, quien }) => {
    // The reason doubles as the mark: any text means blocked and null means free. It must
    // therefore never be cleared to an empty string, which would still count as a block.
    buscar(params.id).bloqueo = `Bloqueado por ${nombreDe(quien)}`;
    return exito();
  });

  ruta('PUT', '/api/notifications/devices/:id/desbloquear', 'personal:dispositivos', ({ params }) => {
    buscar(params.id).bloqueo = null;
    return exito();
  });

  // This path also fits the pattern of the single removal below, with "limpiar-inactivos" as the
  // id, so the two must stay distinguishable to the router.
  ruta('DELETE', '/api/notifications/devices/limpiar-inactivos', 'personal:dispositivos', ({ cuerpo }) => {
    // The default applies only when no number of days is sent. A zero that is sent stays a zero
    // and is refused next.
    const dias = idDe(cuerpo.dias ?? DIAS);
    exigir(dias > 0, 'Indica cuántos días sin actividad.');
    // Blocked devices go too, however recently they were used. Removing one also removes its
    // block, since the reason is kept on the device itself.
    quitarDispositivos(tienda, (una) => una.bloqueo !== null || diasSinUso(tienda, una) > dias);
    return exito();
  });

  ruta('DELETE', '/api/notifications/devices/:id', 'personal:dispositivos', ({ params }) => {
    // Searching first turns a device that is already gone into a clear refusal instead of a silent
    // success.
    const quitado = buscar(params.id);
    quitarDispositivos(tienda, (una) => una === quitado);
    return exito();
  });

  ruta('POST', '/api/notifications/send-test', 'personal:dispositivos', ({ cuerpo }) => {
    const dispositivo = buscar(cuerpo.device_id);
    // Checked before pushing, so a blocked device gets no test message either.
    if (dispositivo.bloqueo !== null) throw new Rechazo('CONFLICTO', 'Este dispositivo está bloqueado.');
    empujar(tienda, dispositivo, { asunto: textoDe(cuerpo.title), texto: textoDe(cuerpo.body) });
    return exito('Notificación enviada');
  });
};
