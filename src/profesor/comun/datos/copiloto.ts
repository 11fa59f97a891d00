// The copilot that answers teachers from their own classes, and passes their requests on to the school's management.
import { fueNegada } from '../../../runtime/peticiones/contestacion';
import { type Envio, intentar, pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, registroDe, texto } from '../../../runtime/registro';

/** What was said, as the server wants to read it again. */
export interface Dicho {
  role: 'user' | 'assistant';
  content: string;
}

export interface Respuesta {
  /** With the server's own marks for emphasis, links and tables. */
  texto: string;
  acciones: { direccion: string; rotulo: string }[];
  /** What may be asked next. */
  sugerencias: string[];
}

interface Motivos {
  siSeNiega: string;
  siNadieContesta: string;
}

/** The status alone says whether it was accepted. The person reads why not in the copilot's own words. */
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

const leerRespuesta = (cruda: Registro): Respuesta => ({
  texto: texto(cruda, 'respuesta'),
  acciones: listaDe(cruda.acciones, (accion) => ({ direccion: texto(accion, 'url'), rotulo: texto(accion, 'texto') })),
  sugerencias: Array.isArray(cruda.sugerencias) ? cruda.sugerencias.map(String) : [],
});

/** `historial` ends with the question itself. Fails with a text for the person, also where the answer says nothing. */
export async function preguntar(mensaje: string, historial: Dicho[]): Promise<Respuesta> {
  const respuesta = await enviar('chat', { cuerpo: { mensaje, historial }, plazo: 120_000 }, leerRespuesta, {
    siSeNiega: SIN_SERVICIO,
    siNadieContesta: 'Ocurrió una intermitencia de red. Tus datos locales siguen seguros.',
  });
  if (!respuesta.texto) throw new Error(SIN_SERVICIO);
  return respuesta;
}

/** Who the teacher is, and how many classes there are today where the server knows it. */
export const pedirContexto = (): Promise<{ nombre: string; clases?: number }> =>
  pedir('/api/profesor-copiloto/contexto-rapido', {
    leer: ({ data }) => ({
      nombre: texto(registroDe(registroDe(data).profesor), 'Nombre_Completo'),
      clases: numero(registroDe(registroDe(data).resumen), 'Total_Clases_Hoy'),
    }),
  });

/** Gives the folio under which the management keeps it. */
export const enviarSugerencia = (sugerencia: { tipo: string; titulo: string; descripcion: string }): Promise<string> =>
  enviar('sugerencia', { cuerpo: sugerencia }, (respuesta) => texto(respuesta, 'folio'), {
    siSeNiega: 'No se pudo registrar la sugerencia en este momento.',
    siNadieContesta: 'Error de conexión al enviar propuesta.',
  });
