// Changes the password with a code that comes by e-mail. The old one is not asked for.
import { abrirDialogo, abrirResultado, type OpcionesDialogo } from '../../runtime/avisos/dialogo';
import { pedidoRecordado, recordarPedido } from '../../runtime/codigo-pedido';
import { alEnviar, volverAlCampo } from '../../runtime/controles';
import { contarAtras } from '../../runtime/cuenta-atras';
import { botonPorId, campoPorId, escribir, mostrar, porId } from '../../runtime/elementos';
import { leerCodigo } from '../../runtime/formato/codigo';
import { enviarEnReposo } from '../../runtime/formulario/reposo';
import { PeticionRechazada } from '../../runtime/peticiones/contestacion';
import { esClaveSegura } from '../../signin/comun/clave/segura';
import { prepararClaveVisible } from '../../signin/comun/clave/visible';
import { cambiarClave, pedirPin } from '../comun/datos/cuenta';
import { correoRegistrado } from './perfil';

const PASO = 'step-cambiar-password';
const FORMULARIO = 'form-password';
const REENVIAR = '¿No lo recibiste? Reenviar código';
const ESPERA_S = 60;

/** Closes the form, but keeps what was typed: a phone's Back button is easily pressed by mistake. */
export function cerrarPaso(): void {
  mostrar(false, PASO);
  botonPorId('btn-solicitar-pin').focus();
}

const vaciar = () => porId(FORMULARIO, HTMLFormElement).reset();

function abrirPaso(mensaje: string): void {
  escribir('pin-status-msg', mensaje);
  mostrar(true, PASO);
}

/** Opens the form again for a code that was sent before the page was loaded anew. */
function retomarPaso(): void {
  const pedido = pedidoRecordado<{ mensaje: string }>('pin');
  if (pedido) abrirPaso(pedido.mensaje);
}

function terminarPaso(): void {
  recordarPedido('pin');
  vaciar();
  cerrarPaso();
}

let cuentaAtras: ReturnType<typeof setInterval> | undefined;

/** Keeps the button for another code disabled for a minute. */
function hacerEsperar() {
  const reenviar = botonPorId('btn-reenviar-pin');
  clearInterval(cuentaAtras);
  reenviar.disabled = true;
  reenviar.textContent = REENVIAR;
  cuentaAtras = contarAtras(ESPERA_S, (faltan) => {
    reenviar.textContent = faltan ? `Reenviar disponible en ${faltan}s...` : REENVIAR;
    reenviar.disabled = faltan > 0;
  });
}

/** Gives the dialog that says why something failed. */
const porque = (error: unknown, titulo: string, sinConexion: string): OpcionesDialogo =>
  error instanceof PeticionRechazada
    ? { icono: 'error', titulo, texto: error.message }
    : { icono: 'error', titulo: 'Error de conexión', texto: sinConexion };

/** Shows a dialog, then moves the focus to the field that it is about. */
async function avisarYSeguir(aviso: OpcionesDialogo, lugar: string): Promise<void> {
  await abrirResultado({ ...aviso, sigueEnOtroSitio: true });
  volverAlCampo(campoPorId(lugar));
}

/** The new password may count already: nobody knows whether the request arrived. */
const SIN_SABER =
  'No se pudo comunicar con el servidor para actualizar la contraseña. Inténtalo de nuevo; si el PIN ya no sirve, quizá el cambio sí se guardó: prueba a entrar con tu contraseña nueva.';

const SIN_CORREO: OpcionesDialogo = {
  icono: 'warning',
  titulo: 'Correo no registrado',
  texto: 'Primero debes registrar tu correo electrónico en la sección de Contacto para poder recibir el código PIN.',
};

/** Asks for a code. Once it is on its way the form for it opens. Tells whether it was sent. */
async function solicitarPin(): Promise<boolean> {
  if (!(await correoRegistrado())) {
    void abrirDialogo(SIN_CORREO);
    return false;
  }
  try {
    const mensaje = await pedirPin();
    vaciar();
    abrirPaso(mensaje);
    recordarPedido('pin', { mensaje });
    void avisarYSeguir({ icono: 'success', titulo: 'Código PIN enviado', texto: mensaje, cierraEn: 4000 }, 'input-pin');
    return true;
  } catch (error) {
    void abrirResultado(porque(error, 'No se pudo enviar el PIN', 'No se pudo comunicar con el servidor.'));
    return false;
  }
}

/** The form rests while something is sent: a new code empties it, and so does the change of the password. */
const mandar = <Dato>(pulsado: HTMLButtonElement, leyenda: string, accion: () => Promise<Dato>) =>
  enviarEnReposo(porId(FORMULARIO), pulsado, leyenda, accion);

async function mandarPin(pulsado: HTMLButtonElement): Promise<void> {
  if (await mandar(pulsado, 'Enviando código...', solicitarPin)) hacerEsperar();
}

interface Cambio {
  pin: string;
  nueva: string;
  repetida: string;
}

/** Gives the first fault of the form, with the field to correct, if there is one. */
export function revisarCambio({
  pin,
  nueva,
  repetida,
}: Cambio): [titulo: string, texto: string, campo: string] | undefined {
  if (pin.length < 6)
    return [
      'Código PIN incompleto',
      'Por favor ingresa el código PIN de 6 dígitos que enviamos a tu correo.',
      'input-pin',
    ];
  if (!esClaveSegura(nueva))
    return [
      'Contraseña no cumple los requisitos',
      'La contraseña debe tener al menos 8 caracteres, incluir al menos una letra mayúscula, una letra minúscula y un número.',
      'input-new-password',
    ];
  if (nueva !== repetida)
    return [
      'Las contraseñas no coinciden',
      'Asegúrate de que la nueva contraseña y su confirmación sean exactamente iguales.',
      'input-confirm-password',
    ];
  return undefined;
}

async function cambiar(pin: string, nueva: string): Promise<void> {
  try {
    const texto = await cambiarClave(pin, nueva);
    await abrirResultado({ icono: 'success', titulo: 'Contraseña actualizada', texto, confirmar: 'Entendido' });
    clearInterval(cuentaAtras);
    terminarPaso();
  } catch (error) {
    void avisarYSeguir(porque(error, 'Error al cambiar contraseña', SIN_SABER), 'input-pin');
  }
}

function intentar() {
  const pin = leerCodigo(campoPorId('input-pin').value);
  const nueva = campoPorId('input-new-password').value;
  const falla = revisarCambio({ pin, nueva, repetida: campoPorId('input-confirm-password').value });
  if (falla) {
    const [titulo, texto, lugar] = falla;
    return avisarYSeguir({ icono: 'warning', titulo, texto }, lugar);
  }
  return mandar(botonPorId('btn-confirmar-password'), 'Actualizando...', () => cambiar(pin, nueva));
}

export function prepararContrasena(): void {
  for (const id of ['toggle-new-password', 'toggle-confirm-password']) prepararClaveVisible(porId(id));
  for (const id of ['btn-solicitar-pin', 'btn-reenviar-pin']) {
    const pedido = botonPorId(id);
    pedido.addEventListener('click', () => void mandarPin(pedido));
  }
  botonPorId('btn-cancelar-password').addEventListener('click', terminarPaso);
  alEnviar(FORMULARIO, intentar);
  retomarPaso();
}
