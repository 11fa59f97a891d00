import { CLAVE } from '../../runtime/sesion/claves';
import { borrarLocal } from '../../runtime/sesion/local';
import { prepararActivacion } from '../../signin/comun/activacion-alumno/activacion';
import { ofrecerClave } from '../../signin/comun/clave/recordada';
import { prepararCodigo } from '../../signin/comun/codigo/codigo';
import { explicarCodigo } from '../../signin/comun/codigo/explicacion';
import { inicioDelAlumno } from '../../signin/comun/destino';
import { prepararOferta } from '../../signin/comun/llaves/oferta';
import { pedir } from '../../signin/comun/pedir';
import { guardarSesion } from '../../signin/comun/registro-sesion';
import { type RespuestaAcceso, tokenDe } from '../../signin/comun/respuesta';
import type { Continuaciones, Entrada } from './entrar';
import { CODIGO } from './textos-codigo';
import { ofertaDeLlave } from './textos-llave';

/** Stores the session, and the server's whole answer as the student's profile: other screens read it. */
function guardar({ respuesta, identificador }: Omit<Entrada, 'contrasena'>): Promise<void> {
  const perfil = respuesta.alumno || respuesta.user ? respuesta : undefined;
  borrarLocal(CLAVE.contrasenaAnterior);
  return guardarSesion({ respuesta, tipoEnviado: 'alumno', identificador, perfil, tambienSinToken: true });
}

export function prepararSegundosPasos(): Continuaciones {
  const abrirCodigo = prepararCodigo(CODIGO, pedir);
  const ofrecer = prepararOferta(pedir);

  /** Opens the portal. A student whose phone has no key yet can make one on the way. */
  async function irAlPortal(respuesta: RespuestaAcceso, cambiaDeTelefono = false): Promise<void> {
    if (respuesta.hasWebAuthn === false || cambiaDeTelefono)
      await ofrecer(ofertaDeLlave(cambiaDeTelefono), { token: tokenDe(respuesta), sessionId: respuesta.sessionId });
    location.href = inicioDelAlumno(respuesta.encuestaCompletada);
  }

  const recordarClave = ({ identificador, contrasena }: Entrada) =>
    void ofrecerClave({ id: identificador, password: contrasena, name: identificador });

  const abrirActivacion = prepararActivacion(pedir, {
    usuarioOficial: 'Para tus próximos ingresos, tu usuario oficial será:',
    async seguir(respuesta, identificador) {
      await guardar({ respuesta, identificador });
      await irAlPortal(respuesta);
    },
  });

  return {
    activar({ respuesta, identificador }) {
      const { data, activationToken = data?.activationToken } = respuesta;
      abrirActivacion({ alumno: data?.alumno, identificador, activationToken });
    },

    pedirCodigo(entrada) {
      const { identifier = entrada.identificador, preAuthToken, transferDevice } = entrada.respuesta;
      abrirCodigo({
        identifier,
        loginType: 'alumno',
        preAuthToken,
        explicacion: explicarCodigo(entrada.respuesta, 'Introduce el código enviado a tu correo.'),
        guardar: (respuesta) => guardar({ respuesta, identificador: identifier }),
        seguir(respuesta) {
          recordarClave({ ...entrada, identificador: identifier });
          void irAlPortal(respuesta, Boolean(transferDevice));
        },
      });
    },

    async recibir(entrada) {
      await guardar(entrada);
      recordarClave(entrada);
      await irAlPortal(entrada.respuesta);
    },
  };
}
