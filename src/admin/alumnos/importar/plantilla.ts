import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { descargarHoja } from '../../../runtime/hoja';

/** Its headings are names that the import knows, each with an example. */
const EJEMPLO = {
  Nro_de_Control: '20260001',
  Nombre_Completo: 'HERNÁNDEZ MUÑOZ JOSÉ ÁNGEL',
  CURP: 'HEMA110514HDFRXNA4',
  Sexo: 'H',
  Domicilio: 'AV. JUÁREZ 120, COL. CENTRO',
  Tutor_Nombre: 'ROSA',
  Tutor_ApPaterno: 'MUÑOZ',
  Tutor_ApMaterno: 'DÍAZ',
  Tutor_CURP: 'MUDR850312MDFXZS03',
  Tutor_Email: 'rosa.munoz@ejemplo.com',
  Tutor_Telefono: '5512345678',
};

/** Hands over the sheet that staff fill in and import. */
export async function generateTemplate(): Promise<void> {
  const titulos = Object.keys(EJEMPLO);
  try {
    await descargarHoja({
      archivo: 'Plantilla_Importar_Alumnos_TESMOR.xlsx',
      nombre: 'Alumnos',
      filas: [titulos, Object.values(EJEMPLO)],
      encabezado: 1,
      anchos: titulos.map(({ length }) => Math.max(15, length + 2)),
    });
  } catch (error) {
    console.error('[Alumnos] Plantilla sin descargar:', error);
    mostrarNotificacion('No se pudo descargar la plantilla', 'error', { texto: 'Revisa tu conexión y reintenta.' });
  }
}
