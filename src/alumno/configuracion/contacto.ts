import { cambiarCorreoConContrasena } from '../../runtime/avisos/con-contrasena';
import { abrirDialogo, abrirResultado } from '../../runtime/avisos/dialogo';
import { alEnviar, mensajeDe } from '../../runtime/controles';
import { botonPorId, campoPorId, porId } from '../../runtime/elementos';
import { leerTelefono } from '../../runtime/formato/telefono';
import { leerAlEscribir } from '../../runtime/formulario/leer-al-escribir';
import { enviarEnReposo } from '../../runtime/formulario/reposo';
import { avisoDe } from '../../runtime/pendientes/aviso';
import { type Contacto, cambiarCorreo, contactoPendiente, guardarContacto } from '../comun/datos/contacto';

const EN_EL_DISPOSITIVO = { icono: 'info', titulo: 'Guardado localmente' } as const;

const AVISOS = {
  enviado: {
    icono: 'success',
    titulo: '¡Datos actualizados!',
    texto: 'Tus datos de contacto se guardaron correctamente.',
    confirmar: false,
    cierraEn: 2000,
  },
  'sin conexión': {
    ...EN_EL_DISPOSITIVO,
    texto:
      'Sin conexión a internet. Los cambios se guardaron en tu dispositivo y se enviarán automáticamente al reconectarte.',
  },
  'sin respuesta': {
    ...EN_EL_DISPOSITIVO,
    texto:
      'Ocurrió un fallo de conexión. Los cambios se guardaron en tu dispositivo y se enviarán en cuanto vuelva la red.',
  },
} as const;

/** The student has typed something that is not saved yet. */
let escribiendo = false;

let correoEnLaEscuela = '';

/** Fills the form: what waits to be sent is newer than what the server knows, and what is being typed newer still. */
export function mostrarContacto(delPerfil: Contacto): void {
  correoEnLaEscuela = delPerfil.email;
  if (escribiendo) return;
  const { email, telefono } = contactoPendiente() ?? delPerfil;
  campoPorId('input-email').value = email;
  campoPorId('input-telefono').value = leerTelefono(telefono);
}

/** Changes the e-mail, too, once the student has given the password. */
async function conOtroCorreo(contacto: Contacto): Promise<'enviado' | undefined> {
  if (!(await cambiarCorreoConContrasena((contrasena) => cambiarCorreo(contacto, contrasena)))) return undefined;
  correoEnLaEscuela = contacto.email;
  return 'enviado';
}

async function guardar(contacto: Contacto): Promise<void> {
  try {
    const desenlace =
      contacto.email === correoEnLaEscuela ? await guardarContacto(contacto) : await conOtroCorreo(contacto);
    if (!desenlace) return;
    escribiendo = false;
    void abrirResultado(avisoDe(AVISOS, desenlace));
  } catch (error) {
    void abrirResultado({ icono: 'error', titulo: 'No se guardaron tus datos', texto: mensajeDe(error) });
  }
}

export function prepararContacto(): void {
  const telefono = campoPorId('input-telefono');
  leerAlEscribir(telefono, leerTelefono);
  for (const lugar of [campoPorId('input-email'), telefono])
    lugar.addEventListener('input', () => {
      escribiendo = true;
    });
  alEnviar('form-contacto', () => {
    const contacto = { email: campoPorId('input-email').value.trim(), telefono: telefono.value };
    if (contacto.email)
      return enviarEnReposo(porId('form-contacto'), botonPorId('btn-save-contacto'), 'Guardando...', () =>
        guardar(contacto),
      );
    return abrirDialogo({
      icono: 'warning',
      titulo: 'Correo requerido',
      texto: 'Ingresa un correo electrónico válido.',
    });
  });
}
