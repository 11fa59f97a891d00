import { preguntarQuienEs } from '../../../runtime/datos/usuario';

let desvio = 0;

/** Asks the server for the time: phones' clocks are set by hand, and some run an hour ahead. Without an answer the phone is right. */
export async function ponerEnHora(): Promise<void> {
  const respuesta = await preguntarQuienEs('profesor');
  const suya = Date.parse(respuesta?.headers.get('Date') ?? '');
  if (suya) desvio = suya - Date.now();
}

export const horaDeLaEscuela = (): Date => new Date(Date.now() + desvio);
