import { html } from 'lit-html';
import Swal from 'sweetalert2';
import { mostrarEspera } from '../../runtime/avisos/carga';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { traerDialogos } from '../../runtime/avisos/traer-dialogos';
import { pedidoRecordado, recordarPedido } from '../../runtime/codigo-pedido';
import { campoPorId } from '../../runtime/elementos';
import { leerCodigo } from '../../runtime/formato/codigo';
import { icono } from '../../runtime/icono';
import { registroDe } from '../../runtime/registro';
import { entrarDeNuevo } from '../../runtime/sesion/entrar-de-nuevo';
import { type EstadoDispositivo, leerEstado } from '../comun/datos/dispositivo';
import type { TesmorDeviceAttendanceGuard } from './guardia';
import { transferirSinKit } from './transferencia-sin-kit';

export interface Transferencia {
  guardia: TesmorDeviceAttendanceGuard;
  /** Name of the device that has the right now. */
  dispositivo: string;
  /** Address that gets the code, partly hidden by the server. */
  correo: string;
}

type Pedido = Pick<Transferencia, 'correo'>;

const SIN_RESPUESTA = 'Ocurrió un error. Inténtalo más tarde.';

async function esperar(
  titulo: string,
  texto: string,
  pedir: () => Promise<EstadoDispositivo>,
): Promise<EstadoDispositivo> {
  const terminar = mostrarEspera(titulo, texto);
  try {
    return await pedir();
  } catch (error) {
    console.warn('[DeviceGuard] La transferencia quedó sin respuesta:', error);
    return { message: SIN_RESPUESTA };
  } finally {
    terminar();
  }
}

async function ofrecer({ dispositivo, correo }: Transferencia): Promise<boolean> {
  const { confirmado } = await abrirDialogo({
    icono: 'warning',
    titulo: 'Dispositivo no autorizado para asistencias',
    contenido: html`<div class="grid gap-3 text-sm">
      <p class="tesmor-notice is-warn items-start!">${icono('warning')}<span><strong class="block">Seguridad institucional antifraude:</strong>
        Tu cuenta ya tiene un dispositivo principal autorizado para pases de lista: <strong>${dispositivo}</strong>.</span></p>
      <p>Por normativa escolar, el escáner QR, la credencial escolar digital, Bluetooth y NFC solo pueden utilizarse desde <strong>un único dispositivo a la vez</strong>.</p>
      <p>Para activar las asistencias en este dispositivo, enviaremos un código de seguridad a tu correo: <strong class="wrap-anywhere">${correo}</strong>.</p>
      <p class="text-xs italic">Nota: Al completar la transferencia, las asistencias se desactivarán en tu teléfono anterior.</p>
    </div>`,
    confirmar: 'Enviar código al correo',
    iconoConfirmar: 'send',
    cancelar: 'Cancelar',
    fijo: true,
  });
  return confirmado;
}

function codigoCompleto(): string {
  const codigo = leerCodigo(campoPorId('codigo-transferencia').value);
  if (codigo.length !== 6) throw new Error('Ingresa el código completo de 6 dígitos');
  return codigo;
}

async function pedirCodigo(correo: string): Promise<string | undefined> {
  const { valor } = await abrirDialogo({
    titulo: 'Código de verificación',
    contenido: html`<div class="grid gap-3 text-sm">
      <label for="codigo-transferencia">Ingresa el código de 6 dígitos enviado a <strong class="wrap-anywhere">${correo}</strong>:</label>
      <input id="codigo-transferencia" class="tesmor-input is-code" placeholder="000000"
        inputmode="numeric" autocomplete="one-time-code">
      <p class="text-xs">El código es válido por 10 minutos.</p>
    </div>`,
    confirmar: 'Confirmar y transferir asistencias',
    cancelar: 'Cancelar',
    fijo: true,
    alConfirmar: codigoCompleto,
  });
  return valor;
}

/** Asks for the code until the server takes one or the student gives up. */
async function confirmarCodigo(guardia: Transferencia['guardia'], correo: string) {
  for (;;) {
    const codigo = await pedirCodigo(correo);
    if (!codigo) return undefined;
    const respuesta = await esperar('Validando...', 'Verificando código y autorizando dispositivo...', () =>
      guardia.confirmTransfer(codigo),
    );
    if (respuesta.success) return respuesta;
    await abrirDialogo({
      icono: 'error',
      titulo: 'Error de verificación',
      texto: respuesta.message || 'Código incorrecto o expirado.',
    });
  }
}

/** Has the code sent, if the student agrees. Gives its address, or nothing where none went out. */
async function enviarCodigo(transferencia: Transferencia): Promise<string | undefined> {
  const { guardia, correo } = transferencia;
  if (!(await ofrecer(transferencia))) return undefined;
  const envio = await esperar(
    'Enviando código...',
    'Generando código de seguridad y contactando servidor de correo...',
    guardia.requestTransferOtp,
  );
  if (!envio.success) {
    void abrirDialogo({
      icono: 'error',
      titulo: 'No se pudo enviar el código',
      texto: envio.message || SIN_RESPUESTA,
    });
    return undefined;
  }
  return envio.correoMascara || correo;
}

async function transferir(transferencia: Transferencia): Promise<EstadoDispositivo | undefined> {
  const correo = pedidoRecordado<Pedido>('transferencia')?.correo ?? (await enviarCodigo(transferencia));
  if (!correo) return undefined;
  recordarPedido('transferencia', { correo } satisfies Pedido);
  const respuesta = await confirmarCodigo(transferencia.guardia, correo);
  recordarPedido('transferencia');
  if (respuesta)
    await abrirDialogo({
      icono: 'success',
      titulo: '¡Dispositivo autorizado!',
      texto: 'Este dispositivo es ahora tu dispositivo principal para asistencias escolares.',
    });
  return respuesta;
}

async function ofrecerEntrada(): Promise<void> {
  const { confirmado } = await abrirDialogo({
    icono: 'warning',
    titulo: 'Tu sesión expiró',
    texto: 'Inicia sesión de nuevo para registrar tus asistencias con este dispositivo.',
    confirmar: 'Iniciar sesión',
    cancelar: 'Ahora no',
  });
  if (confirmado) location.href = entrarDeNuevo();
}

/** Tells whether the right can be moved: the server must know the active device, or an address for the code. */
const sePuedeTransferir = ({ status = 0, dispositivoActivo, correoMascara, esAutorizado }: EstadoDispositivo) =>
  status < 500 && Boolean(dispositivoActivo || correoMascara || esAutorizado);

/** Offers to move the right to this device. Gives the server's answer, or nothing when it wasn't moved. */
export async function ofrecerTransferencia(
  guardia: TesmorDeviceAttendanceGuard,
  estado: object,
): Promise<EstadoDispositivo | undefined> {
  const { error, data } = registroDe(estado);
  if (error === 'HTTP_401') {
    await ofrecerEntrada();
    return undefined;
  }
  const respuesta = leerEstado(registroDe(data ?? estado));
  if (error || !sePuedeTransferir(respuesta)) {
    await abrirDialogo({
      icono: 'info',
      titulo: 'Validando dispositivo',
      texto:
        respuesta.message ||
        'No fue posible validar el estado del dispositivo con el servidor escolar. Inténtalo nuevamente en unos instantes.',
    });
    return undefined;
  }
  const { dispositivoActivo, correoMascara } = respuesta;
  const transferencia = {
    guardia,
    dispositivo: dispositivoActivo?.deviceName || 'Otro teléfono',
    correo: correoMascara || 'tu correo institucional',
  };
  await traerDialogos();
  return Swal ? transferir(transferencia) : transferirSinKit(transferencia);
}
