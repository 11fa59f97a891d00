import { recargarAlVolver } from '../../runtime/inicio/al-volver';
import { iniciarSinSesion } from '../../runtime/inicio/iniciar-pantalla';
import { evitarSaltoAlPulsar } from '../../runtime/salto-al-pulsar';
import { atajarSegundoClic } from '../../runtime/segundo-clic';
import { leerConLasTeclas } from '../../runtime/teclas-de-lectura';
import type { ReactivoDeBanco } from './banco';
import { type AlAcreditar, volverAlAula } from './examen/acreditar';
import { examenDeModulo } from './examen/de-modulo';
import { conservarLoEscrito } from './examen/parte-a';
import { escucharLeccion, leccionDe } from './leccion';
import { moduloNumero } from './modulos';
import { publicarMarco } from './publicado';
import { escucharReactivos, evaluarReactivoDe } from './reactivos';
import { escucharUnidades } from './unidades';

interface InicioDeModulo {
  modulo: number;
  banco: readonly ReactivoDeBanco[];
  /** Draws the module's own exercises. */
  ejercicios: () => void;
  /** Ids of fields in them whose text the browser keeps, like that of the written part. */
  camposDeEjercicios?: string[];
  /** By default the participant reads what the credit opens, and goes back to the classroom. */
  alAcreditar?: AlAcreditar;
}

/** Starts a module's page: its exercises, units, lesson and exam. */
export async function iniciarModulo({
  modulo,
  banco,
  ejercicios,
  camposDeEjercicios,
  alAcreditar = () => volverAlAula(modulo),
}: InicioDeModulo): Promise<void> {
  const leccion = leccionDe(modulo);
  const evaluar = evaluarReactivoDe(modulo);
  const examen = examenDeModulo(modulo, banco, alAcreditar);
  publicarMarco(modulo, { leccion, evaluar, examen });
  recargarAlVolver();
  leerConLasTeclas();
  evitarSaltoAlPulsar();
  atajarSegundoClic();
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
