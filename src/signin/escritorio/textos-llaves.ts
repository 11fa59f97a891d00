import { html } from 'lit-html';
import { mensajeDe } from '../../runtime/controles';
import type { PaginaConComprobacion } from '../comun/llaves/comprobacion';
import type { PaginaConOferta } from '../comun/llaves/oferta';

const SIN_KIT = 'El módulo biométrico WebAuthn aún no está disponible.';
const CANCELADO = 'Sensor biométrico cancelado o no disponible.';

export const CONFIRMAR: PaginaConComprobacion = {
  consultando: 'Consultando sensor de seguridad...',
  pidiendo: 'Toca tu sensor biométrico o confirma con Windows Hello...',
  confirmada: 'Identidad confirmada. Accediendo...',
  sinKit: SIN_KIT,
  sinOpciones: 'Error al obtener opciones',
  rechazada: 'Verificación biométrica rechazada.',
  seRecuerda: false,
  explicar: (error) => ({
    estado: 'Verificación no completada',
    // A cancelled check gets our words: the browser's own are English and long.
    detalle: error instanceof Error && error.name === 'NotAllowedError' ? CANCELADO : mensajeDe(error, CANCELADO),
  }),
  correo: { siSeNiega: 'No fue posible enviar el código.', siFalla: 'Error de conexión: ' },
};

/** Texts of the key offer. Failures have none: the person is signed in already. */
export const OFRECER: PaginaConOferta = {
  motivo: '',
  sinKit: SIN_KIT,
  sinOpciones: 'No se pudieron generar opciones',
  rechazada: 'No se pudo verificar la llave.',
  seRecuerda: false,
  textos: {
    titulo: 'Moderniza tu seguridad',
    descripcion: html`Configura una <strong>llave de acceso (huella, Windows Hello o PIN)</strong> para iniciar sesión de forma instantánea y blindada en próximas visitas a esta PC.`,
    crear: 'Crear llave de seguridad',
  },
  avisos: {
    llave: () => ({
      icono: 'success',
      titulo: 'Llave de seguridad creada',
      texto: 'Tu acceso biométrico ha sido configurado para próximas sesiones.',
      confirmar: false,
      cierraEn: 2000,
    }),
  },
};
