import { nowClockText, todayIsoDate } from '../../../src/velmar-app/engine/clock';
import type { Escuela } from '../../area';
import { datos, exito } from '../../respuestas';
import type { Persona } from '../../tienda/velmar/persona';
import {
  type Asistente,
  confirmar,
  leerRadar,
  obedecer,
  recordarDato,
  revertir,
  SIN_ORDEN,
  similitud,
} from '../../tienda/velmar/quellin';
import { agregarTarea } from '../../tienda/velmar/tareas';
import { exigir, textoDe } from '../leer';
import { leerPropio, rutasPropias } from './ruta';

const RECIENTES = 20;

const vistaAccion = ({ deshacer, alConfirmar, ...accion }: Asistente['acciones'][number]) => accion;

/** Gives a quarter of a second of the note A. */
function tono(): string {
  const [porSegundo, muestras] = [8000, 2000];
  const cabeza = Buffer.alloc(44);
  cabeza.write('RIFF');
  cabeza.writeUInt32LE(36 + muestras, 4);
  cabeza.write('WAVEfmt ', 8);
  cabeza.writeUInt32LE(16, 16);
  cabeza.writeUInt16LE(1, 20);
  cabeza.writeUInt16LE(1, 22);
  cabeza.writeUInt32LE(porSegundo, 24);
  cabeza.writeUInt32LE(porSegundo, 28);
  cabeza.writeUInt16LE(1, 32);
  cabeza.writeUInt16LE(8, 34);
  cabeza.write('data', 36);
  cabeza.writeUInt32LE(muestras, 40);
  const onda = Buffer.from(
    Array.from({ length: muestras }, (_, i) => 128 + 40 * Math.sin((2 * Math.PI * 440 * i) / porSegundo)),
  );
  return Buffer.concat([cabeza, onda]).toString('base64');
}

export function quellinVelmar(escuela: Escuela) {
  const { velmar, escuelas, reloj } = escuela;
  const propia = rutasPropias(escuela);
  const leerAccion = ({ asistente }: Persona, id: unknown) =>
    leerPropio(asistente.acciones, 'idAccion', id, 'Esta acción');

  propia('GET', '/quellin/status', ({ persona: { asistente } }) =>
    datos({
      accionesRecientes: asistente.acciones.slice(0, RECIENTES).map(vistaAccion),
      memoriasRecientes: asistente.memorias.slice(0, RECIENTES),
    }),
  );

  propia('POST', '/quellin/command', ({ persona, cuerpo }) => {
    const comando = textoDe(cuerpo.comando);
    exigir(comando, 'Dicta o escribe primero qué necesitas.');
    const fecha = textoDe(cuerpo.fechaReferencia, todayIsoDate(reloj.ahora()));
    return datos(obedecer({ velmar, persona, tienda: escuelas.principal, comando, fecha }));
  });

  propia('POST', '/quellin/undo/:id', ({ persona, params }) =>
    datos({ detalle: revertir(leerAccion(persona, params.id)) }),
  );
  propia('POST', '/quellin/confirm/:id', ({ persona, params }) => datos(confirmar(leerAccion(persona, params.id))));

  propia('GET', '/quellin/memories', ({ persona, consulta: { q = '', limite } }) => {
    const { memorias } = persona.asistente;
    const parecidas = memorias
      .map((una) => ({ ...una, similitud: similitud(q, una.contenido) }))
      .filter((una) => una.similitud > 0)
      .sort((una, otra) => otra.similitud - una.similitud);
    return datos((q ? parecidas : memorias).slice(0, Number(limite) || RECIENTES));
  });
  propia('POST', '/quellin/memories', ({ persona, cuerpo }) => {
    exigir(textoDe(cuerpo.contenido), 'Escribe qué quieres que recuerde.');
    recordarDato({ velmar, persona }, textoDe(cuerpo.tipoMemoria, 'PREFERENCIA'), textoDe(cuerpo.contenido));
    return exito('Lo recordaré.');
  });

  propia('GET', '/quellin/radar-escolar', ({ persona, consulta: { plantel = '', agendar } }) => {
    const tienda = escuelas.tienda(plantel) ?? escuelas.principal;
    const enUnaHora = new Date(reloj.ahora().getTime() + 3_600_000);
    const seguimiento = { titulo: `Seguimiento de asistencia: ${tienda.escuela.name}`, tipoTarea: 'FIJA' } as const;
    const tareaSeguimientoCreada =
      agendar === 'true'
        ? agregarTarea(velmar, persona, {
            ...seguimiento,
            fechaProgramada: todayIsoDate(enUnaHora),
            horaInicio: nowClockText(enUnaHora),
          })
        : null;
    return datos({ radarEscolar: leerRadar(tienda), tareaSeguimientoCreada });
  });

  /** Gives an answer's audio; one has none, so that the browser's own voice reads it. */
  propia('POST', '/quellin/tts', ({ cuerpo }) =>
    datos(cuerpo.texto === SIN_ORDEN ? { audioBase64: null } : { audioBase64: tono(), mimeType: 'audio/wav' }),
  );
}
