import type { Justificacion } from '../modelo/seguimiento';
import { sumarDias } from '../reloj';
import { accesoPasado } from '../tienda/asistencia/pasado-simulado';
import type { Tienda } from '../tienda/tienda';

const DIAS = 20;

const ESCRITOS = [
  ['Médica', 'Consulta en la clínica del seguro social; presenta receta con reposo de un día.'],
  ['Familiar', 'Acompañó a su abuela al hospital.'],
  ['Deportiva', 'Compitió con la selección estatal de atletismo.'],
  ['Otra', 'Trámite de su credencial de elector.'],
] as const;

/** A note of one page, so that there is something to open. */
const RECETA = {
  nombre: 'receta.pdf',
  tipo: 'application/pdf',
  contenido: Buffer.from(`%PDF-1.4
1 0 obj<</Type/Catalog/Pages 2 0 R>>endobj
2 0 obj<</Type/Pages/Kids[3 0 R]/Count 1>>endobj
3 0 obj<</Type/Page/Parent 2 0 R/MediaBox[0 0 420 300]/Contents 4 0 R/Resources<</Font<</F 5 0 R>>>>>>endobj
4 0 obj<</Length 56>>stream
BT /F 18 Tf 40 240 Td (Receta: reposo por un dia.) Tj ET
endstream endobj
5 0 obj<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>endobj
trailer<</Root 1 0 R>>
`),
};

/** Explains some absences of the last weeks: those that the past has as justified were approved. */
export function sembrarJustificaciones(tienda: Tienda, cuantas = 14) {
  const [{ Nombre_Completo: quien } = { Nombre_Completo: '' }] = tienda.usuarios.values();
  const sembradas: Justificacion[] = [];
  for (const alumno of tienda.alumnos.values())
    for (let antes = 1; antes <= DIAS && sembradas.length < cuantas; antes++) {
      const fecha = sumarDias(tienda.diaDeSiembra, -antes);
      const estado = accesoPasado(tienda, alumno, fecha)?.Edo_de_asistencia;
      if (estado !== 'FALTA' && estado !== 'JUSTIFICADO') continue;
      const lugar = sembradas.length;
      const [Tipo, Motivo] = ESCRITOS[lugar % ESCRITOS.length] ?? ESCRITOS[0];
      const Estado = estado === 'JUSTIFICADO' ? 'Aprobada' : lugar % 3 ? 'Pendiente' : 'Rechazada';
      const momento = `${fecha}T18:${10 + (lugar % 50)}:00`;
      const motivo = Estado === 'Rechazada' ? 'El documento no tiene la fecha de la inasistencia.' : '';
      sembradas.push({
        Id_Justificacion: tienda.nuevoId(),
        Id_Alumnado: alumno.Id_Alumnado,
        Fecha_Inicio: fecha,
        Fecha_Fin: fecha,
        Tipo,
        Motivo,
        comprobante: Tipo === 'Médica' ? RECETA : null,
        Estado,
        Fecha_Registro: momento,
        Usuario_Registro: alumno.Nombre_Completo,
        esDelAlumno: true,
        dictamen: Estado === 'Pendiente' ? null : { quien, momento, motivo },
      });
      break;
    }
  sembradas.sort((una, otra) => otra.Fecha_Registro.localeCompare(una.Fecha_Registro));
  tienda.justificaciones.push(...sembradas);
}
