// Finds the one person who gets a notice, among those whom its form addresses.
import { campoPorId, escribir, porId } from '../../../runtime/elementos';
import { coincide } from '../../../runtime/formato/busqueda';
import { enumerar } from '../../../runtime/formato/texto';
import { prepararBuscadorDePersonas } from '../../comun/buscador-alumno';
import { buscarAlumnos } from '../../comun/datos/alumnos';
import type { Audiencia } from '../../comun/datos/avisos-circulares';
import { estaActivo, pedirProfesores } from '../../comun/datos/profesores';
import { pedirTutores, type Tutor } from '../../comun/datos/tutores';
import { recordar } from '../../comun/recordar';

export const audiencia = () => porId('aviso-audiencia', HTMLSelectElement).value as Audiencia;

interface Persona {
  /** Of a guardian it is the child's: the notice goes to those who answer for that child. */
  clave: string;
  nombre: string;
  /** Child through whom a guardian was found. */
  hijo?: string;
}

const docentes = recordar(pedirProfesores);

const buscarEntreAlumnos = async (escrito: string): Promise<Persona[]> =>
  (await buscarAlumnos(escrito)).map(({ control, nombre }) => ({ clave: control, nombre }));

/** Finds guardians by their own name or by their child's number. Where that fails, the child's name still leads to them. */
async function hallarTutores(filtros: { nombreTutor: string } | { matricula: string }): Promise<Tutor[]> {
  try {
    const { tutores } = await pedirTutores(filtros);
    return tutores.filter(({ activo }) => activo);
  } catch (error) {
    console.warn('[Notificaciones] Sin los nombres de los tutores:', error);
    return [];
  }
}

/** Finds guardians by their own name and by their child's. Where the names are alike, each child stands there once. */
async function buscarTutores(escrito: string): Promise<Persona[]> {
  const [porAlumno, tutores] = await Promise.all([
    buscarEntreAlumnos(escrito),
    hallarTutores({ nombreTutor: escrito }),
  ]);
  const porTutor = tutores.flatMap(({ completo, hijos }) =>
    hijos.map(({ control, nombre }) => ({ clave: control, nombre: completo, hijo: nombre })),
  );
  return [...porAlumno, ...porTutor.filter(({ clave }) => !porAlumno.some((uno) => uno.clave === clave))];
}

async function buscarDocentes(escrito: string): Promise<Persona[]> {
  const profesores = await docentes.completar();
  return profesores
    .filter((profesor) => estaActivo(profesor) && coincide(escrito, profesor.nombre, profesor.id, profesor.numero))
    .map(({ id, nombre }) => ({ clave: id, nombre }));
}

const BUSCAR: Record<Audiencia, (escrito: string) => Promise<Persona[]>> = {
  PROFESOR: buscarDocentes,
  TUTOR: buscarTutores,
  ALUMNO: buscarEntreAlumnos,
};

/** Names who gets the notice: whoever looked for a mother by her name may not mean the father, too. */
async function nombrarTutores(control: string, hijo: string): Promise<void> {
  escribir('aviso-persona', `✓ Tutores de ${hijo}`);
  const tutores = await hallarTutores({ matricula: control });
  const suyos = tutores.filter(({ hijos }) => hijos.some((uno) => uno.control === control));
  if (suyos.length && audiencia() === 'TUTOR' && campoPorId('aviso-destino').value === control)
    escribir('aviso-persona', `✓ Tutores de ${hijo}: ${enumerar(suyos.map(({ completo }) => completo))}`);
}

/** Prepares the field for one recipient, which keeps the person's key. Gives what empties it. */
export function prepararDestino(): () => void {
  const olvidar = () => escribir('aviso-persona', '');
  const buscador = prepararBuscadorDePersonas<Persona>({
    caja: 'aviso-destino',
    hallados: 'aviso-hallados',
    buscar: (escrito) => BUSCAR[audiencia()](escrito),
    clave: ({ clave }) => clave,
    detalle: ({ clave, hijo }) => (hijo ? `Tutor de ${hijo} · ${clave}` : clave),
    siNoHayNadie: 'No se encontró a nadie con ese nombre o identificador.',
    alElegir({ clave, nombre, hijo = nombre }) {
      campoPorId('aviso-destino').value = clave;
      if (audiencia() === 'TUTOR') void nombrarTutores(clave, hijo);
      else escribir('aviso-persona', `✓ ${nombre}`);
    },
    alOlvidar: olvidar,
  });
  return () => {
    buscador.vaciar();
    olvidar();
  };
}
