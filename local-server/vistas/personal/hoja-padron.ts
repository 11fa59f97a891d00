import { escribirHoja } from '../../../src/runtime/hoja-escrita';
import { type Alumno, nombreDeTutor } from '../../modelo/tipos';
import type { Tienda } from '../../tienda/tienda';
import { nombresDeClase } from '../clase';

const COLUMNAS = [
  'No. control',
  'Nombre completo',
  'CURP',
  'Grado',
  'Grupo',
  'Turno',
  'Estado',
  'Tutor',
  'Teléfono del tutor',
];

export async function hojaDelPadron(tienda: Tienda, alumnos: Alumno[]): Promise<Buffer> {
  const filas = alumnos.map((uno) => {
    const [tutor] = tienda.tutoresDe(uno.Id_Alumnado);
    const { NomGrado, Grupo, Turno } = nombresDeClase(tienda, uno);
    return [
      uno.Nro_de_Control,
      uno.Nombre_Completo,
      uno.CURP,
      NomGrado,
      Grupo,
      Turno,
      uno.Estado_Alu,
      tutor && nombreDeTutor(tutor),
      tutor?.Telefono,
    ];
  });
  const hoja = { nombre: 'Alumnos', filas: [COLUMNAS, ...filas], encabezado: 1, anchos: COLUMNAS.map(() => 8) };
  return Buffer.from(await escribirHoja(hoja));
}
