import type { TemplateResult } from 'lit-html';
import { alEnviar, dibujar, mensajeDe, mostrarFallo } from '../../../runtime/controles';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { botonPorId, campoPorId, escribir } from '../../../runtime/elementos';
import { leerCodigo } from '../../../runtime/formato/codigo';
import { leerAlEscribir } from '../../../runtime/formulario/leer-al-escribir';
import { enviarHastaCerrar } from '../../../runtime/formulario/reposo';
import { comprobarCodigo, type DuenoDelCodigo } from '../datos/codigo';
import { type Pedir, pedirHasta } from '../pedir';
import type { RespuestaAcceso } from '../respuesta';

/** Texts and rules with which a sign-in page asks for the code of a new device. */
export interface PaginaConCodigo {
  titulo: string;
  explicacion: string;
  etiqueta: string;
  /** The form of a code that is sent. Anything else is answered with `incompleto`. */
  forma: RegExp;
  incompleto: string;
  /** Whether the sixth character sends the code. */
  alCompletar: boolean;
  /** Whether a new opening keeps what was typed in the one before. */
  conservaLoEscrito: boolean;
}

export interface PeticionDeCodigo extends DuenoDelCodigo {
  /** The dialog's title, for pages that ask for codes in more than one situation. */
  titulo?: string;
  /** Where the code went. Without it the dialog says what it said before. */
  explicacion?: string | TemplateResult;
  /** Keeps the session. A failure stands in the dialog, which stays open. */
  guardar?: (respuesta: RespuestaAcceso) => unknown;
  /** Goes on once the dialog has closed. */
  seguir: (respuesta: RespuestaAcceso) => void;
  /** Is called when the person closes the dialog without a right code. */
  alDejarlo?: () => void;
}

/** Takes charge of the page's code dialog. Gives what opens it. */
export function prepararCodigo(pagina: PaginaConCodigo, pedir: Pedir): (peticion: PeticionDeCodigo) => void {
  const codigo = campoPorId('login-otp');
  const verificar = botonPorId('otp-verify-btn');
  let actual: PeticionDeCodigo | undefined;
  const panel = prepararPanel('otp-modal', () => {
    const dejada = actual;
    actual = undefined;
    dejada?.alDejarlo?.();
  });

  async function comprobar(peticion: PeticionDeCodigo, otp: string, cierre: AbortSignal) {
    try {
      const respuesta = await comprobarCodigo(pedirHasta(cierre, pedir), peticion, otp);
      if (peticion !== actual) return;
      await peticion.guardar?.(respuesta);
      actual = undefined;
      panel.cerrar();
      peticion.seguir(respuesta);
    } catch (error) {
      if (peticion === actual) mostrarFallo('otp-error', mensajeDe(error), codigo);
    }
  }

  function intentar() {
    const peticion = actual;
    const otp = codigo.value;
    if (!peticion || verificar.disabled) return;
    const completo = pagina.forma.test(otp);
    mostrarFallo('otp-error', completo ? '' : pagina.incompleto, codigo);
    if (completo) void enviarHastaCerrar(verificar, 'Verificando...', (cierre) => comprobar(peticion, otp, cierre));
  }

  alEnviar('otp-form', intentar);
  leerAlEscribir(codigo, leerCodigo);
  codigo.addEventListener('input', () => {
    if (pagina.alCompletar && codigo.value.length === 6) intentar();
  });
  botonPorId('otp-cancel-btn').addEventListener('click', () => {
    codigo.value = '';
    panel.cerrar();
  });

  return (peticion) => {
    actual = peticion;
    if (!pagina.conservaLoEscrito) codigo.value = '';
    mostrarFallo('otp-error', '', codigo);
    if (peticion.titulo) escribir('otp-modal-titulo', peticion.titulo);
    if (peticion.explicacion) dibujar('otp-subtitle', peticion.explicacion);
    panel.abrir();
    codigo.select();
  };
}
