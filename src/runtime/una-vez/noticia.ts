// Tells whether something may have been done although no answer came. `una-vez` and `crear` then look; `enviar` asks.
import { PeticionRechazada, SinRespuesta } from '../peticiones/contestacion';

/** Tells whether the server said no: then it was not done. One that breaks down may have done it before. */
export const fueRechazado = (error: unknown): error is PeticionRechazada =>
  error instanceof PeticionRechazada && error.estado < 500;

/** Tells whether nobody knows if it was done: no answer came, or the server broke down. */
export const quedaSinNoticia = (error: unknown): error is PeticionRechazada | SinRespuesta =>
  error instanceof SinRespuesta || (error instanceof PeticionRechazada && !fueRechazado(error));
