// Opens the drawer when somebody wants it, or by itself beside the page, as it was on the page before or for students
// at risk. Nobody is interrupted by that.
import { nadieEmpieza } from '../../runtime/quien-trabaja';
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

/** Tells of students at risk. Whoever has begun to work finds it on the next page, which has room for the drawer. */
export async function mostrarAlertas(): Promise<void> {
  const enCalma = await nadieEmpieza(listo());
  if (window.TesmorChatAssistant?.isOpen()) decirAlertas();
  else if (enCalma) await abrir({ porSiSolo: true });
  else {
    recordarAbierto(true);
    avisarEnBotones(true);
  }
}
