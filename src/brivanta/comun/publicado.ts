// What a module's script offers to others under plain names. Each module has its own.
import type { ExamenDeModulo } from './examen-de-modulo';
import type { ExamenPropio } from './examen-propio';
import type { LeccionEnAudio } from './leccion';
import type { evaluarReactivoDe } from './reactivos';
import { irAUnidad } from './unidades';

type DeCada<Nombre extends string, Funcion> = Partial<Record<Nombre, Funcion>>;
type Numero = 1 | 2 | 3 | 4 | 5;
type Sufijo = '' | 'M2' | 'M3' | 'M4' | 'M5';

export interface FuncionesDelMarco
  extends DeCada<'irAUnidad' | 'irAUnidadM5', typeof irAUnidad>,
    DeCada<`evaluarReactivo${Exclude<Sufijo, 'M5'>}`, ReturnType<typeof evaluarReactivoDe>>,
    DeCada<`obtenerAudioControllerM${Numero}`, LeccionEnAudio['obtener']>,
    DeCada<
      'initAudioMasterclass' | 'inicializarReproductorAudio' | 'inicializarReproductorAudioM3',
      LeccionEnAudio['iniciar']
    >,
    DeCada<`togglePlayAudioMasterclass${Sufijo}`, LeccionEnAudio['alternar']>,
    DeCada<`scrubAudio${Sufijo}`, LeccionEnAudio['buscar']>,
    DeCada<`saltarAudio${'' | 'M2'}`, LeccionEnAudio['saltar']>,
    DeCada<`cambiarVelocidadAudio${Sufijo}`, LeccionEnAudio['cambiarVelocidad']>,
    DeCada<`inicializarExamenModulo${Numero}`, ExamenDeModulo['inicializar']>,
    DeCada<'calificarExamenFinal' | `calificarExamenModulo${Exclude<Numero, 1>}`, ExamenDeModulo['calificar']>,
    DeCada<`seleccionarRespuestaExamenM${1 | 2}`, ExamenPropio['seleccionar']>,
    DeCada<`_obtenerFirmaIntentoM${1 | 2}`, ExamenPropio['firma']> {}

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

export const publicarExamen = (modulo: number, { inicializar, calificar }: ExamenDeModulo): void =>
  void Object.assign(window, {
    [`inicializarExamenModulo${modulo}`]: inicializar,
    [modulo === 1 ? 'calificarExamenFinal' : `calificarExamenModulo${modulo}`]: calificar,
  });

export const publicarExamenPropio = (modulo: number, { seleccionar, firma }: ExamenPropio): void =>
  void Object.assign(window, {
    [`seleccionarRespuestaExamenM${modulo}`]: seleccionar,
    [`_obtenerFirmaIntentoM${modulo}`]: firma,
  });
