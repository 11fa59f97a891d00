import { ofrecerCatalogos } from '../../../src/admin/comun/catalogos';
import { comoDataUrl } from '../../../src/runtime/archivos';
import { prepararFicha } from '../../../src/runtime/dialogos/ficha';
import { campoPorId } from '../../../src/runtime/elementos';
import { leerCurp } from '../../../src/runtime/formato/curp';
import { leerTelefono } from '../../../src/runtime/formato/telefono';
import { leerAlEscribir } from '../../../src/runtime/formulario/leer-al-escribir';
import { aligerar } from '../../../src/runtime/foto';
import { type Alumno, guardarAlumno, pedirAlumnos } from './datos';

export function prepararFichaDeAlumno(alGuardar: () => unknown) {
  leerAlEscribir(campoPorId('ficha-curp'), leerCurp);
  leerAlEscribir(campoPorId('ficha-telefono'), leerTelefono);
  return prepararFicha<Alumno>('ficha', {
    titulo: (alumno) => (alumno ? 'Editar alumno' : 'Agregar alumno'),
    alAbrir(alumno) {
      campoPorId('ficha-control').readOnly = alumno !== undefined;
      void ofrecerCatalogos();
    },
    releer: async ({ control }) => (await pedirAlumnos({ buscar: control })).find((uno) => uno.control === control),
    guardar: async (datos, alumno, { acta }) =>
      guardarAlumno(datos, acta && (await comoDataUrl(await aligerar(acta))), alumno),
    alGuardar,
  });
}
