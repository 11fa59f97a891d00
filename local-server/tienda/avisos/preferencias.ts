import type { Cuenta, Hora } from '../../modelo/tipos';
import { reglaDe, type TipoDeAviso } from '../../modelo/tipos-de-aviso';
import { hora } from '../../reloj';
import { registrosDeTema } from '../temas';
import type { Tienda } from '../tienda';

/** A guardian's choice of the notices that are pushed to the devices, and when. The inbox gets all of them. */
export interface Preferencias {
  webPushActivo: boolean;
  notifEntrada: boolean;
  notifSalida: boolean;
  notifRetardo: boolean;
  notifFalta: boolean;
  notifClases: boolean;
  horaSilencioInicio: Hora | null;
  horaSilencioFin: Hora | null;
}

const DE_ENTRADA: Preferencias = {
  webPushActivo: true,
  notifEntrada: true,
  notifSalida: true,
  notifRetardo: true,
  notifFalta: true,
  notifClases: false,
  horaSilencioInicio: null,
  horaSilencioFin: null,
};

/** Those that people have saved, by account. */
const guardadas = registrosDeTema('preferencias', () => new Map<string, Preferencias>());

export const preferenciasDe = (tienda: Tienda, { id }: Cuenta): Preferencias => guardadas(tienda).get(id) ?? DE_ENTRADA;

export const guardarPreferencias = (tienda: Tienda, { id }: Cuenta, preferencias: Preferencias) =>
  guardadas(tienda).set(id, preferencias);

/** Tells whether it is quiet time. Nights begin on one day and end on the next. */
function esSilencio(ahora: Hora, { horaSilencioInicio: inicio, horaSilencioFin: fin }: Preferencias): boolean {
  if (!inicio || !fin) return false;
  return inicio <= fin ? inicio <= ahora && ahora < fin : inicio <= ahora || ahora < fin;
}

/** Tells whether this person wants to be told of it at this moment. */
export function quiereMensaje(tienda: Tienda, cuenta: Cuenta, tipo: TipoDeAviso): boolean {
  const suyas = preferenciasDe(tienda, cuenta);
  const { interruptor } = reglaDe(tipo);
  const loPidio = suyas.webPushActivo && (!interruptor || suyas[interruptor]);
  return loPidio && !esSilencio(hora(tienda.reloj.ahora()), suyas);
}
