// Settings of a guardian's push messages: which notices are sent, and when none are.
import { pedir } from '../../../runtime/peticiones/pedir';
import { primero, type Registro, registroDe, siNo, texto } from '../../../runtime/registro';

/** Switches, as they stand for guardians who never chose: they hear of all but classes. */
const INTERRUPTORES = {
  webPushActivo: true,
  notifEntrada: true,
  notifSalida: true,
  notifRetardo: true,
  notifFalta: true,
  notifClases: false,
};

type Interruptores = typeof INTERRUPTORES;

export interface Preferencias extends Interruptores {
  /** Times of day, `22:00`. Missing where the school has none. */
  horaSilencioInicio?: string;
  horaSilencioFin?: string;
}

const DIRECCION = '/api/notifications/preferences';

const leerHora = (crudo: Registro, campo: string) => texto(crudo, campo).slice(0, 5) || undefined;

/** Gives every switch, as `leer` reads it. */
export const conInterruptores = (leer: (campo: string, siFalta: boolean) => boolean) =>
  Object.fromEntries(
    Object.entries(INTERRUPTORES).map(([campo, siFalta]) => [campo, leer(campo, siFalta)]),
  ) as Interruptores;

const leerPreferencias = (crudo: Registro): Preferencias => ({
  ...conInterruptores((campo, siFalta) => (primero(crudo, campo) === undefined ? siFalta : siNo(crudo, campo))),
  horaSilencioInicio: leerHora(crudo, 'horaSilencioInicio'),
  horaSilencioFin: leerHora(crudo, 'horaSilencioFin'),
});

export const pedirPreferencias = (): Promise<Preferencias> =>
  pedir(DIRECCION, { leer: ({ preferences }) => leerPreferencias(registroDe(preferences)) });

export const guardarPreferencias = ({ horaSilencioInicio, horaSilencioFin, ...interruptores }: Preferencias) =>
  pedir(DIRECCION, {
    metodo: 'PUT',
    cuerpo: {
      ...interruptores,
      horaSilencioInicio: horaSilencioInicio || null,
      horaSilencioFin: horaSilencioFin || null,
    },
  });
