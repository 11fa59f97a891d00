/** State that the scripts of one page share: each of them carries its own copy of these modules. */
interface SesionCompartida {
  /** Settles when the browser holds what the phone remembers of the session. */
  hidratada?: Promise<unknown>;
  /** Settles when nothing of a closed session is being removed any more. */
  purga?: Promise<unknown>;
  /** The renewal on its way; every refused request waits for the same one. */
  renovacion?: Promise<string | false>;
  ultimaRenovacion?: { token: string; terminada: number };
  /** Settles when the page knows the school's hour, or as much of it as there is to know. */
  enHora?: () => Promise<unknown>;
  /** Marks that were sent and have no answer yet, by the moment at which they went. */
  marcasEnCamino?: Record<string, Record<string, unknown>>;
  /** The person is leaving: nothing of the session may be written any more. */
  saliendo: boolean;
}

declare global {
  interface Window {
    _tesmorSesion?: SesionCompartida;
  }
}

export function sesionCompartida(): SesionCompartida {
  window._tesmorSesion ??= { saliendo: false };
  return window._tesmorSesion;
}
