import { html } from 'lit-html';
import { mostrarEspera } from '../../runtime/avisos/carga';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { mensajeDe } from '../../runtime/controles';
import { boton, campo } from '../../runtime/elementos';
import { pedir } from '../../runtime/peticiones/pedir';
import { CLAVE } from '../../runtime/sesion/claves';
import { empezarSalida, quitarSesion } from '../../runtime/sesion/salida';
import { olvidarIdentidad } from '../comun/datos-propios';
import { cerrarEnServidor } from '../comun/salida';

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

function exigirPalabra(): void {
  if (campo('baja-palabra').value.trim().toUpperCase() !== 'ELIMINAR')
    throw new Error('Debes escribir exactamente la palabra ELIMINAR para proceder.');
}

const preguntar = () =>
  abrirDialogo({
    icono: 'warning',
    titulo: '¿Solicitar baja de cuenta?',
    contenido: html`<p>Esta acción notificará al departamento de control escolar para iniciar el trámite de desvinculación y revocará de inmediato tus llaves biométricas y credenciales en este dispositivo.</p>
      <div class="tesmor-field mt-4"><label for="baja-palabra">Escribe "ELIMINAR" para confirmar tu solicitud:</label>
      <input id="baja-palabra" class="tesmor-input" placeholder="ELIMINAR" autocomplete="off" autocapitalize="characters"></div>`,
    confirmar: 'Sí, solicitar baja',
    cancelar: 'Cancelar',
    tono: 'peligro',
    alConfirmar: exigirPalabra,
  });

async function solicitar(): Promise<string> {
  const terminar = mostrarEspera('Procesando solicitud...');
  try {
    return await pedir('/api/alumno-config/solicitar-baja', {
      cuerpo: { motivo: 'Solicitud voluntaria desde panel móvil' },
      siSeNiega: 'No fue posible registrar la solicitud en el servidor.',
    });
  } finally {
    terminar();
  }
}

async function salir(): Promise<void> {
  empezarSalida();
  await cerrarEnServidor();
  olvidarIdentidad();
  await quitarSesion(CLAVES_DE_LA_CUENTA);
  location.replace('/alumnos/login.html?logout=true');
}

async function pedirBaja(): Promise<void> {
  if (!(await preguntar()).confirmado) return;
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
  boton('btn-solicitar-baja-cuenta').addEventListener('click', () => {
    pedirBaja().catch((error) => abrirDialogo({ icono: 'info', titulo: 'Aviso', texto: mensajeDe(error) }));
  });
}
