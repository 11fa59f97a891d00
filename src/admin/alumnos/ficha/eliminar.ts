import { preguntarYHacer } from '../../../runtime/avisos/gestion';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { type Expediente, eliminarAlumno } from '../../comun/datos/alumnos';

/** Says what a deleted student goes on owing. Who was entered twice may have been charged twice. */
const loQueDebe = ({ debe }: Expediente): string =>
  Number(debe) > 0
    ? ` Debe ${formatearMoneda(debe)}, y su familia lo seguirá viendo en su estado de cuenta. Si está registrado dos veces, elimina antes ese cargo en Cobranza.`
    : '';

export const eliminar = (alumno: Expediente, alEliminar: () => unknown) =>
  preguntarYHacer({
    titulo: '¿Estás seguro?',
    texto: `Eliminar a ${alumno.nombre || 'este alumno'}, con No. de Control ${alumno.control}, cambiará su estado a "Eliminado".${loQueDebe(alumno)}`,
    confirmar: 'Sí, eliminar',
    tono: 'peligro',
    hacer: () => eliminarAlumno(alumno),
    hecho: { mensaje: 'Eliminado', texto: 'Alumno eliminado correctamente.' },
    alTerminar: alEliminar,
  });
