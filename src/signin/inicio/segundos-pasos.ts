import type { TemplateResult } from 'lit-html';
import { porId } from '../../runtime/elementos';
import { idDePersona } from '../../runtime/sesion/persona';
import { prepararActivacion } from '../comun/activacion-alumno/activacion';
import { prepararCodigo } from '../comun/codigo/codigo';
import { explicarCodigo } from '../comun/codigo/explicacion';
import type { DuenoDelCodigo } from '../comun/datos/codigo';
import { inicioDelAlumno, paginaDeInicio } from '../comun/destino';
import { destinoPermitido } from '../comun/destino-permitido';
import { prepararComprobacion } from '../comun/llaves/comprobacion';
import { prepararOferta } from '../comun/llaves/oferta';
import { pedir } from '../comun/pedir';
import { guardarSesion } from '../comun/registro-sesion';
import { type RespuestaAcceso, tipoDePersona, tokenDe } from '../comun/respuesta';
import type { Entrada } from './enviar';
import { formulario } from './formulario';
import { modoActual, ponerModo } from './modos';
import type { Usuario } from './sesion-existente';
import { CODIGO } from './textos-codigo';
import * as textos from './textos-llaves';

const idDe = ({ user, profesor, alumno, tutor }: RespuestaAcceso) =>
  [user, profesor, alumno, tutor].map(idDePersona).find(Boolean);

/** Prepares the steps between the password and the portal. Each ends on the person's landing page. */
export function prepararSegundosPasos() {
  const abrirCodigo = prepararCodigo(CODIGO, pedir);
  const abrirComprobacion = prepararComprobacion(pedir);
  const ofrecer = prepararOferta(pedir);

  /** Asks for a code. Whoever has it is known on this device from now on, and may leave a key here. */
  function pedirCodigo(dueno: DuenoDelCodigo, explicacion?: string | TemplateResult) {
    abrirCodigo({
      ...dueno,
      explicacion,
      guardar: (respuesta) =>
        guardarSesion({ respuesta, tipoEnviado: dueno.loginType, identificador: dueno.identifier }),
      async seguir(respuesta) {
        const esAlumno = tipoDePersona(respuesta, dueno.loginType) === 'alumno';
        await ofrecer(esAlumno ? textos.OFRECER_AL_ALUMNO_EN_EQUIPO_NUEVO : textos.OFRECER_EN_EQUIPO_NUEVO, {
          token: tokenDe(respuesta),
          sessionId: respuesta.sessionId,
        });
        location.href = destinoPermitido(respuesta.redirect, paginaDeInicio(respuesta, dueno.loginType));
      },
    });
  }

  const activar = prepararActivacion(pedir, {
    usuarioOficial: 'Para futuros accesos, tu usuario oficial es:',
    async seguir(respuesta, usuario) {
      await guardarSesion({ respuesta, tipoEnviado: 'alumno', identificador: usuario });
      location.replace(inicioDelAlumno(respuesta.encuestaCompletada));
    },
  });

  return {
    /** Leads a student through the first access: they have typed their CURP in both fields. */
    activarAlumno({ respuesta, identificador }: Entrada) {
      const { activationToken = respuesta.data?.activationToken, data } = respuesta;
      activar({ alumno: data?.alumno, identificador, activationToken });
    },

    confirmarConCodigo({ respuesta, identificador, modo }: Entrada) {
      const { identifier = identificador, loginType = modo, preAuthToken } = respuesta;
      pedirCodigo(
        { identifier, loginType, preAuthToken },
        explicarCodigo(respuesta, 'Ingresa el código enviado a tu correo institucional.'),
      );
    },

    /** Asks for the key that somebody must show: nothing of the session is kept before. */
    confirmarConLlave({ respuesta, identificador, tipoEnviado, modo }: Entrada) {
      const { preAuthToken } = respuesta;
      let quien = respuesta;
      abrirComprobacion(textos.CONFIRMAR, {
        dueno: { identifier: idDe(respuesta) ?? identificador, loginType: modo },
        guardar(confirmada) {
          quien = { ...respuesta, ...confirmada };
          return guardarSesion({ respuesta: quien, tipoEnviado, identificador });
        },
        seguir: () => {
          location.href = paginaDeInicio(quien, tipoEnviado);
        },
        porCorreo: {
          dueno: { identifier: identificador, loginType: modo, preAuthToken },
          abrir: (enviado) => pedirCodigo(enviado),
        },
      });
    },

    /** Asks staff and teachers whose session is still open to confirm with their key that it is them. */
    reanudarConLlave(usuario: Usuario) {
      const identifier = idDe(usuario) ?? idDePersona(usuario);
      const pagina = porId('login-container');
      let quien: RespuestaAcceso = usuario;
      formulario().identificador.value = identifier;
      pagina.classList.add('hidden');
      abrirComprobacion(textos.REANUDAR, {
        dueno: { identifier, loginType: modoActual() },
        async guardar(confirmada) {
          quien = { ...usuario, ...confirmada };
          if (tokenDe(quien)) await guardarSesion({ respuesta: quien });
        },
        seguir: () => {
          location.href = paginaDeInicio(quien);
        },
        alDejarlo() {
          pagina.classList.remove('hidden');
          ponerModo('personal');
        },
      });
    },

    /** Offers a key to somebody who is signed in and has none yet. */
    async ofrecerLlave({ respuesta, tipoEnviado }: Entrada) {
      const esAlumno = tipoDePersona(respuesta, tipoEnviado) === 'alumno';
      await ofrecer(esAlumno ? textos.OFRECER_AL_ALUMNO : textos.OFRECER, {
        token: tokenDe(respuesta),
        sessionId: respuesta.sessionId,
      });
      location.href = paginaDeInicio(respuesta, tipoEnviado);
    },
  };
}
