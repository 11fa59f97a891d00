// Was it done? A request whose answer gets lost leaves that open. This is the one rule for it; grep `una-vez` for its users.
import { PeticionRechazada, SinRespuesta } from '../peticiones/contestacion';

/** Tells whether the server said no: then it was not done. One that breaks down may have done it before. */
export const fueRechazado = (error: unknown): error is PeticionRechazada =>
  error instanceof PeticionRechazada && error.estado < 500;

/** Tells whether nobody knows if it was done: no answer came, or the server broke down. */
export const quedaSinNoticia = (error: unknown): error is PeticionRechazada | SinRespuesta =>
  error instanceof SinRespuesta || (error instanceof PeticionRechazada && !fueRechazado(error));
