import { repetirALaVista } from '../a-la-vista';
import { abrirDialogoEnSuTurno } from '../avisos/dialogo';
import { sesionLista } from '../sesion/hidratacion';
import type { Cola } from './cola';

const CADA_MS = 15_000;

type Colas = Pick<Cola<object>, 'enviar' | 'porExplicar'>[];

let explicando = false;

/** Tells authors once why each capture was refused. A dialog that another one has covered comes again. */
async function explicarNegadas(colas: Colas): Promise<void> {
  if (explicando) return;
  explicando = true;
  for (const cola of colas)
    for (const { dialogo, darPorLeida } of cola.porExplicar()) {
      const { desplazado } = await abrirDialogoEnSuTurno(dialogo);
      if (!desplazado) darPorLeida();
    }
  explicando = false;
}

/** Flushes these outboxes from now on: at once, when the network is back, and every few seconds. Every page does so. */
export function vigilarPendientes(colas: Colas): void {
  const enviar = async () => {
    await sesionLista();
    for (const cola of colas) await cola.enviar();
    await explicarNegadas(colas);
  };
  void enviar();
  addEventListener('online', () => void enviar());
  document.addEventListener('tesmor:pendientes-enviados', () => void explicarNegadas(colas));
  // Where the school's network has lost the internet, no event tells that it is back.
  repetirALaVista(CADA_MS, enviar);
}
