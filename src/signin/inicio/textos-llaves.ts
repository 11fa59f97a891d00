import { html } from 'lit-html';
import { mensajeDe } from '../../runtime/controles';
import type { PaginaConComprobacion } from '../comun/llaves/comprobacion';
import type { PaginaConOferta } from '../comun/llaves/oferta';

const SIN_KIT = 'El módulo biométrico WebAuthn aún no está disponible. Reintenta o pulsa "Enviar código al correo".';

/** Texts of the check after the password, for staff and teachers who have a key. */
export const CONFIRMAR: PaginaConComprobacion = {
  consultando: 'Consultando credenciales...',
  pidiendo: 'Toca tu sensor biométrico o confirma con tu PIN...',
  confirmada: 'Identidad verificada. Redirigiendo...',
  telefono: {
    motivo: 'Verifica tu identidad con Face ID, huella o PIN para Tesmor',
    pidiendo: 'Verifica con Face ID, huella o PIN de pantalla...',
    confirmada: 'Verificado, redirigiendo...',
  },
  sinKit: SIN_KIT,
  rechazada: 'Verificación rechazada',
  seRecuerda: true,
  explicar: (error) =>
    error instanceof Error && error.name === 'NotAllowedError'
      ? {
          estado: 'Dispositivo no vinculado',
          detalle:
            'Este dispositivo no tiene activada una llave biométrica. Pulsa "Enviar código al correo" para validar tu identidad.',
        }
      : { estado: 'Verificación no completada', detalle: mensajeDe(error) },
  correo: { siSeNiega: 'No se pudo enviar el código', siFalla: 'Error: ' },
};

/** Texts of the check at the start, for staff and teachers whose session is still open. */
export const REANUDAR: PaginaConComprobacion = {
  ...CONFIRMAR,
  confirmada: 'Verificado. Redirigiendo...',
  telefono: {
    motivo: 'Verifica tu identidad con Face ID, huella o PIN para Tesmor',
    pidiendo: 'Verifica con Face ID, huella o PIN de pantalla...',
    confirmada: 'Verificado. Redirigiendo...',
  },
  sinOpciones: 'No se pudieron obtener las opciones biométricas.',
  explicar: (error) => ({ estado: `Verificación no completada. ${mensajeDe(error)}` }),
};

const VINCULAR = {
  motivo: 'Vincula tu Face ID, huella o PIN para pase de lista Tesmor',
  sinKit: SIN_KIT,
  seRecuerda: true,
};

const DISPOSITIVO_SECUNDARIO = (mensaje: string) =>
  ({ icono: 'info', titulo: 'Dispositivo secundario', texto: mensaje, confirmar: 'Entendido, ir al portal' }) as const;

/** Texts of the offer after the password, for people who have no key yet. */
export const OFRECER: PaginaConOferta = {
  ...VINCULAR,
  textos: {
    titulo: 'Moderniza tu seguridad',
    descripcion: html`Configura una <strong>llave de acceso (huella, FaceID o PIN de pantalla)</strong> para iniciar sesión de forma más rápida y segura en próximas visitas.`,
    crear: 'Crear llave de seguridad',
  },
  avisos: {
    telefono: () => ({
      icono: 'success',
      titulo: '¡Llave de seguridad activada!',
      texto: 'Tu teléfono quedó registrado con Face ID, huella o PIN para pase de lista por QR.',
      confirmar: false,
      cierraEn: 2500,
    }),
    espera: DISPOSITIVO_SECUNDARIO,
    repetida: () => ({
      icono: 'info',
      titulo: 'Dispositivo ya vinculado',
      texto: 'Este dispositivo ya tiene una llave biométrica registrada para tu cuenta.',
    }),
    cancelada: () => ({
      icono: 'info',
      titulo: 'Biometría no disponible en este momento',
      contenido: html`<p>No se completó la lectura biométrica.</p>
        <p class="mt-3 text-sm">Si estás en iPhone, asegúrate de tener Face ID o Touch ID activo en Configuración.</p>`,
    }),
    fallo: (mensaje) => ({
      icono: 'warning',
      titulo: 'Aviso de sensor biométrico',
      texto: mensaje || 'No se pudo vincular el sensor en este momento. Podrás intentarlo más tarde.',
    }),
  },
};

/** Texts of the same offer for students, who also check in at school with their key. */
export const OFRECER_AL_ALUMNO: PaginaConOferta = {
  ...OFRECER,
  textos: {
    titulo: 'Activa tu llave digital para asistencia QR',
    descripcion: html`Para validar tu asistencia en el plantel mediante <strong>código QR</strong> y entrar sin contraseñas, vincula tu <strong>Face ID, huella o PIN</strong> de tu teléfono ahora.`,
    crear: 'Activar llave digital ahora',
  },
  avisos: {
    ...OFRECER.avisos,
    llave: () => ({
      icono: 'success',
      titulo: '¡Llave digital activada!',
      texto: 'Tu dispositivo ha quedado vinculado. Ya puedes registrar asistencia con QR y entrar sin contraseñas.',
      confirmar: 'Continuar al portal',
      cierraEn: 2500,
    }),
  },
};

const TELEFONO_VINCULADO = () =>
  ({
    icono: 'success',
    titulo: '¡Teléfono vinculado!',
    texto: 'Este dispositivo es ahora tu pase oficial para asistencia QR y login biométrico.',
    confirmar: 'Continuar al portal',
    cierraEn: 2500,
  }) as const;

/** Texts of the offer after the code of a new device. If it fails, the next sign-in makes it again. */
export const OFRECER_EN_EQUIPO_NUEVO: PaginaConOferta = {
  ...VINCULAR,
  textos: OFRECER.textos,
  avisos: { telefono: TELEFONO_VINCULADO, llave: TELEFONO_VINCULADO, espera: DISPOSITIVO_SECUNDARIO },
};

export const OFRECER_AL_ALUMNO_EN_EQUIPO_NUEVO: PaginaConOferta = {
  ...OFRECER_EN_EQUIPO_NUEVO,
  textos: {
    titulo: '¡Dispositivo verificado! Activa Face ID',
    descripcion: html`Para validar tu asistencia con <strong>código QR</strong> en este teléfono y no necesitar códigos por correo en próximas visitas, activa tu <strong>Face ID o huella</strong> ahora.`,
    crear: 'Vincular este teléfono ahora',
  },
};
