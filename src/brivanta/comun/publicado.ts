// What a module's script offers to others under plain names. Each module has its own.
import type { LeccionEnAudio } from './leccion';
import type { evaluarReactivoDe } from './reactivos';
import { irAUnidad } from './unidades';

type DeCada<Nombre extends string, Funcion> = Partial<Record<Nombre, Funcion>>;
type Sufijo = '' | 'M2' | 'M3' | 'M4' | 'M5';

export interface FuncionesDelMarco
  extends DeCada<'irAUnidad' | 'irAUnidadM5', typeof irAUnidad>,
    DeCada<`evaluarReactivo${Exclude<Sufijo, 'M5'>}`, ReturnType<typeof evaluarReactivoDe>>,
    DeCada<`obtenerAudioControllerM${1 | 2 | 3 | 4 | 5}`, LeccionEnAudio['obtener']>,
    DeCada<
      'initAudioMasterclass' | 'inicializarReproductorAudio' | 'inicializarReproductorAudioM3',
      LeccionEnAudio['iniciar']
    >,
    DeCada<`togglePlayAudioMasterclass${Sufijo}`, LeccionEnAudio['alternar']>,
    DeCada<`scrubAudio${Sufijo}`, LeccionEnAudio['buscar']>,
    DeCada<`saltarAudio${'' | 'M2'}`, LeccionEnAudio['saltar']>,
    DeCada<`cambiarVelocidadAudio${Sufijo}`, LeccionEnAudio['cambiarVelocidad']> {}

const INICIO_DE_AUDIO = ['', 'initAudioMasterclass', 'inicializarReproductorAudio', 'inicializarReproductorAudioM3'];

export function publicarMarco(
  modulo: number,
  leccion: LeccionEnAudio,
  evaluar: ReturnType<typeof evaluarReactivoDe>,
): void {
  const sufijo = modulo === 1 ? '' : `M${modulo}`;
  const inicio = INICIO_DE_AUDIO[modulo];
  Object.assign(window, {
    irAUnidad,
    ...(modulo === 5 ? { irAUnidadM5: irAUnidad } : { [`evaluarReactivo${sufijo}`]: evaluar }),
    ...(inicio && { [inicio]: leccion.iniciar }),
    ...(modulo <= 2 && { [`saltarAudio${sufijo}`]: leccion.saltar }),
    [`obtenerAudioControllerM${modulo}`]: leccion.obtener,
    [`togglePlayAudioMasterclass${sufijo}`]: leccion.alternar,
    [`scrubAudio${sufijo}`]: leccion.buscar,
    [`cambiarVelocidadAudio${sufijo}`]: leccion.cambiarVelocidad,
  });
}
