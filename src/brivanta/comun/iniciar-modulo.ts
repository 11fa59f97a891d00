import { documentoAnalizado } from '../../runtime/inicio/documento';
import type { ReactivoDeBanco } from './banco';
import { escucharLeccion, leccionDe } from './leccion';
import { publicarMarco } from './publicado';
import { escucharReactivos, evaluarReactivoDe } from './reactivos';
import { escucharUnidades } from './unidades';

interface InicioDeModulo {
  modulo: number;
  banco: ReactivoDeBanco[];
  /** Draws the module's own exercises. */
  ejercicios: () => void;
}

/** Starts a module's page: its exercises, units, lesson and exam. */
export async function iniciarModulo({ modulo, ejercicios }: InicioDeModulo): Promise<void> {
  const leccion = leccionDe(modulo);
  const evaluar = evaluarReactivoDe(modulo);
  publicarMarco(modulo, leccion, evaluar);
  await documentoAnalizado();
  escucharUnidades();
  escucharReactivos(evaluar);
  escucharLeccion(modulo, leccion);
  ejercicios();
  leccion.iniciar();
}
