import type { Icono } from '../../../estilos/iconos';
import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { maqueta } from './maqueta';

const TITULAR: [estado: string, dibujo: Icono, texto: string][] = [
  ['PRESENTE', 'check', 'Quién llegó,'],
  ['AUSENTE', 'close', 'quién falta'],
  ['RETARDO', 'priority_high', 'y quién te necesita.'],
];

const CIFRAS: [figura: string, leyenda: string][] = [
  ['4', 'portales: personal, docentes, alumnos y familias'],
  ['9', 'roles de personal, cada uno con sus permisos'],
  ['7', 'formas de registrar quién entra al plantel'],
  ['5', 'segundos dura cada código de la credencial'],
];

export const portada = html`
<section class="sitio-renglon portada">
<div>
<h1>${TITULAR.map(([estado, dibujo, texto]) => html`<span class="linea"><span class="marca" aria-hidden="true"><span class="tesmor-mark" data-estado="${estado}">${icono(dibujo)}</span></span>${texto} </span>`)}</h1>
<p class="mt-6 max-w-140 text-lg lg:text-xl">Tesmor lleva la asistencia, las calificaciones y la cobranza de tu escuela, y le muestra a cada quien lo suyo.</p>
<p class="mt-7 flex flex-wrap gap-3"><a class="tesmor-btn is-primary is-big" href="#contacto">Solicitar información</a><a class="tesmor-btn is-big max-sm:hidden" href="#modulos">Ver qué hace</a></p>
</div>
${maqueta}
</section>
<dl class="stats-row sitio-renglon">${CIFRAS.map(([figura, leyenda]) => html`<div><dt>${leyenda}</dt><dd class="stat-number num">${figura}</dd></div>`)}</dl>`;
