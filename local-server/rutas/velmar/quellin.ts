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
  similitud,
} from '../../tienda/velmar/quellin';
import { agregarTarea } from '../../tienda/velmar/tareas';
import { exigir, textoDe } from '../leer';
import { leerPropio, rutasPropias } from './ruta';

const RECIENTES = 20;

const vistaAccion = ({ deshacer, alConfirmar, ...accion }: Asistente['acciones'][number]) => accion;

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

  /** Has no voice: the browser's own reads the answers. */
  propia('POST', '/quellin/tts', () => datos({ audioBase64: null }));
}
