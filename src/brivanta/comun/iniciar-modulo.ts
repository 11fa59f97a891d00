import { recargarAlVolver } from '../../runtime/inicio/al-volver';
import { iniciarSinSesion } from '../../runtime/inicio/iniciar-pantalla';
import { type AlAcreditar, volverAlAula } from './acreditar';
import type { ReactivoDeBanco } from './banco';
import { examenDeInstancia } from './examen-instancia';
import { examenPropio } from './examen-propio';
import { escucharLeccion, leccionDe } from './leccion';
import { moduloNumero } from './modulos';
import { conservarLoEscrito } from './parte-a';
import { publicarExamen, publicarExamenPropio, publicarMarco } from './publicado';
import { escucharReactivos, evaluarReactivoDe } from './reactivos';
import { escucharUnidades } from './unidades';

interface InicioDeModulo {
  modulo: number;
  banco: readonly ReactivoDeBanco[];
  /** Draws the module's own exercises. */
  ejercicios: () => void;
  /** Ids of fields in them whose text the browser keeps, like that of the written part. */
  camposDeEjercicios?: string[];
  /** By default the participant reads what that opens, and is back in the classroom. */
  alAcreditar?: AlAcreditar;
}

function examenDe({ modulo, banco, alAcreditar = () => volverAlAula(modulo) }: InicioDeModulo) {
  if (modulo > 2) return examenDeInstancia(modulo, banco, alAcreditar);
  const examen = examenPropio(modulo, banco, alAcreditar);
  publicarExamenPropio(modulo, examen);
  return examen;
}

/** Starts a module's page: its exercises, units, lesson and exam. */
export async function iniciarModulo(inicio: InicioDeModulo): Promise<void> {
  const { modulo, ejercicios, camposDeEjercicios } = inicio;
  const leccion = leccionDe(modulo);
  const evaluar = evaluarReactivoDe(modulo);
  const examen = examenDe(inicio);
  publicarMarco(modulo, leccion, evaluar);
  publicarExamen(modulo, examen);
  recargarAlVolver();
  await iniciarSinSesion(() => {
    escucharUnidades();
    escucharReactivos(evaluar);
    escucharLeccion(modulo, leccion);
    document.getElementById(moduloNumero(modulo).examen.boton)?.addEventListener('click', examen.calificar);
    conservarLoEscrito(modulo, camposDeEjercicios);
    ejercicios();
    leccion.iniciar();
    examen.inicializar();
  });
}
