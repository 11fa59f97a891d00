import { confirmar } from '../../runtime/avisos/confirmacion';

/** The survey never holds anybody up: what was answered waits on the device. */
export async function preguntarSiOmite(): Promise<void> {
  const seVa = await confirmar({
    icono: 'question',
    titulo: '¿Responder después?',
    texto: 'Puedes completar tu encuesta vocacional en cualquier momento desde el menú lateral.',
    confirmar: 'Ir a mi Portal',
    cancelar: 'Continuar respondiendo',
  });
  if (seVa) location.href = '/alumnos/dashboard.html';
}
