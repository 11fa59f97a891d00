/*
 * Serves a signed-in person's inbox of notices and signs devices up for push. Counting, listing
 * and marking as read start from avisosDe with the caller's own account, so the handlers work on
 * that person's notices; a view shapes the list for each portal, and marcarLeidos records what was
 * read. Push runs apart from that: a browser fetches the key from clavePush, subscribes with it,
 * and posts the result to registrar, which hands the address, a readable device name and the
 * current session to suscribir.
 */
import { createECDH, createHash } from 'node:crypto';
import { sesionDe } from '../../acceso/identidad';
import type { Area, Peticion } from '../../area';
import type { Cuenta } from '../../modelo/tipos';
import { datos, exito, Rechazo } from '../../respuestas';
import { evaluarInasistencias } from '../../tienda/asistencia/inasistencias';
import { avisosDe, marcarLeidos } from '../../tienda/avisos/avisos';
import { suscribir } from '../../tienda/avisos/dispositivos';
import { avisosDelHijo, sinLeer, vistaBuzonAlumno, vistaBuzonDocente, vistaBuzonTutor } from '../../vistas/avisos';

/** Gives the key that browsers subscribe with: a real one, and always the same, since they keep it. */
export function clavePush(): string {
  // The private key is the SHA-256 digest of a fixed text, 32 bytes as this curve needs, so each
  // call derives the same pair and nothing has to be stored. A change of the text would change the
  // public key, and browsers that subscribed with the old one would no longer match it.
  const par = createECDH('prime256v1');
  par.setPrivateKey(createHash('sha256').update('local-server').digest());
  return par.getPublicKey('base64url');
}

/**
 * The order decides, since the first name found wins: an Edge agent also contains Chrome and
 * Safari, and a Chrome agent also contains Safari.
 */
const NAVEGADORES = ['Edg', 'Firefox', 'Chrome', 'Safari'];
/**
 * Android stands before Linux because Android agents usually mention both.
 */
const SISTEMAS = ['Android', 'iPhone', 'iPad', 'Windows', 'Macintosh', 'Linux'];

/** Names a device as far as its browser tells: "Chrome en Android". */
function modeloDe(agente = ''): string {
  const es = (nombre: string) => agente.includes(nombre);
  // Agents write Edge as "Edg", so the name is completed after the text is joined: "Edg en
  // Windows" becomes "Edge en Windows". Without an agent the result is "Navegador en otro equipo".
  return `${NAVEGADORES.find(es) ?? 'Navegador'} en ${SISTEMAS.find(es) ?? 'otro equipo'}`.replace('Edg ', 'Edge ');
}

/** The inboxes and their counters, as every page's frame asks for them, and the devices to push to. */
export const avisos: Area = ({ ruta, tienda, sesiones }) => {
  const contar = (quien: Cuenta) => ({ success: true, count: sinLeer(avisosDe(tienda, quien)) });
  ruta('GET', '/api/caja-notificaciones/admin-unread-count', 'personal', ({ quien }) => contar(quien));
  ruta('GET', '/api/profesor-alertas/unread-count', 'profesor', ({ quien }) => contar(quien));
  ruta('GET', '/api/alumno/notificaciones/unread-count', 'alumno', ({ quien }) => contar(quien));

  ruta('GET', '/api/profesor-alertas/inbox', 'profesor', ({ quien, consulta }) =>
    vistaBuzonDocente(avisosDe(tienda, quien), consulta),
  );
  ruta('GET', '/api/alumno/notificaciones', 'alumno', ({ quien, consulta }) =>
    vistaBuzonAlumno(avisosDe(tienda, quien), consulta),
  );
  ruta('GET', '/api/notifications', 'tutor', ({ quien, consulta }) =>
    vistaBuzonTutor(avisosDe(tienda, quien), consulta),
  );
  ruta('POST', '/api/profesor-alertas/evaluar-inasistencias', 'profesor', ({ quien }) =>
    datos({ nuevas: evaluarInasistencias(tienda, quien.persona) }),
  );
  // Shared by the teacher, student and tutor routes below; the role in each route decides who gets
  // this far.
  const leerTodos = ({ quien }: { quien: Cuenta }) => {
    marcarLeidos(tienda, quien, avisosDe(tienda, quien));
    return exito();
  };
  ruta('PUT', '/api/profesor-alertas/leida', 'profesor', leerTodos);
  ruta('PUT', '/api/profesor-alertas/marcar-todas', 'profesor', leerTodos);
  ruta('PUT', '/api/alumno/notificaciones/marcar-todas', 'alumno', leerTodos);
  ruta('PUT', '/api/notifications/read-all', 'tutor', leerTodos);

  const leer = (quien: Cuenta, id: string) => {
    // The search stays within the caller's own notices, so the id of somebody else's is answered
    // as not found. An id that is no number becomes NaN, which equals nothing, and ends the same
    // way.
    const aviso = avisosDe(tienda, quien).find(({ Id }) => Id === Number(id));
    if (!aviso) throw new Rechazo('NO_ENCONTRADO', 'La notificación ya no existe.');
    marcarLeidos(tienda, quien, [aviso]);
    return exito();
  };
  ruta('PUT', '/api/profesor-alertas/:id/leida', 'profesor', ({ quien, params }) => leer(quien, params.id));
  ruta('PUT', '/api/alumno/notificaciones/:id/leida', 'alumno', ({ quien, params }) => leer(quien, params.id));
  ruta('PUT', '/api/notifications/:id/read', 'sesion', ({ quien, params }) => leer(quien, params.id));

  /** The count is one child's, the newest notice anybody's: parents hear of each child on every page. */
  ruta('GET', '/api/notifications/unread-count', 'sesion', ({ quien, consulta }) => {
    const suyos = avisosDe(tienda, quien);
    const count = sinLeer(avisosDelHijo(suyos, consulta.idAlumnado));
    // lastId takes the first notice as the newest, so it relies on the order of avisosDe; an empty
    // inbox gives 0. The count goes out under two names.
    return { success: true, unreadCount: count, count, lastId: suyos[0]?.Id ?? 0 };
  });

  ruta('GET', '/api/notifications/vapid-public-key', 'publico', () => ({ success: true, publicKey: clavePush() }));
  /** A browser brings a subscription, a phone its token. */
  const registrar = ({
    quien,
    cuerpo,
    peticion,
  }: Pick<Peticion<string, 'sesion'>, 'quien' | 'cuerpo' | 'peticion'>) => {
    // A phone sends no subscription, and the empty object lets the endpoint come out undefined
    // instead of failing.
    const { endpoint } = (cuerpo.subscription ?? {}) as { endpoint?: unknown };
    // An endpoint wins over a token where both are sent; the check below then refuses a missing,
    // empty or non-text address.
    const direccion = endpoint ?? cuerpo.deviceToken;
    if (typeof direccion !== 'string' || !direccion)
      throw new Rechazo('DATOS_INVALIDOS', 'Falta la suscripción del dispositivo.');
    const plataforma = String(cuerpo.platform ?? 'web');
    const modelo = modeloDe(peticion.headers['user-agent']);
    const sesion = sesionDe(sesiones, peticion);
    suscribir(tienda, { cuenta: quien, direccion, plataforma, modelo, version: '', sesion });
    return exito('Dispositivo registrado para recibir notificaciones.');
  };
  ruta('POST', '/api/asistencia-plantel/push/subscribe', 'personal', registrar);
  ruta('POST', '/api/profesor-alertas/subscribe-push', 'profesor', registrar);
  ruta('POST', '/api/notifications/subscribe', 'sesion', registrar);
  ruta('POST', '/api/notifications/register-device', 'sesion', registrar);
};
