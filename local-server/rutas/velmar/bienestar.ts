import { activityLogMonth } from '../../../src/velmar-app/engine/activity-log';
import { readBalance } from '../../../src/velmar-app/engine/balance';
import { todayIsoDate } from '../../../src/velmar-app/engine/clock';
import { recommendByMood } from '../../../src/velmar-app/engine/mood';
import { spinRoulette } from '../../../src/velmar-app/engine/roulette';
import type { Escuela } from '../../area';
import { datos } from '../../respuestas';
import type { Persona } from '../../tienda/velmar/persona';
import { textoDe } from '../leer';
import { rutasPropias } from './ruta';

const loSuyo = ({ tareas, buzon, animos }: Persona) => ({ tasks: tareas, inbox: buzon, moods: animos });

/** Answers how full a day is, what to do next in somebody's mood, and what a month was like. */
export function bienestarVelmar(escuela: Escuela) {
  const { velmar, reloj } = escuela;
  const propia = rutasPropias(escuela);

  propia('POST', '/animo/recomendar', ({ persona, cuerpo }) => {
    const fuente = { ...loSuyo(persona), history: persona.animos, recent: [] };
    const { recommendation, history } = recommendByMood(fuente, cuerpo, reloj.ahora());
    const idEstadoAnimo = velmar.nuevoId();
    persona.animos = history.map((animo, lugar) => (lugar ? animo : { ...animo, idEstadoAnimo }));
    return datos({ ...recommendation, idEstadoAnimo });
  });

  propia('POST', '/ruleta/girar', ({ persona, cuerpo }) =>
    datos(spinRoulette(loSuyo(persona), { ...cuerpo, fecha: textoDe(cuerpo.fecha, todayIsoDate(reloj.ahora())) })),
  );

  propia('GET', '/ia/semaforo-equilibrio', ({ persona, consulta }) =>
    datos(readBalance(loSuyo(persona), consulta.fecha || todayIsoDate(reloj.ahora()))),
  );

  propia('GET', '/bitacora', ({ persona, consulta }) =>
    datos(activityLogMonth(loSuyo(persona), consulta.mes, reloj.ahora())),
  );
}
