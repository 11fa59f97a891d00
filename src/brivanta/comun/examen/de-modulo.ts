import type { BrivantaEvaluacionEngine } from '../../evaluacion/instancia';
import type { ReactivoDeBanco } from '../banco';
import { moduloNumero } from '../modulos';
import { type AlAcreditar, acreditar } from './acreditar';
import { firmaDe } from './intentos';
import { parteAEstaCompleta } from './parte-a';

/** Last module whose exam has texts of its own, and takes answers through a function of the page. */
const ULTIMO_PROPIO = 2;

/** Prepares the exam of a module's page, which the engine runs. */
export function examenDeModulo(modulo: number, banco: readonly ReactivoDeBanco[], alAcreditar: AlAcreditar) {
  const { titulo, horas, examen: ids } = moduloNumero(modulo);
  const propio = modulo <= ULTIMO_PROPIO;
  let examen: BrivantaEvaluacionEngine | undefined;

  const seguir: AlAcreditar = (respuesta) => {
    if (!propio) examen?.mostrarIntento();
    return alAcreditar(respuesta);
  };

  function crear(): BrivantaEvaluacionEngine | undefined {
    const Motor = window.BrivantaEvaluacionEngine;
    if (!Motor) return undefined;
    const nuevo = new Motor({
      moduloId: modulo,
      tituloModulo: propio ? `Módulo ${modulo}` : `Módulo ${modulo}: ${titulo}`,
      horasModulo: horas,
      bancoReactivos: banco,
      containerId: ids.contenedor,
      resultContainerId: ids.resultado,
      btnCalificarId: ids.boton,
      propio,
      onAprobado: (intento) => acreditar(modulo, intento, nuevo.cuenta, seguir),
      onReprobado: (intento) => console.warn(`[Modulo ${modulo}] Intento no aprobatorio finalizado:`, intento),
      onRespaldado: seguir,
    });
    return nuevo;
  }

  const intento = () => window.BrivantaEvaluacionEngine?.obtenerIntento(modulo, examen?.cuenta) ?? null;

  return {
    /** Draws the exam; on request with what was answered before anybody was known. */
    inicializar(preservarRespuestasEnCurso = false): void {
      examen ??= crear();
      examen?.inicializar(preservarRespuestasEnCurso);
    },
    /** Grades the exam after the written part is complete. Modules 1 and 2 first say if the attempt has been used. */
    async calificar(): Promise<void> {
      if ((propio && intento()) || parteAEstaCompleta(modulo)) await examen?.calificar();
    },
    seleccionar: (pregunta: number, opcion: number): void => examen?.seleccionarRespuesta(pregunta, opcion),
    firma: (): string => firmaDe(intento()),
  };
}

export type ExamenDeModulo = ReturnType<typeof examenDeModulo>;
