// Functions that callers outside of this repository find on the modules' pages. The exercises publish their own.
import type { ExamenDeModulo } from './examen/de-modulo';
import type { LeccionEnAudio } from './leccion';
import type { evaluarReactivoDe } from './reactivos';
import { irAUnidad } from './unidades';

interface Marco {
  leccion: LeccionEnAudio;
  evaluar: ReturnType<typeof evaluarReactivoDe>;
  examen: ExamenDeModulo;
}

const funcionesDe = ({ leccion, evaluar, examen }: Marco) => ({
  1: {
    irAUnidad,
    evaluarReactivo: evaluar,
    obtenerAudioControllerM1: leccion.obtener,
    initAudioMasterclass: leccion.iniciar,
    togglePlayAudioMasterclass: leccion.alternar,
    scrubAudio: leccion.buscar,
    saltarAudio: leccion.saltar,
    cambiarVelocidadAudio: leccion.cambiarVelocidad,
    inicializarExamenModulo1: examen.inicializar,
    seleccionarRespuestaExamenM1: examen.seleccionar,
    calificarExamenFinal: examen.calificar,
    _obtenerFirmaIntentoM1: examen.firma,
  },
  2: {
    irAUnidad,
    evaluarReactivoM2: evaluar,
    obtenerAudioControllerM2: leccion.obtener,
    inicializarReproductorAudio: leccion.iniciar,
    togglePlayAudioMasterclassM2: leccion.alternar,
    scrubAudioM2: leccion.buscar,
    saltarAudioM2: leccion.saltar,
    cambiarVelocidadAudioM2: leccion.cambiarVelocidad,
    inicializarExamenModulo2: examen.inicializar,
    seleccionarRespuestaExamenM2: examen.seleccionar,
    calificarExamenModulo2: examen.calificar,
    _obtenerFirmaIntentoM2: examen.firma,
  },
  3: {
    irAUnidad,
    evaluarReactivoM3: evaluar,
    obtenerAudioControllerM3: leccion.obtener,
    inicializarReproductorAudioM3: leccion.iniciar,
    togglePlayAudioMasterclassM3: leccion.alternar,
    scrubAudioM3: leccion.buscar,
    cambiarVelocidadAudioM3: leccion.cambiarVelocidad,
    inicializarExamenModulo3: examen.inicializar,
    calificarExamenModulo3: examen.calificar,
  },
  4: {
    irAUnidad,
    evaluarReactivoM4: evaluar,
    obtenerAudioControllerM4: leccion.obtener,
    togglePlayAudioMasterclassM4: leccion.alternar,
    scrubAudioM4: leccion.buscar,
    cambiarVelocidadAudioM4: leccion.cambiarVelocidad,
    inicializarExamenModulo4: examen.inicializar,
    calificarExamenModulo4: examen.calificar,
  },
  5: {
    irAUnidad,
    irAUnidadM5: irAUnidad,
    obtenerAudioControllerM5: leccion.obtener,
    togglePlayAudioMasterclassM5: leccion.alternar,
    scrubAudioM5: leccion.buscar,
    cambiarVelocidadAudioM5: leccion.cambiarVelocidad,
    inicializarExamenModulo5: examen.inicializar,
    calificarExamenModulo5: examen.calificar,
  },
});

type Funciones = ReturnType<typeof funcionesDe>;

export type FuncionesDelMarco = Partial<Funciones[1] & Funciones[2] & Funciones[3] & Funciones[4] & Funciones[5]>;

export const publicarMarco = (modulo: number, marco: Marco): void =>
  void Object.assign(window, funcionesDe(marco)[modulo as keyof Funciones]);
