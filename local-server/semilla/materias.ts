/** Eight subjects for each grade that has classes; the first is the one of the account `docente`. */
export const MATERIAS: Record<string, string[]> = {
  '1': [
    'Pensamiento matemático I',
    'Lengua y comunicación I',
    'Inglés I',
    'La materia y sus interacciones',
    'Ciencias sociales I',
    'Cultura digital I',
    'Humanidades I',
    'Educación física I',
  ],
  '3': [
    'Matemáticas III',
    'Lengua y comunicación III',
    'Inglés III',
    'Ecosistemas',
    'Historia de México I',
    'Taller de ciencias',
    'Formación para el trabajo I',
    'Orientación educativa III',
  ],
  '5': [
    'Cálculo diferencial',
    'Literatura',
    'Inglés V',
    'Física II',
    'Temas de filosofía',
    'Probabilidad y estadística',
    'Formación para el trabajo III',
    'Orientación vocacional',
  ],
};

export const GRADOS = ['Primer', 'Segundo', 'Tercer', 'Cuarto', 'Quinto', 'Sexto'].map((orden) => `${orden} Semestre`);
