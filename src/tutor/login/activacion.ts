import { html } from 'lit-html';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { alEnviar, cederElTexto, mensajeDe, mostrarFallo } from '../../runtime/controles';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { botonPorId, campoPorId, escribir, mostrar } from '../../runtime/elementos';
import { esCorreo } from '../../runtime/formato/correo';
import { comoCurp } from '../../runtime/formato/curp';
import { escribirGrado } from '../../runtime/formato/grado';
import { esTelefono, motivoDeTelefono } from '../../runtime/formato/telefono';
import { enviarHastaCerrar } from '../../runtime/formulario/reposo';
import { prepararPrimeraEntrada } from '../../signin/comun/primera-entrada';
import type { RespuestaAcceso } from '../../signin/comun/respuesta';
import { activarTutor, cuentaAnterior, type HijoPorActivar } from '../comun/datos/primer-acceso';
import { conOtroTelefono } from '../comun/otro-telefono';
import { quienActiva } from '../comun/quien-activa';
import { prepararTelefono } from '../comun/telefono-sugerido';
import { pedirContrasena } from './formulario';
import { guardarTutor, irAlPortal } from './recibir';

const campos = () => ({
  nombre: campoPorId('tutor-activacion-nombre'),
  telefono: campoPorId('tutor-activacion-telefono'),
  email: campoPorId('tutor-activacion-email'),
  password: campoPorId('tutor-activacion-password'),
});

function leerContacto() {
  const { nombre, telefono, email, password } = campos();
  return {
    nombre: nombre.value.trim(),
    telefono: telefono.value,
    email: email.value.trim(),
    password: comoCurp(password.value),
  };
}

type Contacto = ReturnType<typeof leerContacto>;

/** Finds the first field that can't be handed in, with what is wrong with it. */
function revisar({ nombre, telefono, email, password }: Contacto): [keyof Contacto, string] | undefined {
  if (nombre.length < 3) return ['nombre', 'Por favor ingresa tu nombre completo (mínimo 3 caracteres).'];
  if (!esTelefono(telefono))
    return ['telefono', motivoDeTelefono(telefono, 'Ingresa tu número celular personal de 10 dígitos numéricos.')];
  if (email && !esCorreo(email))
    return ['email', 'El correo electrónico no tiene un formato válido (o déjalo vacío si no cuentas con uno).'];
  if (password && password.length < 6)
    return [
      'password',
      'Si decides asignar una contraseña, debe tener al menos 6 caracteres (o déjala vacía para usar la CURP de tu hijo/a).',
    ];
  return undefined;
}

function decir(texto: string, culpable?: keyof Contacto): void {
  for (const lugar of Object.values(campos())) mostrarFallo('tutor-activacion-error', '', lugar);
  mostrarFallo('tutor-activacion-error', texto, culpable && campos()[culpable]);
}

const felicitar = (telefono: string, { telefonoDeAvisos }: RespuestaAcceso) =>
  abrirDialogo({
    icono: 'success',
    titulo: '¡Acceso familiar activado!',
    contenido: html`<p>Tu cuenta de tutor ha sido activada y vinculada exitosamente.</p>
      <p class="mt-3">
        Podrás iniciar sesión con tu teléfono <strong class="num">${telefono}</strong>. Tu sesión permanecerá activa de
        manera continua por <strong>90 días</strong>.
      </p>
      ${conOtroTelefono(telefonoDeAvisos)}`,
    confirmar: 'Entrar a mi portal',
    cierraEn: telefonoDeAvisos ? undefined : 2500, // where messages go is read in one's own time
    sigueEnOtroSitio: true,
  });

function irAPaso(paso: 1 | 2): void {
  mostrar(paso === 1, 'tutor-activacion-paso-1', 'btn-cancelar-activacion-tutor', 'btn-paso1-confirmar-alumno');
  mostrar(paso === 2, 'tutor-activacion-paso-2', 'btn-volver-paso1-tutor', 'btn-confirmar-activacion-tutor');
}

function mostrarHijo({ nombre, curp, control, grado, grupo, turno }: HijoPorActivar): void {
  const quien = nombre || 'Alumno Identificado';
  const datos = {
    nombre: quien,
    curp: curp || '-',
    control: control || '-',
    grupo: [grado && escribirGrado(grado), grupo && `"${grupo}"`].filter(Boolean).join(' ') || '-',
    turno: turno || 'Matutino',
  };
  for (const [dato, valor] of Object.entries(datos)) escribir(`tutor-activacion-alumno-${dato}`, valor);
  escribir('tutor-activacion-chip-alumno', `${quien} (${datos.curp})`);
}

/** Prepares a guardian's first access: they confirm the child and are in. Gives the function that opens it. */
export function prepararActivacion(): (hijo: HijoPorActivar) => void {
  const panel = prepararPanel('modal-activacion-tutor');
  const proponerTelefono = prepararTelefono('tutor-activacion-telefono', {
    idNombre: 'tutor-activacion-nombre',
    aviso: 'tutor-phone-prefilled-notice',
  });
  const entrarPorPrimeraVez = prepararPrimeraEntrada('tutor');
  let actual: HijoPorActivar | undefined;

  async function activar(hijo: HijoPorActivar, contacto: Contacto, cierre: AbortSignal): Promise<void> {
    const quien = await quienActiva(hijo, contacto, campos());
    if (!quien || cierre.aborted) return;
    try {
      const cuenta = { alumno: hijo.id, usuario: quien.telefono, clave: quien.password || hijo.curp };
      const { respuesta, usuario } = await entrarPorPrimeraVez(cuenta, () => activarTutor(hijo, quien, cierre));
      if (cierre.aborted) return;
      await guardarTutor(respuesta, usuario);
      panel.cerrar();
      await felicitar(usuario, respuesta);
      irAlPortal(respuesta);
    } catch (error) {
      const anterior = cuentaAnterior(error);
      if (cierre.aborted) return;
      if (anterior) {
        panel.cerrar();
        pedirContrasena(anterior.identificador, anterior.mensaje);
      } else decir(mensajeDe(error, 'Ocurrió un error al activar tu cuenta. Intenta nuevamente.'));
    }
  }

  function enviar(): void {
    decir('');
    const contacto = leerContacto();
    const [culpable, texto] = revisar(contacto) ?? [];
    if (!actual?.id) decir('No se identificó al alumno. Por favor ingresa la CURP e intenta nuevamente.');
    else if (texto) decir(texto, culpable);
    else {
      const hijo = actual;
      void enviarHastaCerrar(botonPorId('btn-confirmar-activacion-tutor'), 'Activando cuenta...', (cierre) =>
        activar(hijo, contacto, cierre),
      );
    }
  }

  function llenar(hijo: HijoPorActivar): void {
    const { nombre, email, password } = campos();
    nombre.value = hijo.tutor.nombre;
    cederElTexto(nombre); // a father or a grandmother types another
    mostrar(nombre.value !== '', 'tutor-activacion-nombre-hint');
    proponerTelefono(hijo); // not the one that was typed to sign in: a wrong digit may have led here
    email.value = '';
    password.value = '';
  }

  botonPorId('btn-paso1-confirmar-alumno').addEventListener('click', () => {
    irAPaso(2);
    const { nombre, telefono } = campos();
    (nombre.value ? telefono : nombre).focus();
  });
  for (const id of ['btn-volver-paso1-tutor', 'btn-cambiar-alumno-activacion'])
    botonPorId(id).addEventListener('click', () => {
      irAPaso(1);
      botonPorId('btn-paso1-confirmar-alumno').focus();
    });
  alEnviar('tutor-activacion-paso-2', enviar);

  return (hijo) => {
    // Fields stay as they were typed when the same child comes again.
    if (hijo.id !== actual?.id) llenar(hijo);
    actual = hijo;
    mostrarHijo(hijo);
    decir('');
    irAPaso(1);
    panel.abrir();
  };
}
