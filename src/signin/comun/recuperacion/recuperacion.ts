import { pedidoRecordado, recordarPedido } from '../../../runtime/codigo-pedido';
import { alEnviar, cederElTexto, mensajeDe, mostrarFallo } from '../../../runtime/controles';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { botonPorId, campoPorId, escribir, estaAbierto, mostrar } from '../../../runtime/elementos';
import { leerCodigo } from '../../../runtime/formato/codigo';
import { esCorreo } from '../../../runtime/formato/correo';
import { leerAlEscribir } from '../../../runtime/formulario/leer-al-escribir';
import { enviarHastaCerrar } from '../../../runtime/formulario/reposo';
import { fueRechazado } from '../../../runtime/una-vez/noticia';
import { type ClaveNueva, type CuentaOlvidada, cambiarClave, solicitarCodigo } from '../datos/recuperacion';
import { leerIdentificador } from '../identificador';
import { type Pedir, pedirHasta } from '../pedir';

/** A code that is on its way. */
interface CodigoPedido {
  cuenta: CuentaOlvidada;
  /** The text that has told the person where it went. */
  mensaje: string;
}

/** Texts and rules with which a sign-in page helps people who forgot their password. */
export interface PaginaConRecuperacion {
  textos: {
    titulo: string;
    explicacion: string;
    codigo: string;
    /** The example in the field of the new password. */
    nueva: string;
    enviar: string;
    cambiar: string;
    cambiando: string;
  };
  identificador: {
    etiqueta: string;
    ejemplo: string;
    ayuda?: string;
    tipo?: 'email';
    /** The text when the field is empty. */
    falta: string;
    /** The text under any failure, which says what else may be wrong. */
    siFalla?: string;
  };
  /** The example in the field that repeats the password. Pages without it ask once. */
  confirmacion?: string;
  /** Texts for when the server gives no words of its own. */
  respuestas: { enviado: string; noEnviado: string; noCambiada: string };
  /** Texts for when no answer came, in place of the reason. */
  sinRespuesta?: { alEnviar: string; alCambiar: string };
  /** Gives what is wrong with code and password, if anything. The server has rules of its own. */
  revisar: (clave: ClaveNueva) => string | undefined;
  /** Whether each opening begins with the first step, and not where it was left. */
  empiezaDeNuevo: boolean;
  /** Gives the dialog's identifier when it opens, from the sign-in form's and its own. */
  proponer: (delFormulario: string, propio: string) => string;
}

interface Recuperacion {
  pedir: Pedir;
  /** The sign-in form's own field. */
  identificador: HTMLInputElement;
  cuentaDe: (escrito: string) => CuentaOlvidada;
  /** Is called once the new password holds and the dialog has closed. */
  alCambiar: (cambio: { cuenta: CuentaOlvidada; nueva: string; mensaje?: string }) => void;
}

const QUIZA_CAMBIO = 'Quizá tu contraseña ya cambió la vez anterior: pulsa "Cancelar" y entra con la nueva.';

function callar(): void {
  mostrarFallo('recovery-error', '', campoPorId('recovery-identifier'));
  mostrarFallo('recovery-pin-error', '', campoPorId('recovery-pin'));
  mostrarFallo('recovery-error-2', '');
}

/** Tells whether the server refuses the password, not the code: it says so in its own words only. */
const esDeLaClave = (motivo: string) => /contraseña/i.test(motivo) && !/código|\bPIN\b/i.test(motivo);

/** Says under the code what is wrong with it: below the passwords a phone's keyboard would cover that. */
function decir(texto: string, esDelCodigo: boolean): void {
  if (esDelCodigo) mostrarFallo('recovery-pin-error', texto, campoPorId('recovery-pin'));
  else mostrarFallo('recovery-error-2', texto);
}

/** Lists the fields for code and password; one to repeat the password isn't on every page. */
const camposDeClave = () =>
  ['recovery-pin', 'recovery-newpassword', 'recovery-confirmpassword'].map(
    (id) => document.getElementById(id) as HTMLInputElement | null,
  );

function leerClave(): ClaveNueva {
  const [pin = '', nueva = '', confirmacion = ''] = camposDeClave().map((lugar) => lugar?.value);
  return { pin, nueva, confirmacion };
}

/** Takes charge of "¿Olvidaste tu contraseña?" and its dialog, which opens again for who comes back with the code. */
export function prepararRecuperacion(pagina: PaginaConRecuperacion, recuperacion: Recuperacion): void {
  const { pedir, cuentaDe, alCambiar } = recuperacion;
  let pedido: CodigoPedido | undefined;
  /** Whether a change got no answer: if it was made, its code is used up. */
  let sinNoticia = false;
  const recordar = () => recordarPedido('contrasena', estaAbierto('recovery-modal') ? pedido : undefined);
  const panel = prepararPanel('recovery-modal', recordar);
  const identificador = campoPorId('recovery-identifier');
  const enviar = botonPorId('recovery-send-btn');
  const cambiar = botonPorId('recovery-verify-btn');

  /** People type a telephone anew, or their e-mail in its place. An e-mail they correct. */
  function cederElNumero() {
    if (!esCorreo(identificador.value)) cederElTexto(identificador);
  }

  /** Shows the step that asks for the account or, once a code is on its way, for the code and the new password. */
  function irAlPaso(siguiente?: CodigoPedido) {
    pedido = siguiente;
    sinNoticia = false;
    recordar();
    mostrar(!pedido, 'recovery-step-1', 'recovery-send-btn');
    mostrar(pedido !== undefined, 'recovery-step-2', 'recovery-verify-btn');
    escribir('recovery-subtitle', pedido?.mensaje ?? pagina.textos.explicacion);
  }

  async function solicitar(pedir: Pedir, cuenta: CuentaOlvidada) {
    try {
      irAlPaso({ cuenta, mensaje: await solicitarCodigo(pedir, pagina, cuenta) });
    } catch (error) {
      mostrarFallo('recovery-error', mensajeDe(error), identificador);
      cederElNumero();
    }
  }

  async function restablecer(pedir: Pedir, esperado: CodigoPedido, clave: ClaveNueva) {
    const { cuenta } = esperado;
    try {
      const mensaje = await cambiarClave(pedir, pagina, cuenta, clave);
      panel.cerrar();
      empezarDeNuevo();
      identificador.value = '';
      alCambiar({ cuenta, nueva: clave.nueva, mensaje });
    } catch (error) {
      if (pedido !== esperado) return;
      const seNego = fueRechazado(error);
      const motivo = mensajeDe(error);
      const texto = `${motivo} ${seNego && sinNoticia ? QUIZA_CAMBIO : ''}`.trim();
      sinNoticia ||= !seNego;
      decir(texto, seNego && !esDeLaClave(motivo));
    }
  }

  const mandar = (pulsado: HTMLButtonElement, leyenda: string, accion: (pedir: Pedir) => Promise<void>) =>
    enviarHastaCerrar(pulsado, leyenda, (cierre) => accion(pedirHasta(cierre, pedir)));

  async function seguir() {
    callar();
    const quien = leerIdentificador(identificador.value);
    const esperado = pedido;
    if (esperado) {
      const clave = leerClave();
      const falta = pagina.revisar(clave);
      if (falta) decir(falta, clave.pin.length < 6);
      else await mandar(cambiar, pagina.textos.cambiando, (pedir) => restablecer(pedir, esperado, clave));
    } else if (quien) {
      await mandar(enviar, 'Enviando código...', (pedir) => solicitar(pedir, cuentaDe(quien)));
      if (pedido) campoPorId('recovery-pin').focus();
    } else mostrarFallo('recovery-error', pagina.identificador.falta, identificador);
  }

  function empezarDeNuevo() {
    irAlPaso();
    for (const lugar of camposDeClave()) if (lugar) lugar.value = '';
  }

  leerAlEscribir(campoPorId('recovery-pin'), leerCodigo);
  alEnviar('recovery-form', seguir);
  botonPorId('recovery-cancel-btn').addEventListener('click', () => {
    panel.cerrar();
    empezarDeNuevo();
    callar();
  });
  botonPorId('forgot-password-link').addEventListener('click', () => {
    if (pagina.empiezaDeNuevo) empezarDeNuevo();
    callar();
    identificador.value = pagina.proponer(recuperacion.identificador.value.trim(), identificador.value);
    panel.abrir();
    cederElNumero();
    recordar();
  });

  const deAntes = pedidoRecordado<CodigoPedido>('contrasena');
  if (!deAntes) return;
  panel.abrir();
  irAlPaso(deAntes);
  campoPorId('recovery-pin').focus();
}
