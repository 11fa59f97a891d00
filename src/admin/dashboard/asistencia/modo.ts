import { escribir, porId } from '../../../runtime/elementos';
import { redibujar } from '../../../runtime/listas/cargar-en';
import { escucharSegmentos } from '../../../runtime/segmentos';
import type { Modo } from '../../comun/datos/estadisticas';

/** The charts that show attendance at the gate or in class: where they stand, what chooses, what ends their sentence. */
const GRAFICAS = {
  tendencia: { lugar: 'tendencia', botones: 'modo-tendencia', leyenda: 'tendenciaModeLabel' },
  grupos: { lugar: 'gruposChartContainer', botones: 'modo-grupos', leyenda: 'gruposModeLabel' },
};

type Grafica = keyof typeof GRAFICAS;

const modos: Record<Grafica, Modo> = { tendencia: 'plantel', grupos: 'plantel' };

export const modoDe = (grafica: Grafica): Modo => modos[grafica];

/** What somebody chooses outlasts every refresh. */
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
