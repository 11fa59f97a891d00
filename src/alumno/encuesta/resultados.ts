import { html } from 'lit-html';
import { barra } from '../../runtime/barra';
import { mostrar, porId } from '../../runtime/elementos';
import { cargarEn } from '../../runtime/listas/cargar-en';
import { type PerfilVocacional, pedirPerfilVocacional } from '../comun/datos/encuesta';
import { olvidarAvance } from './borrador';

const COLORES = ['chart-1', 'chart-2', 'chart-3', 'chart-4', 'chart-5', 'ok', 'tutor'];

function barras(areas: PerfilVocacional['areas']) {
  const mayor = Math.max(1, ...areas.map(({ score }) => score));
  return areas.map(
    ({ area, score }, lugar) => html`
      <li class="mt-4">
        <p class="mb-1.5 flex justify-between gap-4 text-sm"><span class="wrap-anywhere">${area}</span><strong class="num">${score}/5</strong></p>
        <div style="color:var(--color-${COLORES[lugar % COLORES.length]})">${barra((score / mayor) * 100)}</div>
      </li>`,
  );
}

const dibujarPerfil = (perfil?: PerfilVocacional) => html`
  <div class="tesmor-card p-5">
    <h3 class="text-lg font-bold">Tu perfil vocacional</h3>
    <p class="wrap-anywhere">Tu área principal es: <strong>${perfil?.areaPrincipal || 'No determinada'}</strong></p>
    <p class="text-sm text-ink-2">Es una pista para explorar, no una decisión: lo que te gusta puede cambiar.</p>
    <ul>${barras(perfil?.areas ?? [])}</ul>
  </div>
  <div class="mt-4 grid gap-4 sm:grid-cols-2">
    ${perfil?.secciones.map(
      ({ titulo, promedio }) => html`
        <div class="tesmor-card p-4">
          <h3 class="font-semibold wrap-anywhere">${titulo}</h3>
          <p class="text-sm text-ink-2">Promedio: <strong class="text-ink">${promedio}/5</strong></p>
        </div>`,
    )}
  </div>`;

/** Thanks the student and shows the results. The thanks also stand where the results fail to load. */
export async function mostrarResultados(perfil?: PerfilVocacional): Promise<void> {
  olvidarAvance();
  mostrar(false, 'encuesta', 'btn-omitir');
  mostrar(true, 'resultados');
  await cargarEn(porId('perfil-vocacional'), async () => perfil ?? pedirPerfilVocacional(), dibujarPerfil);
}
