import type { Cabeceras } from '../../../runtime/peticiones/cabeceras';
import { pedir } from '../../../runtime/peticiones/pedir';
import { esRegistro, listaDe, type Registro, texto } from '../../../runtime/registro';

/** A student of the school's register. */
export interface Alumno {
  id: string;
  control: string;
  nombre: string;
}

function leerAlumno(crudo: Registro): Alumno {
  const id = texto(crudo, 'Id_Alumnado', 'id_alumnado', 'Nro_de_Control', 'nro_control');
  if (!id) throw new Error('Expediente del alumno no encontrado en el servidor');
  const porPartes = ['ApPat', 'ApMat', 'Nombre'].map((parte) => texto(crudo, parte));
  return {
    id,
    control: texto(crudo, 'Nro_de_Control', 'nro_control', 'Id_Alumnado', 'id_alumnado'),
    nombre:
      texto(crudo, 'Nombre_Completo', 'nombre_completo') || porPartes.filter(Boolean).join(' ') || 'Alumno sin nombre',
  };
}

/** The student with this internal id or control number. */
export const pedirAlumno = (clave: string, cabeceras?: Cabeceras) =>
  pedir(`/api/alumnos/${encodeURIComponent(clave)}`, {
    cabeceras,
    leer: (respuesta) => leerAlumno(esRegistro(respuesta.data) ? respuesta.data : respuesta),
  });

/** Students whose name or control number holds this text. */
export const buscarAlumnos = (termino: string) =>
  pedir('/api/alumnos/buscar', { filtros: { termino }, leer: ({ data }) => listaDe(data, leerAlumno) });

const SUGERENCIAS = '8';

/** The first students of the register whose name, control number or CURP holds this text. */
export const buscarEnElPadron = (busqueda: string) =>
  pedir('/api/alumnos', {
    filtros: { busqueda, limite: SUGERENCIAS },
    leer: ({ data }) => listaDe(data, leerAlumno),
  });
