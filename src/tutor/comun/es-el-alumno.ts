import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { seLlamanIgual } from '../../runtime/formato/pueden-ser-uno';
import type { HijoPorActivar } from './datos/primer-acceso';

/**
 * Asks whoever opens a family's account in the child's own name, as students do who have chosen the wrong sign-in, and leads
 * them to theirs. A father may have the same name.
 */
export async function esElAlumno({ nombre, tutor }: HijoPorActivar, escrito: string): Promise<boolean> {
  const esElDe = (otro: string) => otro !== '' && seLlamanIgual({ nombre: otro }, { nombre: escrito });
  if (!esElDe(nombre) || esElDe(tutor.nombre)) return false;
  const { confirmado } = await abrirDialogo({
    icono: 'question',
    titulo: '¿Eres el alumno?',
    texto: `Escribiste el nombre de ${nombre}, y esta cuenta es para su madre, padre o tutor.`,
    confirmar: 'Soy el alumno',
    cancelar: 'Soy su madre, padre o tutor',
    fijo: true,
  });
  if (confirmado) location.href = '/alumnos/login.html';
  return confirmado;
}
