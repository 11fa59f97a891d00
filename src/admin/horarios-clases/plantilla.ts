import { descargarPlantilla } from '../comun/plantilla';

/** Subjects of the example, with their teachers. */
const DOCENTES = {
  Matemáticas: 'Laura',
  Tutoría: 'Laura',
  Orientación: 'Laura',
  Física: 'Ernesto',
  Química: 'Patricia',
  Biología: 'Raúl',
  Inglés: 'Mónica',
  Historia: 'Javier',
  Artes: 'Sofía',
};

type Materia = keyof typeof DOCENTES;

const en = (materia: Materia, aula: string) => `${materia}\nProf. ${DOCENTES[materia]}\n${aula}`;

const matematicas = en('Matemáticas', 'Aula 1');
const fisica = en('Física', 'Lab 1');
const quimica = en('Química', 'Lab 2');
const biologia = en('Biología', 'Lab 3');
const ingles = en('Inglés', 'Aula 2');
const historia = en('Historia', 'Aula 3');

const SEMANA = [
  ['Hora / Módulo', 'Lunes', 'Martes', 'Miércoles', 'Jueves', 'Viernes'],
  ['07:00 - 07:50', matematicas, fisica, matematicas, quimica, historia],
  ['07:50 - 08:40', matematicas, fisica, ingles, quimica, en('Tutoría', 'Aula 1')],
  ['08:40 - 09:30', biologia, quimica, ingles, matematicas, historia],
  ['09:30 - 10:00', 'RECESO', 'RECESO', 'RECESO', 'RECESO', 'RECESO'],
  ['10:00 - 10:50', historia, ingles, biologia, fisica, matematicas],
  ['10:50 - 11:40', en('Orientación', 'Aula 1'), ingles, biologia, fisica, en('Artes', 'Aula 5')],
];

/** Hands over a group's week, to be filled in and handed back. */
export const descargarSemana = () =>
  descargarPlantilla({
    archivo: 'Plantilla_Horarios_Clases_TESMOR.xlsx',
    nombre: 'HorarioSemanal',
    filas: SEMANA,
    encabezado: 1,
    anchos: [18, 26, 26, 26, 26, 26],
  });
