import { Workbook } from 'exceljs';
import { type Alumno, nombreDeTutor } from '../../modelo/tipos';
import type { Tienda } from '../../tienda/tienda';
import { nombresDeClase } from '../clase';

const COLUMNAS = [
  { header: 'No. control', width: 16 },
  { header: 'Nombre completo', width: 38 },
  { header: 'CURP', width: 22 },
  { header: 'Grado', width: 12 },
  { header: 'Grupo', width: 10 },
  { header: 'Turno', width: 14 },
  { header: 'Estado', width: 12 },
  { header: 'Tutor', width: 34 },
  { header: 'Teléfono del tutor', width: 20 },
];

const LINEA = { style: 'thin', color: { argb: 'FFE2E8F0' } } as const;

export async function hojaDelPadron(tienda: Tienda, alumnos: Alumno[]): Promise<Buffer> {
  const libro = new Workbook();
  const hoja = libro.addWorksheet('Alumnos', {
    views: [{ state: 'frozen', ySplit: 1 }],
    pageSetup: { orientation: 'landscape', fitToPage: true, fitToHeight: 0, printTitlesRow: '1:1' },
    headerFooter: { oddHeader: `&L${tienda.escuela.fullName}&R&D`, oddFooter: '&CPágina &P de &N' },
  });
  hoja.columns = COLUMNAS;
  for (const uno of alumnos) {
    const [tutor] = tienda.tutoresDe(uno.Id_Alumnado);
    const { NomGrado, Grupo, Turno } = nombresDeClase(tienda, uno);
    hoja.addRow([
      uno.Nro_de_Control,
      uno.Nombre_Completo,
      uno.CURP,
      NomGrado,
      Grupo,
      Turno,
      uno.Estado_Alu,
      tutor && nombreDeTutor(tutor),
      tutor?.Telefono,
    ]);
  }
  hoja.eachRow((fila) => {
    for (let columna = 1; columna <= COLUMNAS.length; columna++)
      fila.getCell(columna).border = { top: LINEA, left: LINEA, bottom: LINEA, right: LINEA };
  });
  hoja.getRow(1).font = { bold: true };
  return Buffer.from(await libro.xlsx.writeBuffer());
}
