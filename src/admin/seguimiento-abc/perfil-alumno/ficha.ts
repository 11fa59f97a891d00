import { html, svg } from 'lit-html';
import { dato } from '../../../runtime/dato';
import { escribirGrado } from '../../../runtime/formato/grado';
import { inicialesDe } from '../../../runtime/formato/texto';
import { enHojaDeEstilo } from '../../../runtime/grafica/tema';
import { icono } from '../../../runtime/icono';
import type { PerfilDeRiesgo } from '../../comun/datos/riesgo';
import { escribir } from '../comun/formatos';
import { insigniaDeNivel, leerNivel } from '../comun/niveles';

/** Path of three quarters of a circle, open below. */
const ARCO = 'M 21.7 78.3 A 40 40 0 1 1 78.3 78.3';

const arco = (color: string, parte: number) =>
  svg`<path d=${ARCO} pathLength="100" stroke=${color} stroke-dasharray="${parte} 200"></path>`;

/** Draws the score as an arc from 0 to 1, in the colour of the level. */
function medidor({ score, nivel }: PerfilDeRiesgo) {
  const { nombre, color } = leerNivel(nivel);
  const parte = Math.min(1, Math.max(0, score)) * 100;
  return html`
    <div class="medidor-de-riesgo" role="img" aria-label="Score de riesgo ${escribir(score, 2)}, ${nombre}">
      <svg viewBox="0 0 100 92">${arco('var(--color-line)', 100)}${parte > 0 ? arco(enHojaDeEstilo(color), parte) : ''}</svg>
      <p><strong id="gauge-score">${escribir(score, 2)}</strong><span id="gauge-nivel">${nombre}</span></p>
    </div>`;
}

/** Draws who the student is, whom to call, and how high the risk is. */
export function ficha(perfil: PerfilDeRiesgo, alRecalcular: () => unknown) {
  const { nombre, control, grado, grupo, turno, nivel } = perfil;
  return html`
    <section class="tesmor-card ficha" aria-labelledby="perfil-nombre">
      <div class="quien">
        <span id="perfil-avatar" aria-hidden="true">${inicialesDe(nombre, '?')}</span>
        <div class="min-w-0 wrap-anywhere">
          <h2 id="perfil-nombre" class="text-xl">${nombre || '—'}</h2>
          <p id="perfil-control" class="text-ink-2">NRC: ${control || '—'}</p>
          <p id="perfil-grupo" class="text-ink-2">${escribirGrado(grado)} ${grupo} — ${turno}</p>
          <p id="perfil-nivel-badge" class="mt-1">${insigniaDeNivel(nivel)}</p>
        </div>
      </div>
      <dl>
        ${dato('Tutor', perfil.tutor || '—')} ${dato('Tel. Tutor', perfil.telefonoTutor || '—')}
        ${dato('Turno', turno || '—')} ${dato('Última actualización', perfil.calculado || '—')}
      </dl>
      <div class="grid justify-items-center gap-2">
        ${medidor(perfil)}
        <button type="button" id="btn-recalcular" class="tesmor-btn" @click=${alRecalcular}>${icono('refresh')}Recalcular</button>
      </div>
    </section>`;
}
