import { preguntarYHacer } from '../../runtime/avisos/gestion';
import { escribirHora } from '../../runtime/formato/hora-escolar';
import { borrarClase, type HorarioClase } from '../comun/datos/horarios-clases';
import { llamar } from './lista';

export const eliminar = (clase: HorarioClase, alEliminar: () => unknown) =>
  preguntarYHacer({
    titulo: '¿Eliminar este horario de clase?',
    texto: `${llamar(clase)}, de ${escribirHora(clase.inicio)} a ${escribirHora(clase.fin)}. Las demás clases de la semana se quedan, y también las listas que ya se pasaron.`,
    confirmar: 'Sí, eliminar',
    tono: 'peligro',
    hacer: () => borrarClase(clase.id),
    siFalla: 'Error',
    hecho: 'Horario de clase eliminado correctamente',
    alTerminar: alEliminar,
  });
