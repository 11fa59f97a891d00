import type { Datos } from '../../../src/runtime/formulario/campos';
import { pedir } from '../../../src/runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, registroDe, texto } from '../../../src/runtime/registro';
import { guardarUnaVez } from '../../../src/runtime/una-vez/crear';
import { tieneLoEscrito } from '../../../src/runtime/una-vez/lo-escrito';

export interface Alumno {
  control: string;
  nombre: string;
  curp: string;
  /** Codes of the class, and what people call it. */
  grado: string;
  grupo: string;
  turno: string;
  clase: string;
  nombreTurno: string;
  domicilio: string;
  correo: string;
  telefono: string;
  tutor: string;
  saldo: number;
  estado: string;
}

const RAIZ = '/api/muestrario/alumnos';

const leerAlumno = (crudo: Registro): Alumno => ({
  control: idDe(crudo.Nro_de_Control),
  nombre: texto(crudo, 'Nombre_Completo'),
  curp: texto(crudo, 'CURP'),
  grado: idDe(crudo.Id_Grado),
  grupo: idDe(crudo.Id_Grupo),
  turno: idDe(crudo.Id_Turno),
  clase: [texto(crudo, 'Grado'), texto(crudo, 'Grupo')].filter(Boolean).join(' - '),
  nombreTurno: texto(crudo, 'Turno'),
  domicilio: texto(crudo, 'Domicilio'),
  correo: texto(crudo, 'Correo'),
  telefono: texto(crudo, 'Telefono'),
  tutor: texto(crudo, 'Tutor'),
  saldo: numero(crudo, 'Saldo') ?? 0,
  estado: texto(crudo, 'Estado'),
});

export const pedirAlumnos = (filtros: Datos) =>
  pedir(RAIZ, {
    filtros,
    leer: ({ data }) => listaDe(data, leerAlumno),
    siSeNiega: 'Error al cargar los alumnos consultados.',
  });

const leerResumen = (crudo: Registro) => ({
  total: numero(crudo, 'total'),
  activos: numero(crudo, 'activos'),
  huerfanos: numero(crudo, 'huerfanos'),
  grados: listaDe(crudo.grados, (grado) => ({
    nombre: texto(grado, 'Grado'),
    alumnos: numero(grado, 'Alumnos') ?? 0,
  })),
});

export const pedirResumen = () =>
  pedir(`${RAIZ}/resumen`, {
    leer: ({ data }) => leerResumen(registroDe(data)),
    siSeNiega: 'No se pudo cargar el resumen.',
  });

/**
 * Saves a student, or adds one who has no record yet: once, also where the answer gets lost and people press again.
 * Gives what the server says then.
 */
export const guardarAlumno = (datos: Datos, acta: string | undefined, alumno?: Alumno): Promise<string> =>
  guardarUnaVez(alumno?.control, {
    que: ['alumno', datos.control],
    antes: [],
    iguales: async () =>
      (await pedirAlumnos({ buscar: datos.control ?? '' }))
        .filter((uno) => tieneLoEscrito(uno, datos))
        .map(({ control }) => ({ id: control })),
    hacer: (control) =>
      pedir(control ? `${RAIZ}/${control}` : RAIZ, {
        metodo: control ? 'PUT' : 'POST',
        cuerpo: {
          Nro_de_Control: datos.control,
          Nombre_Completo: datos.nombre?.toUpperCase(),
          CURP: datos.curp,
          Id_Grado: datos.grado,
          Id_Grupo: datos.grupo,
          Id_Turno: datos.turno,
          Domicilio: datos.domicilio,
          Correo: datos.correo,
          Telefono: datos.telefono,
          Acta: acta,
        },
        siSeNiega: 'No se pudo guardar el registro del alumno.',
      }),
  });

export const darDeBaja = (controles: string[]) =>
  pedir(`${RAIZ}/baja`, { cuerpo: { controles }, siSeNiega: 'No fue posible completar la baja.' });
