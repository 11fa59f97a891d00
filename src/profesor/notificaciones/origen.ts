// Who an alert comes from. The tag on its card and the inbox's filter go by the same rule.

type Categoria = 'directivo' | 'tutor' | 'alumno' | 'sistema';

/** The first that fits, by whom it names as its sender or by a part of its type. */
const ORIGENES: [rol: string, tipo: RegExp, categoria: Categoria][] = [
  ['DIRECTIVO', /DIRECT|ADMIN/, 'directivo'],
  ['TUTOR', /TUTOR/, 'tutor'],
  ['ALUMNO', /ALUMNO/, 'alumno'],
];

export const origenDe = (rol: string, tipo: string): Categoria =>
  ORIGENES.find(([suRol, patron]) => suRol === rol || patron.test(tipo))?.[2] ?? 'sistema';

export const ETIQUETAS: Record<Categoria, string> = {
  directivo: 'Dirección',
  tutor: 'Tutor',
  alumno: 'Alumno',
  sistema: 'Sistema',
};
