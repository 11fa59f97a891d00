// The exams of modules 3 to 5, which the engine runs.
import type { BrivantaEvaluacionEngine } from '../evaluacion/instancia';
import { type AlAcreditar, acreditar } from './acreditar';
import type { ReactivoDeBanco } from './banco';
import type { ExamenDeModulo } from './examen-de-modulo';
import { moduloNumero } from './modulos';
import { parteAEstaCompleta } from './parte-a';

export function examenDeInstancia(
  modulo: number,
  banco: readonly ReactivoDeBanco[],
  alAcreditar: AlAcreditar,
): ExamenDeModulo {
  const { titulo, horas, examen } = moduloNumero(modulo);
  let instancia: BrivantaEvaluacionEngine | undefined;

  const seguir: AlAcreditar = (respuesta) => {
    instancia?.mostrarIntento();
    return alAcreditar(respuesta);
  };

  return {
    inicializar() {
      const Motor = window.BrivantaEvaluacionEngine;
      if (!Motor) return;
      const nueva = new Motor({
        moduloId: modulo,
        tituloModulo: `Módulo ${modulo}: ${titulo}`,
        horasModulo: horas,
        bancoReactivos: banco,
        numReactivos: 20,
        minimoAprobatorio: 80,
        containerId: examen.contenedor,
        resultContainerId: examen.resultado,
        btnCalificarId: examen.boton,
        onAprobado: (intento) => acreditar(modulo, intento, nueva.cuenta, seguir),
        onReprobado: (intento) => console.warn(`[Modulo ${modulo}] Intento no aprobatorio finalizado:`, intento),
        onRespaldado: seguir,
      });
      instancia = nueva;
      nueva.inicializar();
    },
    calificar() {
      if (parteAEstaCompleta(modulo)) instancia?.calificar();
    },
  };
}
