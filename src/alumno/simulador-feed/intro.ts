import { html } from 'lit-html';
import type { Icono } from '../../estilos/iconos';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { icono } from '../../runtime/icono';

const regla = (dibujo: Icono, color: string, frase: string, pista: string) => html`
  <li class="flex items-start gap-3"><span class="text-xl leading-none ${color}">${icono(dibujo)}</span><span><strong class="text-ink">${frase}</strong> — ${pista}</span></li>`;

/** Explains the game, over the feed that stands there already. */
export const explicar = () =>
  abrirDialogo({
    icono: 'info',
    titulo: 'Entrenador de algoritmos',
    contenido: html`
      <p>Vas a ver un feed simulado con contenido real y falso. Tu objetivo es <strong class="text-ink">entrenar tu criterio digital</strong>.</p>
      <ul class="my-4 grid gap-3">
        ${regla('favorite', 'text-bad', 'Like / Guardar / Compartir', 'al contenido de valor')}
        ${regla('block', 'text-ink-2', 'No me interesa', 'al chisme, clickbait y pseudociencia')}
        ${regla('warning', 'text-warn-ink', 'Cuidado', 'hay contenido que parece educativo pero no lo es')}
      </ul>
      <p class="text-sm">Llena la barra al 100%, o responde a todas las publicaciones, para ver tu reporte de criterio digital.</p>`,
    confirmar: 'Comenzar simulador',
    iconoConfirmar: 'play_arrow',
    fijo: 'salvo Escape',
  });
