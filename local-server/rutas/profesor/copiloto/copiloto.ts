/*
 * Registers the chat of the teachers' copilot, a short summary for it, and the box for suggestions
 * to the staff. Chat and summary fetch their data by asking the server's own GET routes on behalf
 * of the current request. A suggestion is stored first and then announced to the staff under a
 * folio made from its id.
 */
import type { Area } from '../../../area';
import { datos } from '../../../respuestas';
import { archivarAviso } from '../../../tienda/avisos/avisos';
import { proponer } from '../../../tienda/sugerencias';
import { exigir, textoDe } from '../../leer';
import { datosDelDocente, type Pedir } from './datos';
import { contestar } from './respuestas';

/**
 * The labels shown for the codes a request may send; a code that is not listed falls back to OTRO.
 */
const TIPOS: Record<string, string> = {
  NUEVA_FUNCION: 'Nueva función',
  MEJORA_USABILIDAD: 'Rapidez o usabilidad',
  EQUIPAMIENTO_AULA: 'Equipamiento de aula',
  OTRO: 'Otra observación',
};

/** Reads the conversation, from the oldest message to the one right before the question. */
const leerDicho = (historial: unknown): string[] =>
  Array.isArray(historial) ? historial.slice(0, -1).map((dicho) => textoDe(dicho?.content)) : [];

/** The teachers' copilot: it follows keywords, and answers from what the teacher's screens show. */
export const copilotoDocente: Area = ({ ruta, preguntar, tienda }) => {
  ruta('POST', '/api/profesor-copiloto/chat', 'profesor', (peticion) => {
    const { quien, cuerpo } = peticion;
    const mensaje = textoDe(cuerpo.mensaje);
    exigir(mensaje, 'Escribe tu pregunta.');
    // Passes the original request along, so each inner route answers for the same teacher. Only
    // GET routes can be reached this way.
    const pedir: Pedir = async (camino, encargo) =>
      (await preguntar(peticion, `GET ${camino}`, encargo)) as { data: unknown };
    // The question travels in mensaje and the earlier messages in dicho, so a name found in dicho
    // comes from before the question.
    return contestar({
      ...datosDelDocente(pedir),
      mensaje,
      dicho: leerDicho(cuerpo.historial),
      docente: quien.persona.Nombre_Completo,
      hoy: tienda.reloj.hoy(),
    });
  });

  ruta('GET', '/api/profesor-copiloto/contexto-rapido', 'profesor', async (peticion) => {
    const clases = (await preguntar(peticion, 'GET /api/profesor-dashboard/clases-hoy')) as { data: unknown[] };
    return datos({
      profesor: { Nombre_Completo: peticion.quien.persona.Nombre_Completo },
      resumen: { Total_Clases_Hoy: clases.data.length },
    });
  });

  ruta('POST', '/api/profesor-copiloto/sugerencia', 'profesor', ({ quien, cuerpo }) => {
    const [titulo, descripcion] = [textoDe(cuerpo.titulo), textoDe(cuerpo.descripcion)];
    exigir(titulo && descripcion, 'Escribe el título y la descripción.');
    const tipo = TIPOS[textoDe(cuerpo.tipo)] ?? TIPOS.OTRO;
    const { Id_Sugerencia } = proponer(tienda, quien, descripcion, `Buzón Dirección: ${tipo}`, titulo);
    // Id 42 gives SUG-DOC-00042. Padding only fills up, so an id of six digits keeps them all.
    const folio = `SUG-DOC-${String(Id_Sugerencia).padStart(5, '0')}`;
    const { Id_Profesor, Nombre_Completo } = quien.persona;
    // Comes after proponer, whose id the title needs. The notice goes to the staff portal without
    // a single addressee.
    archivarAviso(
      tienda,
      { portal: 'personal', destinatario: null },
      {
        Tipo: 'SUGERENCIA_DOCENTE',
        Titulo: `${folio}: ${titulo}`,
        Mensaje: `${Nombre_Completo} propone (${tipo}): ${descripcion}`,
        Origen_Rol: 'PROFESOR',
        Id_Profesor,
        interno: { escritoPara: 'uno' },
      },
    );
    return { success: true, folio };
  });
};
