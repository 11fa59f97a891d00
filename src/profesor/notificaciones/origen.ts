// Sorts alerts by their sender, for the tag on the card and for the inbox's filter alike.

type Categoria = 'directivo' | 'tutor' | 'alumno' | 'sistema';

/** Rules by sender's role or part of the type. The first that fits counts. */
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
