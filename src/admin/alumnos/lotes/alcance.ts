// Finds out whom a change of many students reaches: its question names them.
import { mostrarEspera } from '../../../runtime/avisos/carga';
import { decirError } from '../../../runtime/avisos/decir-error';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { mensajeDe } from '../../../runtime/controles';
import { enumerar } from '../../../runtime/formato/texto';
import { type Alumno, type ClaseElegida, type Expediente, pedirExpedientes } from '../../comun/datos/alumnos';

export const avisar = (titulo: string, texto: string) => void abrirDialogo({ icono: 'warning', titulo, texto });

export const nombrar = (alumnos: readonly Alumno[]): string => enumerar(alumnos.map(({ nombre }) => nombre));

/** Asks for the students of a class, those who have left included. Gives nothing where no answer comes, and says why. */
async function consultar(clase: ClaseElegida): Promise<Expediente[] | undefined> {
  const terminar = mostrarEspera('Contando alumnos...', 'Revisando a quiénes alcanza el cambio');
  try {
    return await pedirExpedientes(clase);
  } catch (error) {
    console.warn('[Tesmor] Alumnos sin contar:', error);
    void decirError(mensajeDe(error));
    return undefined;
  } finally {
    terminar();
  }
}

/** Asks for the students of a class, or for the ticked ones in it. Gives nothing where there is nobody, or no answer. */
export async function alumnosEn(clase: ClaseElegida, marcados: readonly Alumno[] = []): Promise<Alumno[] | undefined> {
  const hallados = await consultar(clase);
  const alumnos = hallados?.filter(
    ({ id, estado }) => estado !== 'Eliminado' && (!marcados.length || marcados.some((uno) => uno.id === id)),
  );
  if (alumnos?.length) return alumnos;
  if (alumnos) avisar('Sin alumnos', 'No hay alumnos que cumplan los criterios.');
  return undefined;
}

/** Counts who is in a class before these students come. Gives nothing where no answer comes. */
export async function contarYaEn(clase: ClaseElegida, nuevos: readonly Alumno[]): Promise<number | undefined> {
  const suyos = await consultar(clase);
  return suyos?.filter(({ id, estado }) => estado.toLowerCase() === 'activo' && !nuevos.some((uno) => uno.id === id))
    .length;
}
