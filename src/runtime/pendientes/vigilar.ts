import { repetirALaVista } from '../a-la-vista';
import { abrirDialogoEnSuTurno } from '../avisos/dialogo';
import { sesionLista } from '../sesion/hidratacion';
import type { Cola } from './cola';

const CADA_MS = 15_000;

type Colas = Pick<Cola<object>, 'enviar' | 'porExplicar'>[];

let explicando = false;

/** Authors read each reason once. One that another dialog has covered comes again. */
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

/** Sends what somebody did without a network, from whichever page they open next. */
export function vigilarPendientes(colas: Colas): void {
  const enviar = async () => {
    await sesionLista();
    for (const cola of colas) await cola.enviar();
    await explicarNegadas(colas);
  };
  void enviar();
  addEventListener('online', () => void enviar());
  document.addEventListener('tesmor:pendientes-enviados', () => void explicarNegadas(colas));
  // A network without internet, as schools have them, comes back without a word.
  repetirALaVista(CADA_MS, enviar);
}
