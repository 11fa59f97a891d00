import { html } from 'lit-html';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { alEnviar, cederElTexto, mensajeDe, volverAlCampo } from '../../runtime/controles';
import { botonPorId, campoPorId, escribir, mostrar } from '../../runtime/elementos';
import { esTelefono, motivoDeTelefono } from '../../runtime/formato/telefono';
import { CLAVE } from '../../runtime/sesion/claves';
import { dejarRegistro } from '../../signin/comun/autollenado';
import { prepararApertura } from '../../signin/comun/registro/apertura';
import { activarElegido } from '../../signin/comun/registro/pasos';
import {
  buscarHijos,
  type Contacto,
  type CuentaAnterior,
  cuentaAnterior,
  type HijoPorActivar,
  registrarTutor,
} from '../comun/datos/primer-acceso';
import { conOtroTelefono } from '../comun/otro-telefono';
import { perfilGuardado } from '../comun/perfil-guardado';
import { quienActiva } from '../comun/quien-activa';
import { prepararTelefono } from '../comun/telefono-sugerido';
import { enMiCuenta } from './en-mi-cuenta';

const DEL_ALUMNO =
  'Tu hijo/a registró este número en su flujo escolar. Corrobóralo o modifícalo si prefieres recibir las notificaciones en otro celular.';
const DE_LA_ESCUELA = 'Número registrado en la lista escolar. Corrobóralo o actualízalo si es necesario.';

const campos = () => ({
  nombre: campoPorId('input-tutor-nombre-completo'),
  telefono: campoPorId('input-tutor-telefono'),
});

/** End of the telephone that gets the school's messages, where the account was opened with another. */
let telefonoDeAvisos = '';

const HIJO_EN_CUENTA = 'Tu hijo/a ya está en tu cuenta';

async function celebrar(telefono: string): Promise<void> {
  dejarRegistro(CLAVE.autollenadoTutor, { identifier: telefono, registered: true });
  await abrirDialogo({
    icono: 'success',
    titulo: '¡Cuenta activada con éxito!',
    contenido: html`<p>Bienvenido/a al portal de tutores de Tesmor.</p>
      <p class="my-4 rounded-card bg-sunken p-4">
        Usuario: <strong class="num">${telefono}</strong><br />Contraseña inicial: <strong>la CURP de tu hijo/a</strong>
      </p>
      ${
        conOtroTelefono(telefonoDeAvisos) ||
        html`<p class="mb-4 text-sm">A ese número llegarán los avisos por WhatsApp. Si tiene un error, pide en la escuela que lo corrijan.</p>`
      }
      <p class="text-sm">Te redirigiremos de inmediato al inicio de sesión con tus credenciales listas.</p>`,
    confirmar: 'Ir a iniciar sesión',
    fijo: 'salvo Escape',
  });
  location.href = '/tutor/login.html?registered=1';
}

/** Leads somebody who has an account to the sign-in. */
async function llevarALaEntrada(titulo: string, texto: string, identifier = ''): Promise<void> {
  const { confirmado, alternativa } = await abrirDialogo({
    icono: 'info',
    titulo,
    texto,
    confirmar: 'Ir a iniciar sesión',
    alternativa: 'Recuperar mi contraseña',
    cancelar: 'Cerrar',
  });
  if (identifier) dejarRegistro(CLAVE.autollenadoTutor, { identifier });
  if (confirmado) location.href = '/tutor/login.html';
  else if (alternativa) location.href = '/tutor/login.html?recuperar=1';
}

/** Leads somebody who is signed in back to the portal. */
async function llevarAlPortal(titulo: string, texto: string): Promise<void> {
  const { confirmado } = await abrirDialogo({
    icono: 'info',
    titulo,
    texto,
    confirmar: 'Ir al inicio',
    cancelar: 'Cerrar',
  });
  if (confirmado) location.href = '/tutor/dashboard.html';
}

/**
 * Tells that the child's family account is open already. Another one, or another child in it, is the school's business.
 */
export const decirQueTieneCuenta = ({ nombre }: HijoPorActivar): Promise<void> =>
  enMiCuenta()
    ? llevarAlPortal(
        'Ya está en una cuenta',
        `${nombre} ya está en una cuenta familiar. Si no aparece en la tuya, pide en la escuela que lo agreguen.`,
      )
    : llevarALaEntrada(
        'Ya tienes cuenta',
        `La cuenta familiar de ${nombre} ya está activa. Entra con el número de celular con el que se activó y su contraseña, que al principio es la CURP de uno de tus hijos. Si necesitas una cuenta aparte, pídela en la escuela. Ahí también vinculan a ${nombre} con la que ya tengas.`,
      );

/** Tells that the child is in the account that the guardian has had before. */
const decirQueEstaEnSuCuenta = ({ nombre }: HijoPorActivar, { mensaje, identificador }: CuentaAnterior) =>
  enMiCuenta()
    ? llevarAlPortal(HIJO_EN_CUENTA, `Para ver cómo va ${nombre}, elige su nombre en «Cambiar alumno».`)
    : llevarALaEntrada(HIJO_EN_CUENTA, mensaje, identificador);

const abrirCuenta = prepararApertura({
  async abrir(hijo: HijoPorActivar, contacto: Contacto) {
    telefonoDeAvisos = await registrarTutor(hijo, contacto, enMiCuenta());
  },
  estaAbierta: async ({ id, curp }: HijoPorActivar, negativa) =>
    !cuentaAnterior(negativa) && (await buscarHijos(curp)).some((uno) => uno.id === id && uno.tutor.activo),
});

async function activar(hijo: HijoPorActivar, contacto: Contacto): Promise<void> {
  const quien = await quienActiva(hijo, contacto, campos());
  if (!quien) return;
  try {
    const suyo = await abrirCuenta(hijo, quien);
    await (suyo ? celebrar(suyo.telefono) : decirQueTieneCuenta(hijo));
  } catch (error) {
    const anterior = cuentaAnterior(error);
    if (anterior) return decirQueEstaEnSuCuenta(hijo, anterior);
    const texto = mensajeDe(error, 'Ocurrió un problema al procesar los datos. Inténtalo de nuevo.');
    await abrirDialogo({ icono: 'error', titulo: 'Error de activación', texto });
  }
}

/** Says what is wrong with a field. The focus is in it when the dialog closes. */
function pedirCorreccion(lugar: HTMLInputElement, titulo: string, texto: string): void {
  volverAlCampo(lugar);
  void abrirDialogo({ icono: 'warning', titulo, texto });
}

/** Prepares the second step. Gives the function that fills it with what the school knows of the child's guardian. */
export function prepararContacto(elegido: () => HijoPorActivar | undefined) {
  const { nombre, telefono } = campos();
  const email = enMiCuenta() ? undefined : campoPorId('input-tutor-email');
  const proponerTelefono = prepararTelefono(telefono.id, {
    idNombre: nombre.id,
    aviso: 'tutor-phone-suggested-notice',
  });
  let escritoPara = '';

  alEnviar('tutor-register-form', () => {
    const hijo = elegido();
    if (!hijo) return;
    const contacto = { nombre: nombre.value.trim(), telefono: telefono.value, email: email?.value.trim() ?? '' };
    if (contacto.nombre.length < 3)
      pedirCorreccion(nombre, 'Nombre requerido', 'Por favor ingresa tu nombre completo (mínimo 3 caracteres).');
    else if (!esTelefono(contacto.telefono))
      pedirCorreccion(
        telefono,
        'Teléfono incompleto',
        motivoDeTelefono(
          contacto.telefono,
          'Ingresa un número de teléfono celular de 10 dígitos para recibir tus notificaciones por WhatsApp y entrar a tu cuenta.',
        ),
      );
    else
      void activarElegido(botonPorId('btn-submit-tutor'), enMiCuenta() ? 'Agregando...' : 'Activando cuenta...', () =>
        activar(hijo, contacto),
      );
  });

  function llenar(hijo: HijoPorActivar): void {
    const { tutor } = hijo;
    nombre.value = (enMiCuenta() && perfilGuardado()?.nombre) || tutor.nombre;
    cederElTexto(nombre); // a father or a grandmother types another
    if (email) email.value = '';
    proponerTelefono(hijo);
    escribir('tutor-phone-suggested-text', tutor.telefonoDelAlumno ? DEL_ALUMNO : DE_LA_ESCUELA);
    escribir('tutor-welcome-msg', `¡Hola, ${tutor.nombreDePila}! Te encontramos en la lista escolar.`);
    mostrar(tutor.id !== '' && !enMiCuenta(), 'tutor-preloaded-alert');
  }

  /** Fields stay as they were typed when the same child is chosen again. */
  return (hijo: HijoPorActivar): void => {
    if (hijo.id !== escritoPara) llenar(hijo);
    escritoPara = hijo.id;
    (nombre.value ? telefono : nombre).focus();
  };
}
