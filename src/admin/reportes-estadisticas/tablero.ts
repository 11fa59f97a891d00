import { render } from 'lit-html';
import { fallo } from '../../runtime/avisos/fallo';
import { mensajeDe } from '../../runtime/controles';
import { escribir, porId } from '../../runtime/elementos';
import { grafica } from '../../runtime/grafica/grafica';
import { type NombreDeSerie, pedirRanking, pedirSerie } from '../comun/datos/reportes';
import { avisar } from './avisar';
import { describirConsulta, leerConsulta } from './consulta';
import { enEspera } from './espera';
import { graficaDe } from './graficas';
import { type Modo, mostrarTablero } from './modo';
import { ranking } from './rankings';

/** Figures, charts and ranking of a mode. */
export interface Tablero<Cifras> {
  modo: Modo;
  mientras: string;
  siFalla: string;
  series: NombreDeSerie[];
  lugarDelRanking: string;
  pedirCifras: (consulta: string, corte: AbortSignal) => Promise<Cifras>;
  /** Writes the figures, if they came. `nombres` has the names of each chart's points. */
  ponerCifras: (cifras: Cifras | undefined, nombres: Partial<Record<NombreDeSerie, string[]>>) => void;
}

/** Answer, or the reason why none came. */
type Llegada<Dato> = { datos: Dato } | { datos?: undefined; motivo: string };

async function esperar<Dato>(pedido: Promise<Dato>): Promise<Llegada<Dato>> {
  try {
    return { datos: await pedido };
  } catch (error) {
    console.warn('[Tesmor] Estadística sin datos:', error);
    return { motivo: mensajeDe(error, 'No se pudieron cargar los datos.') };
  }
}

/**
 * Asks for everything at once, and draws it when all has come or failed: no two panels tell of different periods. Where
 * something failed its reason stands.
 */
export async function cargarTablero<Cifras>(tablero: Tablero<Cifras>): Promise<void> {
  const { modo, series, lugarDelRanking } = tablero;
  mostrarTablero();
  const [consulta, deQue] = [leerConsulta(), describirConsulta()];
  const todo = await enEspera('tablero', tablero.mientras, (corte) =>
    Promise.all([
      esperar(tablero.pedirCifras(consulta, corte)),
      esperar(pedirRanking(modo, consulta, corte)),
      Promise.all(series.map(async (serie) => ({ serie, llegada: await esperar(pedirSerie(serie, consulta, corte)) }))),
    ]),
  );
  if (!todo) return;

  const [cifras, inasistentes, graficas] = todo;
  const poner = <Dato>(id: string, llegada: Llegada<Dato>, dibujar: (datos: Dato) => unknown) =>
    render(
      'motivo' in llegada ? fallo(llegada.motivo, () => cargarTablero(tablero)) : dibujar(llegada.datos),
      porId(id),
    );
  const nombres: Partial<Record<NombreDeSerie, string[]>> = {};
  for (const { serie, llegada } of graficas) {
    poner(serie, llegada, (puntos) => grafica(graficaDe(serie, puntos)));
    nombres[serie] = llegada.datos?.map(({ nombre }) => nombre);
  }
  poner(lugarDelRanking, inasistentes, (alumnos) => ranking(modo, alumnos));
  tablero.ponerCifras(cifras.datos, nombres);
  escribir(`${modo}-de-que`, deQue);
  const llegadas = [cifras, inasistentes, ...graficas.map(({ llegada }) => llegada)];
  if (llegadas.some((una) => 'motivo' in una)) avisar(tablero.siFalla, 'error');
}
