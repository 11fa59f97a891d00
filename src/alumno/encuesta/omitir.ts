import { confirmar } from '../../runtime/avisos/confirmacion';

/** Lets the student leave the survey for later. The answers wait on the device. */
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
