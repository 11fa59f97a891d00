import { cambiarCorreoConContrasena } from '../../runtime/avisos/con-contrasena';
import { abrirDialogo, abrirResultado } from '../../runtime/avisos/dialogo';
import { alEnviar, mensajeDe } from '../../runtime/controles';
import { botonPorId, campoPorId, porId } from '../../runtime/elementos';
import { leerTelefono, telefonoGuardado } from '../../runtime/formato/telefono';
import { leerAlEscribir } from '../../runtime/formulario/leer-al-escribir';
import { enviarEnReposo } from '../../runtime/formulario/reposo';
import { avisoDe } from '../../runtime/pendientes/aviso';
import { type Contacto, cambiarCorreo, contactoPendiente, guardarContacto } from '../comun/datos/contacto';
import { leerPerfil, pedirFicha } from '../comun/datos/perfil';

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

/** Fields in which the student has typed what is not saved yet. */
const escritos = new Set<HTMLInputElement>();

let correoEnLaEscuela = '';

const campos = () => ({ email: campoPorId('input-email'), telefono: campoPorId('input-telefono') });

const poner = (lugar: HTMLInputElement, sabido: string) => {
  if (!escritos.has(lugar)) lugar.value = sabido;
};

const leerContacto = (): Contacto => ({ email: campos().email.value.trim(), telefono: campos().telefono.value });

/** Fills the form: what waits to be sent is newer than what the server knows, and what is being typed newer still. */
export function mostrarContacto(delPerfil: Contacto): void {
  correoEnLaEscuela = delPerfil.email;
  const { email, telefono } = contactoPendiente() ?? delPerfil;
  poner(campos().email, email);
  poner(campos().telefono, telefonoGuardado(telefono));
}

/** Changes the e-mail, too, once the student has given the password. The office may have another telephone by then. */
async function conOtroCorreo(): Promise<'enviado' | undefined> {
  const cambiar = async (contrasena: string) => {
    mostrarContacto(leerPerfil(await pedirFicha()));
    await cambiarCorreo(leerContacto(), contrasena);
  };
  if (!(await cambiarCorreoConContrasena(cambiar))) return undefined;
  correoEnLaEscuela = leerContacto().email;
  return 'enviado';
}

async function guardar(contacto: Contacto): Promise<void> {
  try {
    const desenlace = contacto.email === correoEnLaEscuela ? await guardarContacto(contacto) : await conOtroCorreo();
    if (!desenlace) return;
    escritos.clear();
    void abrirResultado(avisoDe(AVISOS, desenlace));
  } catch (error) {
    void abrirResultado({ icono: 'error', titulo: 'No se guardaron tus datos', texto: mensajeDe(error) });
  }
}

export function prepararContacto(): void {
  leerAlEscribir(campos().telefono, leerTelefono);
  for (const lugar of Object.values(campos())) lugar.addEventListener('input', () => escritos.add(lugar));
  alEnviar('form-contacto', () => {
    const contacto = leerContacto();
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
