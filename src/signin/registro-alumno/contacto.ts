import { html } from 'lit-html';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { alEnviar, volverAlCampo } from '../../runtime/controles';
import { botonPorId, campoPorId } from '../../runtime/elementos';
import { esTelefono, leerTelefono, motivoDeTelefono } from '../../runtime/formato/telefono';
import { leerAlEscribir } from '../../runtime/formulario/leer-al-escribir';
import { PeticionRechazada } from '../../runtime/peticiones/contestacion';
import { CLAVE } from '../../runtime/sesion/claves';
import { dejarRegistro } from '../comun/autollenado';
import { type Alumno, buscarAlumnos, type Contacto, crearCuenta } from '../comun/datos/registro-alumno';
import { prepararApertura } from '../comun/registro/apertura';
import { activarElegido } from '../comun/registro/pasos';

const ENTRAR = '/?mode=alumno';

const advertir = (titulo: string, texto: string) => abrirDialogo({ icono: 'warning', titulo, texto });
const fallar = (titulo: string, texto: string) => abrirDialogo({ icono: 'error', titulo, texto });

async function celebrar({ curp }: Alumno, contacto: Contacto): Promise<void> {
  await abrirDialogo({
    icono: 'success',
    titulo: '¡Cuenta activada con éxito!',
    contenido: html`<p>👤 Usuario: <strong>${contacto.telefono}</strong> o (${contacto.email})</p>
      <p class="mt-2">🔑 Contraseña: <strong>${curp}</strong></p>`,
    confirmar: 'Ir a iniciar sesión →',
    fijo: 'salvo Escape',
  });
  dejarRegistro(CLAVE.autollenadoAlumno, { identifier: contacto.telefono, email: contacto.email, registered: true });
  // A sister may still be signed in here.
  location.href = `${ENTRAR}&registered=1&logout=true`;
}

const abrirCuenta = prepararApertura({
  abrir: crearCuenta,
  estaAbierta: async ({ id, curp }: Alumno) =>
    (await buscarAlumnos(curp)).some((uno) => uno.id === id && uno.yaRegistrado),
});

async function activar(alumno: Alumno, contacto: Contacto): Promise<void> {
  try {
    const suyo = await abrirCuenta(alumno, contacto);
    await (suyo ? celebrar(alumno, suyo) : ofrecerEntrada(alumno));
  } catch (error) {
    if (error instanceof PeticionRechazada) await fallar('No se pudo crear la cuenta', error.message);
    else await fallar('Error de conexión', 'No se pudo conectar con el servidor. Intenta nuevamente.');
  }
}

export async function ofrecerEntrada({ nombre }: Alumno): Promise<void> {
  const { confirmado } = await abrirDialogo({
    icono: 'info',
    titulo: 'Cuenta ya registrada',
    texto: `${nombre} ya cuenta con un acceso activo. Inicia sesión con tu correo o teléfono y tu CURP.`,
    confirmar: 'Ir a iniciar sesión',
    cancelar: 'Cerrar',
  });
  if (confirmado) location.href = ENTRAR;
}

export function prepararContacto(elegido: () => Alumno | undefined): void {
  const telefono = campoPorId('telefono');
  leerAlEscribir(telefono, leerTelefono);
  alEnviar('form-contacto', () => {
    const alumno = elegido();
    const contacto = { email: campoPorId('email').value.trim(), telefono: telefono.value };
    if (!alumno) return advertir('Atención', 'Selecciona a un alumno antes de continuar.');
    if (!esTelefono(contacto.telefono)) {
      volverAlCampo(telefono);
      const incompleto = 'Ingresa tu número de teléfono celular a 10 dígitos.';
      return advertir('Teléfono inválido', motivoDeTelefono(contacto.telefono, incompleto));
    }
    return activarElegido(botonPorId('activar'), 'Creando tu cuenta...', () => activar(alumno, contacto));
  });
}
