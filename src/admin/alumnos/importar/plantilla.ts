import type { AlumnoDeLista } from '../../comun/datos/importacion';
import { descargarPlantilla } from '../../comun/plantilla';

/** Headings that the import knows, each with an example. */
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

/** Leaves out what the example has left beside a student who was written over it: an address, CURPs, e-mail and telephone of nobody. */
function sinRestos(alumno: AlumnoDeLista): AlumnoDeLista {
  const { CURP, Domicilio, Tutor_CURP, Tutor_Email, Tutor_Telefono } = EJEMPLO;
  if (alumno.curp !== CURP && alumno.Tutor_CURP !== Tutor_CURP) return alumno;
  const inventados: unknown[] = [CURP, Domicilio, Tutor_CURP, Tutor_Email, Tutor_Telefono];
  const restos = Object.entries(alumno).filter(([, dato]) => inventados.includes(dato));
  return { ...alumno, ...Object.fromEntries(restos.map(([campo]) => [campo, ''])) };
}

/** Leaves out the template's example where somebody has written students below it, or over it. */
export function sinEjemplo(alumnos: AlumnoDeLista[]): AlumnoDeLista[] {
  const { CURP, Nombre_Completo } = EJEMPLO;
  const otros = alumnos.filter((uno) => uno.curp !== CURP || uno.Nombre_Completo !== Nombre_Completo);
  return otros.length ? otros.map(sinRestos) : alumnos;
}

/** Hands over the sheet that staff fill in and import. */
export function entregarPlantilla(): Promise<void> {
  const titulos = Object.keys(EJEMPLO);
  return descargarPlantilla({
    archivo: 'Plantilla_Importar_Alumnos_TESMOR.xlsx',
    nombre: 'Alumnos',
    filas: [titulos, Object.values(EJEMPLO)],
    encabezado: 1,
    anchos: titulos.map(({ length }) => Math.max(15, length + 2)),
  });
}
