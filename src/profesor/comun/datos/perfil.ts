import { pedir } from '../../../runtime/peticiones/pedir';
import { numero, type Registro, texto, unoDe } from '../../../runtime/registro';

/** The fields that teachers change themselves. */
export type Contacto = Pick<Perfil, 'correo' | 'telefono' | 'domicilio'>;

export const leerPerfil = (crudo: Registro) => ({
  nombre_completo: texto(crudo, 'nombre_completo'),
  nro_empleado: texto(crudo, 'nro_empleado'),
  estado: texto(crudo, 'estado'),
  total_materias: numero(crudo, 'total_materias') ?? 0,
  total_grupos: numero(crudo, 'total_grupos') ?? 0,
  total_asignaciones: numero(crudo, 'total_asignaciones') ?? 0,
  curp: texto(crudo, 'curp'),
  fecha_nacimiento: texto(crudo, 'fecha_nacimiento'),
  /** `M` is "masculino", `F` "femenino". */
  sexo: texto(crudo, 'sexo'),
  correo: texto(crudo, 'correo'),
  telefono: texto(crudo, 'telefono'),
  domicilio: texto(crudo, 'domicilio'),
});

/** The teacher's own record. The device's copy has the server's field names, too. */
export type Perfil = ReturnType<typeof leerPerfil>;

const PERFIL = '/api/profesor-asistencia/perfil';

export const pedirPerfil = () => pedir(PERFIL, { leer: ({ data }) => unoDe(data, leerPerfil) });

/** Another e-mail takes the password. */
export const guardarContacto = (cuerpo: Contacto & { password?: string }) =>
  pedir(PERFIL, { metodo: 'PUT', cuerpo, siSeNiega: 'Error al actualizar' });
