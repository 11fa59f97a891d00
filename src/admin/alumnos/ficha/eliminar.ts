import { preguntarYHacer } from '../../../runtime/avisos/gestion';
import { type Expediente, eliminarAlumno } from '../../comun/datos/alumnos';

export const eliminar = (alumno: Expediente, alEliminar: () => unknown) =>
  preguntarYHacer({
    titulo: '¿Estás seguro?',
    texto: `Eliminar a ${alumno.nombre || 'este alumno'}, con No. de Control ${alumno.control}, cambiará su estado a "Eliminado".`,
    confirmar: 'Sí, eliminar',
    tono: 'peligro',
    hacer: () => eliminarAlumno(alumno),
    hecho: { mensaje: 'Eliminado', texto: 'Alumno eliminado correctamente.' },
    alTerminar: alEliminar,
  });
