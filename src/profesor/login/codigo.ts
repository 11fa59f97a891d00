import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { type PeticionDeCodigo, prepararCodigo } from '../../signin/comun/codigo/codigo';
import { mandarCodigo } from '../../signin/comun/datos/codigo';
import { mostrarMensaje } from '../../signin/comun/mensaje';
import { type Pedir, pedir } from '../../signin/comun/pedir';
import { plataforma } from '../../signin/comun/plataforma';
import type { RespuestaAcceso } from '../../signin/comun/respuesta';
import { CODIGO } from './textos-codigo';

const pedirComoDocente: Pedir = (direccion, pedido) =>
  pedir(direccion, { ...pedido, cabeceras: { 'X-Portal-Role': 'profesor', 'X-Client-Platform': plataforma() } });

type Confirmacion = (respuesta: RespuestaAcceso, identificador: string) => Promise<RespuestaAcceso | undefined>;

/**
 * Prepares the dialog for e-mailed codes, for a new device and in place of a key. Each function gives the server's
 * answer to the right code, or nothing when the teacher gives up.
 */
export function prepararCodigos(): { deEquipoNuevo: Confirmacion; enLugarDeLlave: Confirmacion } {
  const abrir = prepararCodigo(CODIGO, pedirComoDocente);

  const esperar = (peticion: Pick<PeticionDeCodigo, 'titulo' | 'identifier' | 'preAuthToken' | 'explicacion'>) =>
    new Promise<RespuestaAcceso | undefined>((seguir) =>
      abrir({ ...peticion, loginType: 'profesor', seguir, alDejarlo: () => seguir(undefined) }),
    );

  return {
    deEquipoNuevo: ({ identifier, preAuthToken, message }, identificador) =>
      esperar({
        titulo: 'Código de seguridad',
        identifier: identifier || identificador,
        preAuthToken,
        explicacion: message || CODIGO.explicacion,
      }),

    async enLugarDeLlave({ identifier, preAuthToken }, identificador) {
      const { confirmado } = await abrirDialogo({
        icono: 'info',
        titulo: 'Verificación alternativa por correo',
        texto:
          'No se completó la lectura de tu llave biométrica en este equipo. ¿Deseas recibir un código de 6 dígitos en tu correo registrado para ingresar?',
        confirmar: 'Enviar código al correo',
        cancelar: 'Cancelar',
      });
      if (!confirmado) return undefined;
      mostrarMensaje('');
      const enviado = await mandarCodigo(
        pedirComoDocente,
        { identifier: identifier || identificador, loginType: 'profesor', preAuthToken },
        { siSeNiega: 'No fue posible enviar el código de verificación al correo.', siFalla: '' },
      );
      return esperar({
        titulo: 'Código enviado',
        identifier: enviado.nombreEnServidor || enviado.identifier,
        preAuthToken: enviado.preAuthToken,
        explicacion: enviado.message || CODIGO.explicacion,
      });
    },
  };
}
