import { escribir, porId } from '../../../runtime/elementos';
import { redibujar } from '../../../runtime/listas/cargar-en';
import { escucharSegmentos } from '../../../runtime/segmentos';
import type { Modo } from '../../comun/datos/estadisticas';

interface Grafica {
  /** Where it stands. */
  lugar: string;
  /** The two buttons that choose. */
  botones: string;
  /** Ends the sentence that says what is shown. */
  leyenda: string;
}

/** A chart shows attendance at the gate or in class. Gives what reads the choice, which outlasts every refresh. */
export function elegirModo({ lugar, botones, leyenda }: Grafica): () => Modo {
  let modo: Modo = 'plantel';
  escucharSegmentos(botones, (elegido) => {
    modo = elegido === 'clases' ? 'clases' : 'plantel';
    escribir(leyenda, modo);
    redibujar(porId(lugar));
  });
  return () => modo;
}
