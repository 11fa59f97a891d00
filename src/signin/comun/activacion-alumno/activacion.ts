import { html } from 'lit-html';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { pedidoRecordado, recordarPedido } from '../../../runtime/codigo-pedido';
import { alEnviar, mensajeDe, mostrarFallo } from '../../../runtime/controles';
import { botonPorId, campoPorId } from '../../../runtime/elementos';
import { leerCurp } from '../../../runtime/formato/curp';
import { leerTelefono } from '../../../runtime/formato/telefono';
import { leerAlEscribir } from '../../../runtime/formulario/leer-al-escribir';
import { enviarHastaCerrar } from '../../../runtime/formulario/reposo';
import { completarActivacion, type Pendiente } from '../datos/activacion-alumno';
import { type Pedir, pedirHasta } from '../pedir';
import type { RespuestaAcceso } from '../respuesta';
import { type AlumnoPorActivar, mostrarAlumno } from './alumno';
import { prepararCodigoDeCorreo } from './codigo-correo';
import {
  avisarDelTelefonoDelTutor,
  hayTelefonoDelTutor,
  leerContacto,
  mostrarFalloEn,
  PROPIOS,
  revisarAlumno,
  revisarTutor,
} from './contacto';
import { prepararPasos } from './pasos';

interface PeticionDeActivacion {
  alumno?: AlumnoPorActivar;
  /** The name or number that the student typed to sign in. */
  identificador: string;
  activationToken?: string;
}

interface Intento extends PeticionDeActivacion {
  idAlumnado: string;
  pendiente?: Pendiente;
}

/** An activation whose code is on its way to the student's new address. */
type CodigoPedido = Intento & { pendiente: Pendiente };

/**
 * Leaves of it what takes the code, and nothing that tells whose it is. The school's lists are needed again for the
 * rest.
 */
const soloElCodigo = ({ idAlumnado, pendiente }: CodigoPedido): CodigoPedido => ({
  identificador: '',
  idAlumnado,
  pendiente: { ...pendiente, destino: 'tu correo' },
});

interface PaginaConActivacion {
  /** Text before the name of the new account. */
  usuarioOficial: string;
  /** Lets the student in, once the account is active and the dialogs are gone. `usuario` is their name from now on. */
  seguir: (respuesta: RespuestaAcceso, usuario: string) => unknown;
}

const felicitar = (usuarioOficial: string, { email, telefono }: Pendiente) =>
  abrirDialogo({
    icono: 'success',
    titulo: '¡Correo verificado y cuenta activada!',
    contenido: html`<p>Tu identidad y tus contactos han sido confirmados exitosamente.</p>
      <p class="mt-3">${usuarioOficial}<br><strong>${email}</strong> o tu teléfono <strong>${telefono}</strong>.</p>
      <p class="mt-3 text-sm">Tu sesión permanecerá abierta durante 90 días en este dispositivo.</p>`,
    confirmar: 'Entrar a mi portal',
  });

/** Takes charge of a student's first access, which goes on for who comes back with the code. Gives what opens it. */
export function prepararActivacion(pedir: Pedir, { usuarioOficial, seguir }: PaginaConActivacion) {
  let actual: Intento | undefined;
  /** The student whose data the fields hold, also after the dialogs have closed. */
  let escritos = '';

  const codigo = prepararCodigoDeCorreo(pedir, async (respuesta, pendiente) => {
    pasos.cerrar();
    await felicitar(usuarioOficial, pendiente);
    seguir(respuesta, pendiente.email);
  });
  const pasos = prepararPasos(() => {
    actual = undefined;
    codigo.olvidar();
    recordarPedido('activacion');
  });

  function pedirCodigo(intento: CodigoPedido) {
    actual = intento;
    recordarPedido('activacion', intento, soloElCodigo(intento));
    pasos.ir('codigo');
    codigo.empezar(intento.pendiente, leerCurp(intento.alumno?.curp || intento.identificador));
  }

  async function entregar(cierre: AbortSignal) {
    const intento = actual;
    if (!intento) return;
    const { idAlumnado, activationToken } = intento;
    const contacto = { idAlumnado, ...leerContacto() };
    const preAuthToken = intento.pendiente ? intento.pendiente.preAuthToken : activationToken;
    try {
      const llaves = { activationToken, preAuthToken };
      const { respuesta, pendiente } = await completarActivacion(pedirHasta(cierre, pedir), contacto, llaves);
      if (pendiente) pedirCodigo({ ...intento, pendiente });
      else {
        pasos.cerrar();
        seguir(respuesta, contacto.email);
      }
    } catch (error) {
      if (cierre.aborted) return;
      pasos.ir('tutor');
      mostrarFallo('activacion-tutor-error', mensajeDe(error));
    }
  }

  const alPulsar = (id: string) => enviarHastaCerrar(botonPorId(id), 'Enviando código...', entregar);

  function continuar() {
    if (!actual?.idAlumnado) return mostrarFallo('activacion-error', 'No se encontró el identificador del alumno.');
    if (!revisarAlumno()) return;
    if (hayTelefonoDelTutor(actual.alumno?.telefonoTutor)) return void alPulsar('btn-siguiente-activacion');
    pasos.ir('tutor');
    avisarDelTelefonoDelTutor();
  }

  for (const id of ['activacion-telefono', 'activacion-telefono-tutor']) {
    leerAlEscribir(campoPorId(id), leerTelefono);
    campoPorId(id).addEventListener('input', avisarDelTelefonoDelTutor);
  }
  for (const id of PROPIOS) campoPorId(id).addEventListener('input', () => mostrarFalloEn(id, ''));
  alEnviar('activacion-contacto-form', continuar);
  alEnviar('activacion-tutor-form', () => {
    if (revisarTutor(actual?.alumno?.telefonoTutor)) void alPulsar('btn-confirmar-activacion');
  });
  botonPorId('btn-volver-activacion').addEventListener('click', () => {
    pasos.ir('contacto');
    campoPorId('activacion-telefono').focus();
  });
  botonPorId('btn-regresar-a-correo').addEventListener('click', () => {
    if (!actual?.identificador) {
      pasos.cerrar();
      mostrarNotificacion('Entra de nuevo con tu CURP para corregir tu correo', 'info');
      return;
    }
    pasos.ir('contacto');
    campoPorId('activacion-email').select();
  });

  const deAntes = pedidoRecordado<CodigoPedido>('activacion');
  if (deAntes?.identificador) {
    mostrarAlumno({ ...deAntes.alumno, ...deAntes.pendiente }, deAntes.identificador);
    escritos = deAntes.idAlumnado;
  }
  if (deAntes) pedirCodigo(deAntes);

  return (peticion: PeticionDeActivacion): void => {
    const { alumno = {}, identificador } = peticion;
    const idAlumnado = String(alumno.idAlumnado || alumno.id || '');
    actual = { ...peticion, idAlumnado };
    if (!idAlumnado || idAlumnado !== escritos) mostrarAlumno(alumno, identificador);
    escritos = idAlumnado;
    for (const linea of ['activacion-error', 'activacion-tutor-error']) mostrarFallo(linea, '');
    for (const id of PROPIOS) mostrarFalloEn(id, '');
    pasos.ir('contacto');
  };
}
