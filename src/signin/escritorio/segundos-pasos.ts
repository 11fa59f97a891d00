import { html, type TemplateResult } from 'lit-html';
import { idDePersona } from '../../runtime/sesion/persona';
import { prepararCodigo } from '../comun/codigo/codigo';
import type { DuenoDelCodigo } from '../comun/datos/codigo';
import { prepararComprobacion } from '../comun/llaves/comprobacion';
import { prepararOferta } from '../comun/llaves/oferta';
import type { Pedir } from '../comun/pedir';
import { type RespuestaAcceso, tokenDe } from '../comun/respuesta';
import { pedirEn } from './pedir';
import { servidorDelPlantel } from './plantel';
import { type Entrada, guardarLaSesion, irASuPagina } from './sesion';
import { CODIGO } from './textos-codigo';
import { CONFIRMAR, OFRECER } from './textos-llaves';

const sinMensaje = ({ emailHint }: RespuestaAcceso) =>
  emailHint
    ? html`Introduce el código de 6 dígitos enviado a <strong>${emailHint}</strong> para autorizar este equipo.`
    : 'Introduce el código de 6 dígitos enviado a tu correo institucional para continuar.';

/** Prepares the steps between the password and the person's page. `pedir` asks the server that took the password. */
export function prepararSegundosPasos(pedir: Pedir) {
  const abrirCodigo = prepararCodigo(CODIGO, pedir);
  const abrirComprobacion = prepararComprobacion(pedir);
  const ofrecer = prepararOferta(pedirEn(servidorDelPlantel));

  const pedirCodigo = (entrada: Entrada, dueno: DuenoDelCodigo, explicacion: string | TemplateResult) =>
    abrirCodigo({
      ...dueno,
      explicacion,
      guardar: (respuesta) => guardarLaSesion(entrada, respuesta),
      seguir: () => irASuPagina(entrada),
    });

  return {
    confirmarConCodigo(entrada: Entrada) {
      const { respuesta, identificador } = entrada;
      const { identifier = identificador, loginType = 'personal', preAuthToken, message } = respuesta;
      pedirCodigo(entrada, { identifier, loginType, preAuthToken }, message || sinMensaje(respuesta));
    },

    confirmarConLlave(entrada: Entrada) {
      const { user, profesor, userType, loginType, preAuthToken } = entrada.respuesta;
      const dueno = {
        identifier: idDePersona(user) || idDePersona(profesor) || entrada.identificador,
        loginType: userType || loginType || 'personal',
      };
      abrirComprobacion(CONFIRMAR, {
        dueno,
        guardar: (respuesta) => guardarLaSesion(entrada, respuesta),
        seguir: () => irASuPagina(entrada),
        porCorreo: {
          dueno: { ...dueno, preAuthToken },
          abrir: ({ message, ...enviado }) =>
            pedirCodigo(entrada, enviado, message || 'Introduce el código enviado a tu correo institucional.'),
        },
      });
    },

    async ofrecerLlave(entrada: Entrada) {
      await ofrecer(OFRECER, { token: tokenDe(entrada.respuesta) });
      irASuPagina(entrada);
    },
  };
}
