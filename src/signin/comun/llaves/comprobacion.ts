import { conEspera, mensajeDe } from '../../../runtime/controles';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { botonPorId, escribir } from '../../../runtime/elementos';
import { type CodigoEnviado, type DuenoDelCodigo, mandarCodigo, type TextosDelEnvio } from '../datos/codigo';
import type { Pedir } from '../pedir';
import type { RespuestaAcceso } from '../respuesta';
import { type DuenoDeLaLlave, entrarConLlave, type PaginaConLlave } from './entrar';

/** Texts of a page while somebody confirms with a key. */
export interface PaginaConComprobacion extends PaginaConLlave {
  consultando: string;
  pidiendo: string;
  confirmada: string;
  /** Texts for the phone app, where the phone's own check is enough. */
  telefono?: { motivo: string; pidiendo: string; confirmada: string };
  /** Gives the two lines after a failure. */
  explicar: (error: unknown) => { estado: string; detalle?: string };
  correo: TextosDelEnvio;
}

interface PeticionDeLlave {
  dueno: DuenoDeLaLlave;
  /** Keeps the session. There is no answer when the phone itself has checked its owner. */
  guardar: (respuesta?: RespuestaAcceso) => unknown;
  /** Goes on, once the person has read that it worked. */
  seguir: () => void;
  /** The way by e-mail for who can't confirm here: the account, and what opens the code's dialog. */
  porCorreo?: { dueno: DuenoDelCodigo; abrir: (enviado: CodigoEnviado) => void };
  /** Is called when the person closes the dialog without confirming. */
  alDejarlo?: () => void;
}

const PARA_LEER_MS = 500;

/** Takes charge of the page's key check. Gives what opens it, and at once asks for the finger. */
export function prepararComprobacion(pedir: Pedir) {
  const reintentar = botonPorId('webauthn-verify-retry-btn');
  const porCorreo = botonPorId('webauthn-verify-email-btn');
  let actual: { pagina: PaginaConComprobacion; peticion: PeticionDeLlave } | undefined;
  const panel = prepararPanel('webauthn-verify-modal', () => {
    const dejada = actual;
    actual = undefined;
    dejada?.peticion.alDejarlo?.();
  });

  const mostrar = (estado: string, detalle = '') => {
    escribir('webauthn-verify-status', estado);
    escribir('webauthn-verify-error', detalle);
  };

  async function confirmar({ pagina, peticion }: NonNullable<typeof actual>) {
    const { telefono } = pagina;
    if (telefono && window.TesmorBiometrics?.isNative()) {
      mostrar(telefono.pidiendo);
      await window.TesmorBiometrics.promptNativeAuth(telefono.motivo);
      return { confirmada: telefono.confirmada };
    }
    const respuesta = await entrarConLlave(pedir, peticion.dueno, pagina, () => mostrar(pagina.pidiendo));
    return { respuesta, confirmada: pagina.confirmada };
  }

  async function intentar() {
    const intento = actual;
    if (!intento) return;
    const { pagina, peticion } = intento;
    reintentar.classList.add('hidden');
    mostrar(pagina.consultando);
    try {
      const { respuesta, confirmada } = await confirmar(intento);
      if (intento !== actual) return;
      await peticion.guardar(respuesta);
      mostrar(confirmada);
      setTimeout(peticion.seguir, PARA_LEER_MS);
    } catch (error) {
      console.warn('[WEBAUTHN]', error);
      if (intento !== actual) return;
      const { estado, detalle } = pagina.explicar(error);
      mostrar(estado, detalle);
      reintentar.classList.remove('hidden');
    }
  }

  async function mandarPorCorreo() {
    const intento = actual;
    const { dueno, abrir } = intento?.peticion.porCorreo ?? {};
    if (!intento || !dueno) return;
    try {
      const enviado = await mandarCodigo(pedir, dueno, intento.pagina.correo);
      if (intento !== actual) return;
      actual = undefined;
      panel.cerrar();
      // The check goes on: a finger that is still being read may let the person in before the code arrives.
      actual = intento;
      abrir?.(enviado);
    } catch (error) {
      if (intento === actual) escribir('webauthn-verify-error', mensajeDe(error));
    }
  }

  reintentar.addEventListener('click', () => void intentar());
  porCorreo.addEventListener('click', () => void conEspera(porCorreo, 'Enviando código...', mandarPorCorreo));

  return (pagina: PaginaConComprobacion, peticion: PeticionDeLlave): void => {
    actual = { pagina, peticion };
    porCorreo.classList.toggle('hidden', !peticion.porCorreo);
    panel.abrir();
    void intentar();
  };
}
