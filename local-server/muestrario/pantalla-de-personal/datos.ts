export interface Alumno {
  control: string;
  nombre: string;
  correo: string;
  grado: string;
  adeudo: number;
  activo: boolean;
}

const NOMBRES = ['AGUILAR REYES MARÍA JOSÉ', 'BAUTISTA LUNA KEVIN ALEXIS', 'CHÁVEZ DE LA GARZA LEONARDO MAXIMILIANO'];

/** Stands for the server. */
let padron: Alumno[] = Array.from({ length: 12 }, (_, lugar) => ({
  control: String(20230101 + lugar),
  nombre: NOMBRES[lugar % NOMBRES.length] ?? '',
  correo: '',
  grado: String((lugar % 3) + 1),
  adeudo: (lugar % 4) * 620,
  activo: lugar % 5 !== 2,
}));

export const pedirAlumnos = async ({ buscar = '', grado = '' }: Record<string, string>): Promise<Alumno[]> =>
  padron.filter((uno) => uno.nombre.includes(buscar.toUpperCase()) && (!grado || uno.grado === grado));

export async function guardarAlumno(control: string, datos: Partial<Alumno>): Promise<void> {
  if (datos.correo === 'ocupado@ejemplo.com') throw new Error('Otro alumno ya usa este correo.');
  padron = padron.map((uno) => (uno.control === control ? { ...uno, ...datos } : uno));
}
