// Opens the drawer when somebody wants it, or by itself beside the page, as it was on the page before or for students
// at risk. Nobody is interrupted by that.
import { MANOS_Y_RATON, nadieEmpieza } from '../../runtime/quien-trabaja';
import { avisarEnBotones } from '../comun/botones';
import { abrir, listo } from './cajon';
import { aconsejar, recordarAbierto } from './charla';
import { decirAlertas } from './decir-alertas';
import { recordar } from './memoria';

export { abrir };

export async function reabrir(): Promise<void> {
  const pagina = recordar()?.pagina; // opening it writes this one
  await abrir({ porSiSolo: true });
  aconsejar(pagina);
}

/**
 * Tells of students at risk. The page makes room for the drawer, and the menu folds: who has begun to work, or is about
 * to press something, finds it on the next page, where the room is there from the start.
 */
export async function mostrarAlertas(nadieEmpezaba: boolean): Promise<void> {
  const enCalma = (await nadieEmpieza(listo(), MANOS_Y_RATON)) && nadieEmpezaba;
  if (window.TesmorChatAssistant?.isOpen()) decirAlertas();
  else if (enCalma) await abrir({ porSiSolo: true });
  else {
    recordarAbierto(true);
    avisarEnBotones(true);
  }
}
