import { abrirDialogo, abrirDialogoEnSuTurno, type OpcionesDialogo } from '../../runtime/avisos/dialogo';
import { minutosDelDia } from '../../runtime/formato/hora';
import { PeticionRechazada } from '../../runtime/peticiones/contestacion';
import { quedaSinNoticia } from '../../runtime/una-vez/noticia';
import { unaVez } from '../../runtime/una-vez/una-vez';
import { type ClaseSemanal, pedirHorario } from '../comun/datos/horario';
import { cargarHorarioNuevo } from './horario';

const confirmar = 'Entendido';

export const advertir = (titulo: string, texto: string) => abrirDialogo({ icono: 'warning', titulo, texto, confirmar });

/** Tells whether a class ends after it begins; if not, a dialog says so. */
export function sonHorasValidas(inicio?: string, fin?: string): boolean {
  if (minutosDelDia(inicio) < minutosDelDia(fin)) return true;
  void advertir('Rango horario inválido', 'La hora de fin debe ser posterior a la hora de inicio.');
  return false;
}

const SIN_RESPUESTA = { titulo: 'Error de comunicación', texto: 'Ocurrió un error al contactar al servidor.' };

interface Fallo extends Pick<OpcionesDialogo, 'icono' | 'confirmar'> {
  /** Title over the server's reason. */
  titulo: string;
  /** Title and text for when the server did not answer. */
  siCalla?: typeof SIN_RESPUESTA;
}

export function avisarFallo(error: unknown, { siCalla = SIN_RESPUESTA, titulo, icono = 'error', confirmar }: Fallo) {
  console.warn(`[Horario] ${titulo}:`, error);
  void abrirDialogo(
    error instanceof PeticionRechazada
      ? { icono, titulo, texto: error.message, confirmar }
      : { icono: 'error', ...siCalla, confirmar },
  );
}

/** Loads the changed week, then says that the change was made: meanwhile the teacher may be at the next one. */
export async function avisarCambio(titulo: string, texto: string): Promise<void> {
  await cargarHorarioNuevo();
  await abrirDialogoEnSuTurno({ icono: 'success', titulo, texto });
}

interface Cambio {
  pedir: () => Promise<unknown>;
  /** Finds the class as the change leaves it: so a change is known to be made whose answer got lost. */
  quedaria: (clase: ClaseSemanal) => boolean;
  /** Title of the server's refusal. */
  conflicto: string;
  /** Closes the form, which stays open until the change is made. */
  cerrar: () => void;
  hecho: string;
  texto: string;
}

/** Makes a change in the week, tells the teacher how that went, and gives whether it was made. */
export async function cambiar({ pedir, quedaria, conflicto, cerrar, hecho, texto }: Cambio): Promise<boolean> {
  try {
    await unaVez(pedir(), async () => (await pedirHorario()).find(quedaria));
  } catch (error) {
    avisarFallo(error, { titulo: conflicto, confirmar });
    // Without an answer the change may have been made: the loaded week shows it.
    if (quedaSinNoticia(error)) void cargarHorarioNuevo();
    return false;
  }
  cerrar();
  void avisarCambio(hecho, texto);
  return true;
}
