import { mostrarEspera } from '../../runtime/avisos/carga';
import { confirmarConPalabra } from '../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { mensajeDe } from '../../runtime/controles';
import { botonPorId } from '../../runtime/elementos';
import { cerrarEnServidor } from '../../runtime/sesion/cierre';
import { CLAVE } from '../../runtime/sesion/claves';
import { anunciarSalida, quitarSesion } from '../../runtime/sesion/salida';
import { solicitarBaja } from '../comun/datos/cuenta';
import { olvidarIdentidad } from '../comun/datos-propios';

const CLAVES_DE_LA_CUENTA = [
  CLAVE.tokenAlumno,
  CLAVE.token,
  CLAVE.tokenAcceso,
  CLAVE.tokenRenovacion,
  CLAVE.alumno,
  CLAVE.perfilAlumno,
  CLAVE.rol,
  CLAVE.perfilUsuario,
  CLAVE.ultimoRol,
  CLAVE.llaveRegistrada,
  CLAVE.idLlave,
  CLAVE.llavesPermitidas,
];

const preguntar = () =>
  confirmarConPalabra({
    titulo: '¿Solicitar baja de cuenta?',
    texto:
      'Esta acción notificará al departamento de control escolar para iniciar el trámite de desvinculación y revocará de inmediato tus llaves biométricas y credenciales en este dispositivo.',
    etiqueta: 'Escribe "ELIMINAR" para confirmar tu solicitud:',
    siFalta: 'Debes escribir exactamente la palabra ELIMINAR para proceder.',
    confirmar: 'Sí, solicitar baja',
  });

async function solicitar(): Promise<string> {
  const terminar = mostrarEspera('Procesando solicitud...');
  try {
    return await solicitarBaja();
  } finally {
    terminar();
  }
}

async function salir(): Promise<void> {
  anunciarSalida();
  await cerrarEnServidor();
  olvidarIdentidad();
  await quitarSesion(CLAVES_DE_LA_CUENTA);
  location.replace('/alumnos/login.html?logout=true');
}

async function pedirBaja(): Promise<void> {
  if (!(await preguntar())) return;
  const mensaje = await solicitar();
  await abrirDialogo({
    icono: 'success',
    titulo: 'Solicitud registrada',
    texto: mensaje || 'Tu solicitud ha sido enviada formalmente. Se cerrará tu sesión por seguridad.',
    confirmar: 'Entendido',
  });
  await salir();
}

/** Asks the school to remove the account, and ends the session here once it has taken note. */
export function prepararBaja(): void {
  botonPorId('btn-solicitar-baja-cuenta').addEventListener('click', () => {
    pedirBaja().catch((error) => abrirDialogo({ icono: 'info', titulo: 'Aviso', texto: mensajeDe(error) }));
  });
}
