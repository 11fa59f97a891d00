import type { Progreso } from './datos/progreso';
import type { Participante } from './datos/sesion';

export const PROGRESO_CARGADO = 'tesmor:curso-progreso-cargado';

/** Announces on a module's page that the server has given the participant's progress. */
export interface ProgresoCargado {
  moduloId: number;
  user?: Participante;
  progreso: Progreso;
  /** The accounts before and after the answer; empty while nobody was known. */
  prevScope: string;
  newScope: string;
  scopeChanged: boolean;
  switchedBetweenAccounts: boolean;
  requiereRerender: boolean;
}

export const alCargarProgreso = (hacer: (detalle: Partial<ProgresoCargado>) => void): void =>
  window.addEventListener(PROGRESO_CARGADO, (evento) => hacer((evento as CustomEvent).detail ?? {}));

const PROGRESO_SIN_CARGAR = 'tesmor:curso-progreso-sin-cargar';

/** Announces that the progress could not be loaded. The page may ask again. */
export const anunciarSinProgreso = (): boolean => window.dispatchEvent(new Event(PROGRESO_SIN_CARGAR));

export const alFaltarProgreso = (hacer: () => void): void => window.addEventListener(PROGRESO_SIN_CARGAR, hacer);

/** Tells whether somebody has become known who was answering already: then the answers are theirs. */
export const seIdentifico = ({ prevScope, newScope, switchedBetweenAccounts }: Partial<ProgresoCargado>): boolean =>
  !switchedBetweenAccounts && !prevScope && Boolean(newScope);
