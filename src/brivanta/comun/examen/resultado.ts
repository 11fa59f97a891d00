import { html } from 'lit-html';
import { redondear } from '../../../runtime/formato/redondear';
import type { Registro } from '../../../runtime/registro';
import { MINIMO, REACTIVOS } from '../modulos';
import { mostrarResultado } from './caja-de-resultado';
import { esDeOtroDispositivo, type Intento } from './intentos';
import { mostrarErrorSincronizacion } from './respaldo';
import { A_QUIEN_PREGUNTAR } from './textos';

interface Resumen {
  resultBoxId: string;
  /** Without an attempt, or with one of another device, the box is hidden. */
  intento?: Intento | null;
  tituloModulo?: string;
  horasModulo?: number;
  minimoAprobatorio?: number;
  /** The attempt's account; by default that of whoever is signed in. */
  cuenta?: string;
  /** Called once the server has a pass that it still lacked. With it the box offers to send that pass. */
  alRespaldar?: (respuesta: Registro) => void;
}

/** Says how a stored attempt went. */
export function renderizarResumenResultado({
  resultBoxId,
  intento,
  tituloModulo = '',
  horasModulo = 10,
  minimoAprobatorio = MINIMO,
  cuenta,
  alRespaldar,
}: Resumen): void {
  if (!intento || esDeOtroDispositivo(intento)) {
    mostrarResultado(resultBoxId);
    return;
  }
  if (alRespaldar && intento.aprobado && !intento.sincronizadoServidor) {
    const { moduloId } = intento;
    const score = Number(intento.score);
    const message = 'Tu resultado está guardado en este navegador y el servidor aún no lo tiene.';
    mostrarErrorSincronizacion({ resultBoxId, moduloId, score, message, cuenta, onSuccess: alRespaldar });
    return;
  }
  const total = Number(intento.total) || REACTIVOS;
  const aciertos = Number(intento.aciertos) || 0;
  const score = Number(intento.score ?? Number.NaN);
  const puntaje = redondear(Number.isFinite(score) ? score : (aciertos / total) * 100, 0);
  const folio = html`<code>${intento.folio}</code>`;
  if (intento.aprobado)
    mostrarResultado(resultBoxId, {
      tono: 'is-ok',
      dibujo: 'check_circle',
      titulo: `${tituloModulo || `Módulo ${intento.moduloId}`} acreditado con ${aciertos}/${total} aciertos (${puntaje}%).`,
      texto: intento.sincronizadoServidor
        ? `Acreditación oficial de ${horasModulo} horas respaldada en tu cuenta TESMOR.`
        : html`Acreditación oficial de ${horasModulo} horas registrada con folio ${folio}.`,
    });
  else
    mostrarResultado(resultBoxId, {
      tono: 'is-bad',
      dibujo: 'warning',
      titulo: `Puntaje final registrado: ${aciertos}/${total} (${puntaje}%).`,
      texto: html`Se requiere un mínimo de ${minimoAprobatorio}% para acreditar las ${horasModulo} horas. Folio de auditoría: ${folio}. Revisa las justificaciones técnicas en cada reactivo. ${A_QUIEN_PREGUNTAR}`,
    });
}
