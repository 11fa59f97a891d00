import { html } from 'lit-html';
import { mostrarEspera } from '../../runtime/avisos/carga';
import { confirmar } from '../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { preguntarYHacer } from '../../runtime/avisos/gestion';
import { pedidoRecordado, recordarPedido } from '../../runtime/codigo-pedido';
import { mensajeDe } from '../../runtime/controles';
import { botonPorId, campoPorId } from '../../runtime/elementos';
import { leerCodigo } from '../../runtime/formato/codigo';
import { cambiarContrasenaConPin, solicitarPin } from '../comun/datos/cuenta';

async function cambiarClave(): Promise<void> {
  const codigo = campoPorId('pin-codigo');
  const [pin, nueva] = [leerCodigo(codigo.value), campoPorId('pin-nueva').value];
  if (!pin || !nueva) throw new Error('Todos los campos son obligatorios.');
  if (nueva.length < 6) throw new Error('La contraseña debe tener mínimo 6 caracteres.');
  codigo.focus(); // it is what the server may refuse
  await cambiarContrasenaConPin(pin, nueva);
}

const olvidar = () => recordarPedido('pin');

/** Asks for PIN and new password until the server takes them: one wrong digit costs no new e-mail. */
async function pedirPinYClave(mensaje: string): Promise<void> {
  recordarPedido('pin', { mensaje });
  const hecho = await preguntarYHacer({
    icono: undefined,
    titulo: 'Ingresa tu PIN y nueva contraseña',
    contenido: html`<div class="grid gap-3"><p class="text-sm">${mensaje}</p>
      <input id="pin-codigo" class="tesmor-input num" aria-label="PIN de 6 dígitos" placeholder="PIN de 6 dígitos"
        inputmode="numeric" autocomplete="one-time-code">
      <input id="pin-nueva" class="tesmor-input" type="password" aria-label="Nueva contraseña"
        placeholder="Nueva contraseña (mín 6 caracteres)" autocomplete="new-password"></div>`,
    confirmar: 'Guardar contraseña',
    fijo: true,
    hacer: cambiarClave,
    hecho: {
      titulo: '¡Contraseña restablecida!',
      texto: 'Tu contraseña se actualizó correctamente con el PIN de seguridad.',
    },
    alTerminar: olvidar,
  });
  if (!hecho) olvidar();
}

async function solicitar(): Promise<string> {
  const terminar = mostrarEspera('Enviando código...', 'Por favor espera un momento.');
  try {
    return await solicitarPin();
  } finally {
    terminar();
  }
}

async function restablecer(): Promise<void> {
  const acepta = await confirmar({
    icono: 'question',
    titulo: '¿Solicitar PIN de Seguridad?',
    texto:
      'Enviaremos un código PIN de 6 dígitos a tu correo electrónico registrado para que puedas cambiar tu contraseña.',
    confirmar: 'Sí, enviar PIN',
  });
  if (acepta) await pedirPinYClave(await solicitar());
}

/** Lets a student set a new password with an e-mailed PIN, also when they left the page to read the e-mail. */
export function prepararPin(): void {
  botonPorId('btn-solicitar-pin-pass').addEventListener('click', () => {
    restablecer().catch((error) => abrirDialogo({ icono: 'error', titulo: 'Error de PIN', texto: mensajeDe(error) }));
  });
  const deAntes = pedidoRecordado<{ mensaje: string }>('pin');
  if (deAntes) void pedirPinYClave(deAntes.mensaje);
}
