// Registers where the guardian's push messages go: to this phone, or to this browser.
import type { NotificacionPush } from '../../runtime/plataforma/telefono';
import { registrarDispositivo } from '../../runtime/push/enviar';
import { suscribirNavegador } from '../../runtime/push/navegador';
import { tienePermiso } from '../../runtime/push/permiso';
import { registrarTelefono } from '../../runtime/push/registrar-telefono';
import { texto } from '../../runtime/registro';
import { sesionAsistida } from '../../runtime/sesion/asistencia';
import { CLAVE } from '../../runtime/sesion/claves';
import { guardarLocal } from '../../runtime/sesion/local';
import { leerAvisoDeTutor, registrarNavegador } from '../comun/datos/avisos';
import { idDelHijo } from '../comun/hijo';
import { BUZON, hijoEn, nombrarHijos, sobreElHijo } from '../comun/hijo-del-aviso';
import { anunciar } from './letrero';

/** Time after which a phone that says nothing has no push service. */
const PLAZO_MS = 15_000;

async function mostrar({ title, body, data = {} }: NotificacionPush): Promise<void> {
  const crudo = { Titulo: title || 'Aviso Escolar', Mensaje: body, Tipo: data.tipo, Url: data.url };
  (await nombrarHijos([leerAvisoDeTutor(crudo)])).forEach(anunciar);
}

/** Opens the inbox of the child whom the message is about. */
function abrirBuzon({ data = {} }: NotificacionPush): void {
  const hijo = hijoEn(texto(data, 'url'));
  if (hijo && hijo !== idDelHijo()) location.href = sobreElHijo(BUZON, hijo);
  else if (location.pathname !== BUZON) location.href = BUZON;
}

/**
 * Registers the phone app, once per page. True as soon as the school knows the phone. `alLlegar` follows each message
 * that is shown while the page is open.
 */
export function crearRegistroNativo(alLlegar: () => unknown): () => Promise<boolean> {
  let registro: Promise<boolean> | undefined;

  const registrar = () =>
    new Promise<boolean>((listo) => {
      registrarTelefono({
        portal: 'Tutor',
        async enviar(dispositivo) {
          guardarLocal(CLAVE.avisosTutor, dispositivo.deviceToken);
          await registrarDispositivo(dispositivo, 'tutor').catch((error) => {
            listo(false);
            throw error;
          });
          listo(true);
        },
        alLlegar(aviso) {
          mostrar(aviso);
          alLlegar();
        },
        alPulsar: abrirBuzon,
        aunqueCalle: true,
      }).then((registrado) => setTimeout(listo, registrado ? PLAZO_MS : 0, false));
    });

  return async () => {
    // Staff who help a guardian would get that person's messages on their own phone.
    if (sesionAsistida()) return false;
    registro ??= registrar();
    const registrado = await registro;
    if (!registrado) registro = undefined;
    return registrado;
  };
}

/** Subscribes this browser. False where browsers offer no push messages; fails where the school doesn't take it. */
export async function subscribeToWebPush(): Promise<boolean> {
  if (sesionAsistida()) return false;
  const suscripcion = await suscribirNavegador();
  if (suscripcion) await registrarNavegador(suscripcion);
  return suscripcion !== undefined;
}

/** Subscribes this browser if the guardian agrees; asks where nobody has answered yet. */
export async function suscribirSiQuiere(): Promise<void> {
  if (!sesionAsistida() && (await tienePermiso())) await subscribeToWebPush();
}
