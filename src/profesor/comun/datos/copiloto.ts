// The copilot that answers teachers from their own classes, and passes their requests on to the school's management.
import { fueNegada } from '../../../runtime/peticiones/contestacion';
import { type Envio, intentar, pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, registroDe, texto } from '../../../runtime/registro';

/** One turn of the conversation, which is sent along with the next question. */
export interface Dicho {
  role: 'user' | 'assistant';
  content: string;
}

interface Motivos {
  siSeNiega: string;
  siNadieContesta: string;
}

/**
 * Sends something to the copilot, whose status alone says whether it was accepted. Fails with a text for the person.
 */
async function enviar<Dato>(
  que: string,
  envio: Envio,
  leer: (respuesta: Registro) => Dato,
  { siSeNiega, siNadieContesta }: Motivos,
): Promise<Dato> {
  const { estado, datos } = await intentar(`/api/profesor-copiloto/${que}`, { ...envio, leer }).catch((error) => {
    throw new Error(fueNegada(error) ? siSeNiega : siNadieContesta);
  });
  if (estado >= 400) throw new Error(siSeNiega);
  return datos as Dato;
}

const SIN_SERVICIO =
  'No se pudo conectar con el servicio en este momento. Por favor verifica tu sesión o intenta de nuevo.';

const leerRespuesta = (cruda: Registro) => ({
  /** The answer, with the server's own marks for emphasis, links and tables. */
  texto: texto(cruda, 'respuesta'),
  acciones: listaDe(cruda.acciones, (accion) => ({ direccion: texto(accion, 'url'), rotulo: texto(accion, 'texto') })),
  /** Questions to ask next. */
  sugerencias: Array.isArray(cruda.sugerencias) ? cruda.sugerencias.map(String) : [],
});

export type Respuesta = ReturnType<typeof leerRespuesta>;

/** Asks the copilot. `historial` ends with the question itself. Fails with a text for the person. */
export async function preguntar(mensaje: string, historial: Dicho[]): Promise<Respuesta> {
  const respuesta = await enviar('chat', { cuerpo: { mensaje, historial }, plazo: 120_000 }, leerRespuesta, {
    siSeNiega: SIN_SERVICIO,
    siNadieContesta: 'Ocurrió una intermitencia de red. Tus datos locales siguen seguros.',
  });
  if (!respuesta.texto) throw new Error(SIN_SERVICIO);
  return respuesta;
}

/** Asks for the teacher's name and, where the server knows it, the number of today's classes. */
export const pedirContexto = (): Promise<{ nombre: string; clases?: number }> =>
  pedir('/api/profesor-copiloto/contexto-rapido', {
    leer: ({ data }) => ({
      nombre: texto(registroDe(registroDe(data).profesor), 'Nombre_Completo'),
      clases: numero(registroDe(registroDe(data).resumen), 'Total_Clases_Hoy'),
    }),
  });

/** Sends a suggestion to the school's management, and gives its folio. */
export const enviarSugerencia = (sugerencia: { tipo: string; titulo: string; descripcion: string }): Promise<string> =>
  enviar('sugerencia', { cuerpo: sugerencia }, (respuesta) => texto(respuesta, 'folio'), {
    siSeNiega: 'No se pudo registrar la sugerencia en este momento.',
    siNadieContesta: 'Error de conexión al enviar propuesta.',
  });
