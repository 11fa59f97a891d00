import { leerAlumno } from '../../../runtime/datos/alumno';
import { esDeNadie } from '../../../runtime/formato/telefono';
import { pedir } from '../../../runtime/peticiones/pedir';
import {
  idDe,
  listaDe,
  numero,
  primero,
  type Registro,
  registroDe,
  siNo,
  texto,
  unoDe,
} from '../../../runtime/registro';
import { crearUnaVez, crearUnico } from '../../../runtime/una-vez/crear';
import { tieneLoEscrito } from '../../../runtime/una-vez/lo-escrito';

export interface CifrasDeTutores {
  tutores?: number;
  activos?: number;
  vinculos?: number;
  conAlumnos?: number;
}

function leerHijo(crudo: Registro) {
  const alumno = leerAlumno(crudo);
  return {
    ...alumno,
    nombre: alumno.nombre || texto(crudo, 'Nombre'),
    parentesco: texto(crudo, 'Parentesco', 'parentesco') || 'Tutor',
    principal: siNo(crudo, 'EsPrincipal', 'es_principal'),
  };
}

export type Hijo = ReturnType<typeof leerHijo>;

function leerTutor(crudo: Registro) {
  const nombre = texto(crudo, 'TutorNombre', 'Nombre');
  const apPaterno = texto(crudo, 'TutorApPaterno', 'ApPaterno');
  const apMaterno = texto(crudo, 'TutorApMaterno', 'ApMaterno');
  return {
    id: idDe(primero(crudo, 'IdTutor', 'Id')),
    /** Full name, as lists show it. */
    completo: texto(crudo, 'NombreCompletoTutor') || [nombre, apPaterno, apMaterno].filter(Boolean).join(' '),
    nombre,
    apPaterno,
    apMaterno,
    curp: texto(crudo, 'CURP'),
    email: texto(crudo, 'Email'),
    telefono: texto(crudo, 'TelefonoTutor', 'Telefono'),
    /** Telephone with which the account was opened, where the school has another. */
    telefonoDeCuenta: texto(crudo, 'Telefono_Cuenta'),
    activo: siNo(crudo, 'TutorActivo', 'Activo'),
    hijos: listaDe(crudo.alumnos, leerHijo),
  };
}

export type Tutor = ReturnType<typeof leerTutor>;

/** Puts each guardian's children together. The server sends a row for each child, and one where there is none. */
function agruparPorTutor(renglones: Registro[]): Tutor[] {
  const tutores = new Map<string, Tutor>();
  for (const renglon of renglones) {
    const suyo = leerTutor(renglon);
    const tutor = tutores.get(suyo.id) ?? suyo;
    tutores.set(suyo.id, tutor);
    if (idDe(renglon.IdAlumnado)) tutor.hijos.push(leerHijo(renglon));
  }
  return [...tutores.values()];
}

export const pedirTutores = (filtros: Record<string, string>) =>
  pedir('/api/tutores/tabla', {
    filtros,
    leer({ data, stats }) {
      const cifras = registroDe(stats);
      return {
        tutores: agruparPorTutor(listaDe(data, (renglon) => renglon)),
        cifras: {
          tutores: numero(cifras, 'TotalTutores'),
          activos: numero(cifras, 'TutoresActivos'),
          vinculos: numero(cifras, 'TotalVinculos'),
          conAlumnos: numero(cifras, 'TutoresConAlumnos'),
        } satisfies CifrasDeTutores,
      };
    },
  });

const direccionDe = (id: string) => `/api/tutores/${encodeURIComponent(id)}`;

export const pedirTutor = (id: string) => pedir(direccionDe(id), { leer: ({ data }) => unoDe(data, leerTutor) });

/** Writes a link to a child as the server takes it. */
const enlace = ({ id, parentesco, principal }: Pick<Hijo, 'id' | 'parentesco' | 'principal'>) => ({
  id_alumnado: id,
  parentesco,
  es_principal: principal,
});

/** Writes a child inside an account, where servers read the same under one of several names. */
const hijoDeCuenta = (hijo: Hijo) => ({
  ...enlace(hijo),
  IdAlumnado: hijo.id,
  Nombre: hijo.nombre,
  Nombre_Completo: hijo.nombre,
  NombreAlumno: hijo.nombre,
  Parentesco: hijo.parentesco,
  EsPrincipal: hijo.principal,
});

type CuentaDeTutor = Pick<Tutor, 'nombre' | 'apPaterno' | 'apMaterno' | 'curp' | 'email' | 'telefono' | 'activo'> & {
  /** Empty: a new account gets one of the server's, one that is there keeps its own. */
  password: string;
};

const guardar = (cuenta: CuentaDeTutor, hijos: Hijo[], id?: string): Promise<string> =>
  pedir(id ? direccionDe(id) : '/api/tutores', {
    metodo: id ? 'PUT' : 'POST',
    cuerpo: { ...cuenta, alumnos: hijos.map(hijoDeCuenta) },
  });

/** Links a guardian with a child, once. */
export const vincularAlumno = (id: string, hijo: Parameters<typeof enlace>[0]) =>
  crearUnico({
    que: ['vínculo', id, hijo],
    hay: async () =>
      (await pedirTutor(id)).hijos.some((uno) => uno.id === hijo.id && uno.parentesco === hijo.parentesco),
    hacer: () => pedir(`${direccionDe(id)}/vincular`, { cuerpo: enlace(hijo) }),
  });

/** Corrects an account that an earlier try has made: children who were added since are linked too. */
async function completar(cuenta: CuentaDeTutor, hijos: Hijo[], id: string): Promise<string> {
  const { hijos: suyos } = await pedirTutor(id);
  for (const hijo of hijos) if (!suyos.some((uno) => uno.id === hijo.id)) await vincularAlumno(id, hijo);
  return guardar(cuenta, hijos, id);
}

/** Saves a guardian's account; without an id it is a new one, which gets these children. */
export function guardarTutor(cuenta: CuentaDeTutor, hijos: Hijo[], id?: string): Promise<string> {
  if (id) return guardar(cuenta, hijos, id);
  const { activo: _, ...escrito } = cuenta;
  const sinTelefono = esDeNadie(cuenta.telefono);
  const seBusca: Record<string, string> = sinTelefono
    ? { nombreTutor: `${cuenta.nombre} ${cuenta.apPaterno}` }
    : { telefonoTutor: cuenta.telefono };
  return crearUnaVez({
    que: ['tutor', ...Object.values(seBusca)],
    ...(!sinTelefono && { antes: [] }), // others may have the same name
    iguales: async () => (await pedirTutores(seBusca)).tutores.filter((uno) => tieneLoEscrito(uno, escrito)),
    hacer: (suyo) => (suyo ? completar(cuenta, hijos, suyo) : guardar(cuenta, hijos)),
  });
}

export const eliminarTutor = (id: string) => pedir(direccionDe(id), { metodo: 'DELETE' });

export const desvincularAlumno = (id: string, idAlumnado: string) =>
  pedir(`${direccionDe(id)}/desvincular/${encodeURIComponent(idAlumnado)}`, { metodo: 'DELETE' });
