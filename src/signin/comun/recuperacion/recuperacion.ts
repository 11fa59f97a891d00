import { alEnviar, conEspera, leerAlEscribir, mensajeDe } from '../../../runtime/controles';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { boton, campo, escribir, porId } from '../../../runtime/elementos';
import { leerCodigo } from '../../../runtime/formato/codigo';
import type { Pedir } from '../pedir';
import {
  type ClaveNueva,
  type CuentaOlvidada,
  cambiarClave,
  type PaginaConRecuperacion,
  solicitarCodigo,
} from './solicitudes';

export interface Recuperacion {
  pedir: Pedir;
  /** The sign-in form's own field. */
  identificador: HTMLInputElement;
  cuentaDe: (escrito: string) => CuentaOlvidada;
  /** The new password is valid and the dialog has closed. */
  alCambiar: (cambio: { identificador: string; nueva: string; mensaje?: string }) => void;
}

const mostrar = (id: string, visible: boolean) => porId(id).classList.toggle('hidden', !visible);

function mostrarPaso(segundo: boolean): void {
  for (const id of ['recovery-step-1', 'recovery-send-btn']) mostrar(id, !segundo);
  for (const id of ['recovery-step-2', 'recovery-verify-btn']) mostrar(id, segundo);
}

function callar(): void {
  escribir('recovery-error', '');
  escribir('recovery-error-2', '');
}

/** Pages that ask for the new password once have no field to repeat it. */
const camposDeClave = () =>
  ['recovery-pin', 'recovery-newpassword', 'recovery-confirmpassword'].map(
    (id) => document.getElementById(id) as HTMLInputElement | null,
  );

function leerClave(): ClaveNueva {
  const [pin = '', nueva = '', confirmacion = ''] = camposDeClave().map((lugar) => lugar?.value);
  return { pin, nueva, confirmacion };
}

/** Takes charge of "¿Olvidaste tu contraseña?" and its dialog. */
export function prepararRecuperacion(pagina: PaginaConRecuperacion, recuperacion: Recuperacion): void {
  const { pedir, cuentaDe, alCambiar } = recuperacion;
  const panel = prepararPanel('recovery-modal');
  const identificador = campo('recovery-identifier');
  const enviar = boton('recovery-send-btn');
  const cambiar = boton('recovery-verify-btn');

  async function solicitar(quien: string) {
    try {
      const mensaje = await solicitarCodigo(pedir, pagina, cuentaDe(quien));
      mostrarPaso(true);
      escribir('recovery-subtitle', mensaje);
      campo('recovery-pin').focus();
    } catch (error) {
      escribir('recovery-error', mensajeDe(error));
    }
  }

  async function restablecer(quien: string, clave: ClaveNueva) {
    try {
      const cuenta = cuentaDe(quien);
      const mensaje = await cambiarClave(pedir, pagina, cuenta, clave);
      panel.cerrar();
      empezarDeNuevo();
      identificador.value = '';
      alCambiar({ identificador: cuenta.identifier, nueva: clave.nueva, mensaje });
    } catch (error) {
      escribir('recovery-error-2', mensajeDe(error));
    }
  }

  function seguir() {
    callar();
    const quien = identificador.value.trim();
    if (enviar.classList.contains('hidden')) {
      const clave = leerClave();
      const falta = pagina.revisar(clave);
      if (falta) escribir('recovery-error-2', falta);
      else void conEspera(cambiar, pagina.textos.cambiando, () => restablecer(quien, clave));
    } else if (quien) void conEspera(enviar, 'Enviando código...', () => solicitar(quien));
    else escribir('recovery-error', pagina.identificador.falta);
  }

  function empezarDeNuevo() {
    mostrarPaso(false);
    for (const lugar of camposDeClave()) if (lugar) lugar.value = '';
    escribir('recovery-subtitle', pagina.textos.explicacion);
  }

  leerAlEscribir(campo('recovery-pin'), leerCodigo);
  alEnviar('recovery-form', seguir);
  boton('recovery-cancel-btn').addEventListener('click', () => {
    panel.cerrar();
    empezarDeNuevo();
    callar();
  });
  boton('forgot-password-link').addEventListener('click', () => {
    if (pagina.empiezaDeNuevo) empezarDeNuevo();
    callar();
    identificador.value = pagina.proponer(recuperacion.identificador.value.trim(), identificador.value);
    panel.abrir();
  });
}
