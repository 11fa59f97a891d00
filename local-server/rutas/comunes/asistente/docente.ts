// Answers teachers about their own classes. Their copilot knows it; here it is written without tables and buttons.
import { nombreDe } from '../../../acceso/sesiones';
import { datosDelDocente } from '../../profesor/copiloto/datos';
import { responder } from '../../profesor/copiloto/respuestas';
import { lineas, type Pregunta, type Respuesta, type Tema } from './respuesta';

const enLista = (texto: string) =>
  texto
    .replace(/^\|.*\|\n\|( --- \|)+\n/gm, '')
    .replace(/^\| (.*) \|$/gm, (_, fila: string) => `- ${fila.replaceAll(' | ', ', ')}`);

async function deSusClases({ escrita, dicho, quien, tienda, leer }: Pregunta): Promise<Respuesta | undefined> {
  const sabida = await responder({
    ...datosDelDocente(async (camino, encargo) => ({ data: await leer(`GET ${camino}`, encargo) })),
    mensaje: escrita,
    dicho,
    docente: nombreDe(quien),
    hoy: tienda.reloj.hoy(),
  });
  return (
    sabida && {
      respuesta: lineas(
        enLista(sabida.respuesta),
        ...(sabida.acciones ?? []).map(({ texto, url }) => `[${texto}](${url})`),
      ),
    }
  );
}

export const DOCENTE: Tema[] = [[/./, deSusClases]];
