import type { TemplateResult } from 'lit-html';
import { dosLineas } from '../../runtime/dos-lineas';
import { nombrarGrupo } from '../../runtime/formato/grado';
import { escribirHora } from '../../runtime/formato/hora-escolar';
import type { HorarioClase } from '../comun/datos/horarios-clases';
import { estadoDe } from '../comun/horarios/detalle';

/** Gives all that is known of a class, label by label. */
export const datosDe = (clase: HorarioClase): (readonly [nombre: string, contenido: string | TemplateResult])[] => {
  const { materia, clave, profesor, idAsignacion, turno, dia, inicio, fin, aula, id } = clase;
  return [
    [
      'Asignatura académica',
      dosLineas(materia || 'Sin asignatura', clave ? `Clave SEP: ${clave}` : 'Sin clave registrada'),
    ],
    [
      'Docente titular',
      dosLineas(
        profesor || 'Docente no asignado',
        idAsignacion ? `ID Asignación: ${idAsignacion}` : 'Sin asignación vinculada',
      ),
    ],
    [
      'Grupo y turno',
      dosLineas(nombrarGrupo(clase) || 'Sin grupo', turno ? `Turno: ${turno}` : 'Turno no especificado'),
    ],
    ['Día lectivo', dia || '--'],
    ['Horario oficial', `${escribirHora(inicio)} a ${escribirHora(fin)}`],
    ['Aula / espacio', aula || 'Sin aula'],
    ['Estado del horario', estadoDe(clase, 'Horario regular activo')],
    ['ID de registro', id || '--'],
  ];
};
