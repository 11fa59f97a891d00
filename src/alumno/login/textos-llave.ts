import { html, type TemplateResult } from 'lit-html';
import { esCelular } from '../../runtime/plataforma/celular';
import type { PaginaConOferta } from '../../signin/comun/llaves/oferta';

type Textos = PaginaConOferta['textos'];

const AL_ENTRAR: Record<'celular' | 'computadora', Textos> = {
  celular: {
    titulo: 'Activa tu llave digital para pase de lista QR',
    descripcion: html`Vincula el <strong>Face ID, huella o PIN</strong> de tu teléfono para generar tu credencial QR de asistencia y registrar tu entrada/salida.`,
    crear: 'Activar llave digital ahora',
  },
  computadora: {
    titulo: 'Llave digital para pase de lista QR',
    descripcion: html`Para generar tu credencial QR de asistencia protegida con <strong>Face ID o huella</strong>, te recomendamos ingresar desde tu <strong>teléfono celular</strong>.`,
    crear: 'Vincular en esta computadora',
  },
};

const AL_CAMBIAR_DE_TELEFONO: typeof AL_ENTRAR = {
  celular: {
    titulo: '¡Dispositivo verificado! Activa Face ID o huella',
    descripcion: html`Para validar tu asistencia con <strong>código QR</strong> en este teléfono, activa tu <strong>Face ID, huella o PIN</strong> ahora. El dispositivo anterior quedará desvinculado.`,
    crear: 'Vincular este teléfono ahora',
  },
  computadora: {
    titulo: '¡Dispositivo verificado!',
    descripcion: html`Estás en una computadora. Para registrar asistencia con código QR mediante <strong>Face ID o huella</strong>, te recomendamos iniciar sesión desde tu teléfono celular.`,
    crear: 'Vincular llave en este equipo',
  },
};

const exito = (titulo: string, texto: string) =>
  ({ icono: 'success', titulo, texto, confirmar: false, cierraEn: 2500 }) as const;

const CANCELADA: TemplateResult = html`<p>No se completó la creación de la llave de acceso.</p>
  <p class="mt-3 text-sm">Para generar tu código QR, deberás activar Face ID / Touch ID en Contraseñas cuando lo solicites.</p>`;

/** Texts that offer a student a key right after signing in. */
export function ofertaDeLlave(cambiaDeTelefono: boolean): PaginaConOferta {
  const textos = cambiaDeTelefono ? AL_CAMBIAR_DE_TELEFONO : AL_ENTRAR;
  const aparato = esCelular(navigator.userAgent) ? 'celular' : 'computadora';
  // A computer gets a key, and leaves the right to check in with the phone.
  const logrado = (titulo: string) =>
    cambiaDeTelefono && aparato === 'celular' ? '¡Dispositivo transferido!' : titulo;
  return {
    textos: textos[aparato],
    motivo: 'Vincula tu Face ID, huella o PIN para pase de lista TESMOR',
    sinOpciones: 'Error al obtener opciones biométricas del servidor.',
    rechazada: 'Fallo en la verificación del registro biométrico.',
    seRecuerda: true,
    avisos: {
      telefono: () =>
        exito(
          logrado('¡Llave de seguridad activada!'),
          'Tu teléfono quedó registrado con Face ID, huella o PIN para pase de lista por QR.',
        ),
      llave: () =>
        exito(
          logrado('¡Llave digital guardada!'),
          'Tu llave de acceso quedó vinculada en Contraseñas de tu dispositivo para pase de lista con Face ID / Huella.',
        ),
      espera: (texto) => ({
        icono: 'warning',
        titulo: 'Cambio de dispositivo bloqueado',
        texto,
        confirmar: 'Entendido, ir al portal',
      }),
      repetida: () => ({
        icono: 'info',
        titulo: 'Dispositivo ya vinculado',
        texto: 'Este dispositivo ya tiene una llave biométrica registrada para tu cuenta.',
      }),
      cancelada: () => ({ icono: 'info', titulo: 'Vinculación cancelada', contenido: CANCELADA }),
      fallo: (texto) => ({
        icono: 'warning',
        titulo: 'Aviso de sensor biométrico',
        texto: texto || 'No se pudo vincular el sensor en este momento. Podrás intentarlo más tarde.',
      }),
    },
  };
}
