import { escribir, porId } from '../../../runtime/elementos';
import { redibujar } from '../../../runtime/listas/cargar-en';
import { escucharSegmentos } from '../../../runtime/segmentos';
import type { Modo } from '../../comun/datos/estadisticas';

/**
 * Charts of attendance at the gate or in class: their place, the buttons that choose, the word that ends their caption.
 */
const GRAFICAS = {
  tendencia: { lugar: 'tendencia', botones: 'modo-tendencia', leyenda: 'tendenciaModeLabel' },
  grupos: { lugar: 'gruposChartContainer', botones: 'modo-grupos', leyenda: 'gruposModeLabel' },
};

type Grafica = keyof typeof GRAFICAS;

const modos: Record<Grafica, Modo> = { tendencia: 'plantel', grupos: 'plantel' };

export const modoDe = (grafica: Grafica): Modo => modos[grafica];

/** Lets people choose for each chart. The choice outlasts every refresh. */
export function prepararModos(): void {
  for (const grafica of Object.keys(GRAFICAS) as Grafica[]) {
    const { lugar, botones, leyenda } = GRAFICAS[grafica];
    escucharSegmentos(botones, (elegido) => {
      modos[grafica] = elegido === 'clases' ? 'clases' : 'plantel';
      escribir(leyenda, modos[grafica]);
      redibujar(porId(lugar));
    });
  }
}
