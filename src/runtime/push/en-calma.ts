// Registers devices for push messages when a page opens. That makes a new one ask its owner, who came for something else:
// browsers and phones that have been refused a few times never ask again.
import { hoy } from '../formato/fecha';
import { paginaLista } from '../inicio/pagina-lista';
import { enTelefono, push } from '../plataforma/telefono';
import { tomarTurno } from '../por-si-solo';
import { esperarAlDescanso } from '../quien-trabaja';
import { sesionAsistida } from '../sesion/asistencia';
import { CLAVE } from '../sesion/claves';
import { guardarLocal, leerLocal } from '../sesion/local';

/** Whether the device would ask. */
async function faltaRespuesta(): Promise<boolean> {
  if (!enTelefono()) return 'Notification' in window && Notification.permission === 'default';
  const permiso = await push()
    ?.checkPermissions()
    .catch(() => undefined); // registering fails as well, and says so
  return permiso?.receive.startsWith('prompt') === true;
}

/** Phones, Chrome and its kin ask at any time, Firefox and Safari only who has just pressed something. */
const preguntaSinMas = () => enTelefono() || 'userAgentData' in navigator;

/** Waits for a press that leaves the page open: the question would go with it. */
const unaPulsacion = () =>
  new Promise<void>((listo) => {
    const fin = new AbortController();
    const alPulsar = ({ target }: Event) => {
      if (target instanceof Element && target.closest('a[href]')) return;
      fin.abort();
      listo();
    };
    addEventListener('click', alPulsar, { capture: true, signal: fin.signal });
  });

const seHaPreguntado = () => leerLocal(CLAVE.preguntaDeAvisos) === hoy();

/** Between two marks of a roll the page is at rest, but its teacher stands before a class. */
const pasaLista = () => location.pathname.startsWith('/profesor/pase-lista');

/** Asks once a day on a device, when the page is at rest, and never beside a tour or over a roll. */
async function preguntar(registrar: () => Promise<unknown>): Promise<void> {
  if (pasaLista() || seHaPreguntado()) return;
  await paginaLista();
  await esperarAlDescanso();
  if (!tomarTurno()) return;
  if (!preguntaSinMas()) await unaPulsacion();
  if (seHaPreguntado()) return; // on another page, meanwhile
  guardarLocal(CLAVE.preguntaDeAvisos, hoy());
  await registrar();
}

/** Registers the device. Where its owner has agreed, it only waits for what comes before. */
export async function registrarEnCalma(registrar: () => Promise<unknown>, antes?: Promise<unknown>): Promise<void> {
  if (sesionAsistida()) return; // the device is the administrator's, the messages would be another person's
  if (await faltaRespuesta()) return preguntar(registrar);
  await antes;
  await registrar();
}
