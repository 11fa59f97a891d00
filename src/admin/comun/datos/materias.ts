import type { Datos } from '../../../runtime/formulario/campos';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, type Registro, registroDe, texto } from '../../../runtime/registro';
import { crearUnaVez } from '../../../runtime/una-vez/crear';
import { tieneLoEscrito } from '../../../runtime/una-vez/lo-escrito';
import { alCargar } from './leer';

const RAIZ = '/api/materias';

const leerMateria = (crudo: Registro) => ({
  id: idDe(crudo.Id_Materia),
  nombre: texto(crudo, 'Nombre_Materia', 'Nombre'),
  clave: texto(crudo, 'Clave_Materia'),
  idGrado: idDe(crudo.Id_Grado),
  descripcion: texto(crudo, 'Descripcion'),
});

/** A subject of the curriculum. What the server leaves out is empty. */
export type Materia = ReturnType<typeof leerMateria>;

export const pedirMaterias = () => alCargar(pedir(RAIZ, { leer: ({ data }) => listaDe(data, leerMateria) }));

export const pedirMateriasDelHorario = () =>
  pedir('/api/horarios-clases/materias', { leer: ({ data }) => listaDe(data, leerMateria) });

const registrar = (datos: Datos): Promise<string> =>
  pedir(RAIZ, {
    cuerpo: {
      Nombre_Materia: datos.nombre,
      Clave_Materia: datos.clave,
      Id_Grado: datos.idGrado,
      Descripcion: datos.descripcion || null,
    },
    leer: ({ data, id }) => idDe(registroDe(data).Id_Materia ?? id),
    siSeNiega: 'No se pudo crear la materia',
  });

/** Adds a subject, and gives its id. */
export const registrarMateria = (datos: Datos): Promise<string> =>
  crearUnaVez({
    que: ['materia', datos],
    antes: [],
    iguales: async () => (await pedirMaterias()).filter((una) => tieneLoEscrito(una, datos)),
    hacer: async (hecha) => hecha ?? registrar(datos),
  });
