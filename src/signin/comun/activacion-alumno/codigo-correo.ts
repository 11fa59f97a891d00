import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { alEnviar, mensajeDe, mostrarFallo } from '../../../runtime/controles';
import { botonPorId, campoPorId, escribir } from '../../../runtime/elementos';
import { leerCodigo } from '../../../runtime/formato/codigo';
import { leerAlEscribir } from '../../../runtime/formulario/leer-al-escribir';
import { enviarHastaCerrar } from '../../../runtime/formulario/reposo';
import { type Pendiente, reenviarCodigo, verificarActivacion } from '../datos/activacion-alumno';
import { type Pedir, pedirHasta } from '../pedir';
import { prepararPrimeraEntrada } from '../primera-entrada';
import type { RespuestaAcceso } from '../respuesta';
import { prepararEspera } from './espera';

/** Prepares the dialog that takes the code of the student's new address. */
export function prepararCodigoDeCorreo(
  pedir: Pedir,
  alAceptar: (respuesta: RespuestaAcceso, pendiente: Pendiente) => void,
) {
  const codigo = campoPorId('activacion-email-otp');
  const validar = botonPorId('btn-validar-activacion-otp');
  const reenviar = botonPorId('btn-reenviar-activacion-otp');
  const espera = prepararEspera();
  const entrarPorPrimeraVez = prepararPrimeraEntrada('alumno');
  let pendiente: Pendiente | undefined;
  let curp = '';

  const fallar = (texto: string) => mostrarFallo('activacion-otp-error', texto, codigo);

  async function activar(esta: Pendiente, cierre: AbortSignal) {
    try {
      const cuenta = { alumno: esta.idAlumnado, usuario: esta.email, clave: curp };
      const pedirla = () => verificarActivacion(pedirHasta(cierre, pedir), esta, codigo.value);
      const { respuesta } = await entrarPorPrimeraVez(cuenta, pedirla);
      if (!cierre.aborted) alAceptar(respuesta, esta);
    } catch (error) {
      if (!cierre.aborted) fallar(mensajeDe(error));
    }
  }

  function verificar() {
    const esta = pendiente;
    if (!esta || validar.disabled) return;
    if (codigo.value.length !== 6)
      return fallar('Por favor ingresa los 6 dígitos del código de seguridad enviado a tu correo.');
    void enviarHastaCerrar(validar, 'Verificando...', (cierre) => activar(esta, cierre));
  }

  async function pedirOtro() {
    const esta = pendiente;
    if (!esta) return;
    reenviar.disabled = true;
    try {
      const { message } = await reenviarCodigo(pedir, esta);
      if (esta !== pendiente) return;
      espera.empezar();
      mostrarNotificacion('Código reenviado', 'info', {
        texto: message || 'Se ha enviado un nuevo código a tu correo.',
      });
    } catch (error) {
      if (esta !== pendiente) return;
      mostrarFallo('activacion-otp-error', mensajeDe(error)); // the code that was sent before may be half typed
      reenviar.disabled = false;
    }
  }

  leerAlEscribir(codigo, leerCodigo);
  codigo.addEventListener('input', () => {
    fallar('');
    if (codigo.value.length === 6) verificar();
  });
  alEnviar('activacion-codigo-form', verificar);
  reenviar.addEventListener('click', () => void pedirOtro());

  return {
    /** Asks for the code of a new account, whose first password is the CURP. */
    empezar(nuevo: Pendiente, suCurp: string) {
      pendiente = nuevo;
      curp = suCurp;
      escribir('activacion-otp-email-dest', nuevo.destino);
      codigo.value = '';
      fallar('');
      espera.empezar();
    },
    olvidar() {
      pendiente = undefined;
      espera.terminar();
    },
  };
}
