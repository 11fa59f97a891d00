import { porId } from '../../../runtime/elementos';
import { type Opcion, ofrecer } from '../../../runtime/formulario/opciones';
import { recargar } from '../../../runtime/listas/cargar-en';
import { pedirTiposDeEntrada, pedirTurnosDeEntrada } from '../../comun/datos/accesos-en-vivo';
import { cargarCifras } from './cifras';
import { prepararEntradas } from './entradas';
import { cargarTendencia, cargarTipos } from './graficas';

async function ofrecerEn(id: string, opciones: Promise<Opcion[]>): Promise<void> {
  try {
    ofrecer(porId(id, HTMLSelectElement), await opciones);
  } catch (error) {
    console.warn(`[Notificaciones] #${id} sin opciones:`, error);
  }
}

/** Gives what fills a place, and later reloads it: its content stays until the newer answer comes. */
function ponerAlDia(id: string, cargar: () => Promise<void>): () => Promise<void> {
  let cargado = false;
  return () => {
    if (cargado) return recargar(porId(id));
    cargado = true;
    return cargar();
  };
}

/** Prepares the gate's tab. `seVe` tells whether it is open: what nobody sees is not drawn. */
export function prepararAccesos(seVe: () => boolean) {
  const entradas = prepararEntradas(seVe);
  const cifras = ponerAlDia('cifras-accesos', cargarCifras);
  const tipos = ponerAlDia('tipos-accesos', cargarTipos);
  const tendencia = ponerAlDia('tendencia-accesos', cargarTendencia);
  void ofrecerEn('turno-accesos', pedirTurnosDeEntrada());
  void ofrecerEn('tipo-accesos', pedirTiposDeEntrada());
  return {
    recargar: () => Promise.all([cifras(), entradas.cargar(), tipos(), tendencia()]),

    /** Follows the gate, and gives whether anything happened there. */
    async seguir(): Promise<boolean> {
      const hayNuevas = await entradas.seguir();
      if (hayNuevas && seVe()) {
        void cifras();
        void tipos();
      }
      return hayNuevas;
    },
  };
}
