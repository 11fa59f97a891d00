import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { PeticionRechazada } from '../../runtime/peticiones/contestacion';
import { minutosDelDia } from '../comun/horas';
import { cargarHorarioNuevo } from './horario';

export const advertir = (titulo: string, texto: string) =>
  abrirDialogo({ icono: 'warning', titulo, texto, confirmar: 'Entendido' });

/** Tells whether a class can last from one hour to the other, and the teacher where it can't. */
export function sonHorasValidas(inicio: string, fin: string): boolean {
  if (minutosDelDia(inicio) < minutosDelDia(fin)) return true;
  void advertir('Rango horario inválido', 'La hora de fin debe ser posterior a la hora de inicio.');
  return false;
}

/** Says why a change was not made. Without an answer it may have been: then the week shows it. */
export function avisarFallo(error: unknown, titulo: string): void {
  console.warn('[Horario] Cambio sin hacer:', error);
  const rechazada = error instanceof PeticionRechazada;
  if (!rechazada) void cargarHorarioNuevo();
  void abrirDialogo({
    icono: 'error',
    titulo: rechazada ? titulo : 'Error de comunicación',
    texto: rechazada ? error.message : 'Ocurrió un error al contactar al servidor.',
    confirmar: 'Entendido',
  });
}

/** Shows the week with the change in it, then says that it was made. */
export async function avisarCambio(titulo: string, texto: string): Promise<void> {
  await cargarHorarioNuevo();
  await abrirDialogo({ icono: 'success', titulo, texto });
}
