import { campoPorId, escribir, porId } from '../../runtime/elementos';
import { CONTROLES } from './controles';
import { INSIGNIAS } from './insignia';
import { bandaDe, type Factor, puntajeDe } from './puntaje';

export function recalcularScoreEWSInteractivo(): void {
  const valores = {} as Record<Factor, number>;
  for (const { factor, deslizador, etiqueta, unidad } of CONTROLES) {
    valores[factor] = campoPorId(deslizador).valueAsNumber;
    escribir(etiqueta, `${valores[factor]}${unidad}`);
  }
  const puntaje = puntajeDe(valores);
  const { semaforo, accion } = bandaDe(puntaje);
  const { clase } = INSIGNIAS[semaforo];
  escribir('calcScoreResult', `${puntaje} / 100`);
  escribir('calcBadgeResult', `Semáforo ${semaforo.toLowerCase()}`);
  escribir('calcExplicacionResult', accion);
  porId('resultadoRiesgo').className = `resultado-riesgo ${clase}`;
}

export function inicializarCalculadoraUmbrales(): void {
  for (const { deslizador } of CONTROLES)
    campoPorId(deslizador).addEventListener('input', recalcularScoreEWSInteractivo);
  recalcularScoreEWSInteractivo();
}
