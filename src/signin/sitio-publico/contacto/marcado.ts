import { html, type Markup } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { MODULOS } from '../modulos/modulos';

const ESTADOS = [
  'Aguascalientes',
  'Baja California',
  'Baja California Sur',
  'Campeche',
  'Chiapas',
  'Chihuahua',
  'Ciudad de México',
  'Coahuila',
  'Colima',
  'Durango',
  'Estado de México',
  'Guanajuato',
  'Guerrero',
  'Hidalgo',
  'Jalisco',
  'Michoacán',
  'Morelos',
  'Nayarit',
  'Nuevo León',
  'Oaxaca',
  'Puebla',
  'Querétaro',
  'Quintana Roo',
  'San Luis Potosí',
  'Sinaloa',
  'Sonora',
  'Tabasco',
  'Tamaulipas',
  'Tlaxcala',
  'Veracruz',
  'Yucatán',
  'Zacatecas',
];
const NIVELES = ['Secundaria', 'Bachillerato', 'Secundaria y bachillerato'];
const TAMANOS = ['Hasta 200', '201 a 500', '501 a 1,000', 'Más de 1,000'];
const ORIGENES = ['Otra escuela me lo recomendó', 'Buscador', 'Redes sociales', 'Evento', 'Otro'];

const PASOS = ['Tu institución', 'Tus datos', 'Lo que buscas'];

interface Campo {
  id: string;
  etiqueta: string;
  atributos?: Markup;
  opciones?: string[];
  /** Whether the field has a line that says what is wrong with it. */
  revisado?: boolean;
  clase?: string;
}

const campo = ({ id, etiqueta, atributos, opciones, revisado, clase }: Campo) => {
  const comunes = html`id="f_${id}" class="tesmor-input" ${atributos}${revisado && html` aria-required="true" aria-describedby="err_${id}"`}`;
  return html`
<div class="funnel-field tesmor-field ${clase}">
<label for="f_${id}">${etiqueta}${!revisado && html` <span class="font-normal text-ink-2">(opcional)</span>`}</label>
${
  opciones
    ? html`<select ${comunes}><option value="">Elige una opción</option>${opciones.map((opcion) => html`<option>${opcion}</option>`)}</select>`
    : html`<input ${comunes}>`
}
${revisado && html`<p id="err_${id}" class="fallo"></p>`}
</div>`;
};

const institucion = html`
${campo({ id: 'institucion', etiqueta: 'Nombre de la institución', atributos: html`autocomplete="organization"`, revisado: true, clase: 'sm:col-span-2' })}
${campo({ id: 'nivel', etiqueta: 'Nivel educativo', opciones: NIVELES, revisado: true })}
${campo({ id: 'alumnos', etiqueta: 'Número de alumnos', opciones: TAMANOS })}
${campo({ id: 'estado', etiqueta: 'Estado', atributos: html`list="estados" autocomplete="address-level1"` })}
${campo({ id: 'ciudad', etiqueta: 'Ciudad', atributos: html`autocomplete="address-level2"` })}
<datalist id="estados">${ESTADOS.map((estado) => html`<option value="${estado}">`)}</datalist>`;

const persona = html`
${campo({ id: 'nombre', etiqueta: 'Tu nombre', atributos: html`autocomplete="name"`, revisado: true })}
${campo({ id: 'cargo', etiqueta: 'Cargo', atributos: html`autocomplete="organization-title"` })}
${campo({ id: 'telefono', etiqueta: 'Teléfono', atributos: html`type="tel" autocomplete="tel"`, revisado: true })}
${campo({ id: 'email', etiqueta: 'Correo electrónico', atributos: html`type="email" autocomplete="email" spellcheck="false"`, revisado: true })}`;

const interes = html`
<fieldset class="sm:col-span-2"><legend class="text-sm font-semibold">¿Qué módulos te interesan?</legend>
<div class="mt-1 grid sm:grid-cols-2">${Object.values(MODULOS).map(
  ({ titulo }) =>
    html`<label class="flex min-h-11 items-center gap-3"><input type="checkbox" name="modulos" class="tesmor-check" value="${titulo}">${titulo}</label>`,
)}</div></fieldset>
${campo({ id: 'como', etiqueta: '¿Cómo nos conociste?', opciones: ORIGENES, clase: 'sm:col-span-2' })}
<div class="funnel-field tesmor-field sm:col-span-2"><label for="f_comentarios">Comentarios <span class="font-normal text-ink-2">(opcional)</span></label><textarea id="f_comentarios" class="tesmor-input"></textarea></div>`;

const siguiente = (paso: number) =>
  html`<button type="button" class="funnel-next tesmor-btn is-primary" data-next="${paso}">Continuar${icono('arrow_forward')}</button>`;
const anterior = (paso: number) =>
  html`<button type="button" class="funnel-prev tesmor-btn" data-prev="${paso}">Regresar</button>`;
const enviar = html`<button id="funnelSubmitBtn" class="tesmor-btn is-primary">Enviar solicitud</button>`;

const paso = (numero: number, campos: Markup, botones: Markup) => html`
<div id="funnelStep${numero}" class="funnel-step${numero === 1 && ' active'}" tabindex="-1" role="group" aria-label="${PASOS[numero - 1]}">
<div class="grid gap-4 sm:grid-cols-2">${campos}</div>
<div class="mt-6 flex justify-end gap-3">${botones}</div>
</div>`;

const avance = html`
<ol id="funnelProgress">${PASOS.map(
  (nombre, i) => html`
<li class="progress-step${i === 0 && ' active'}" data-step="${i + 1}"><span class="marca num">${i + 1}</span>${nombre}${i < 2 && html`<span class="linea"><span id="progressLine${i + 1}"></span></span>`}</li>`,
)}</ol>`;

export const contacto = html`
<section class="sitio-contacto" aria-labelledby="titulo-contacto">
<div class="presentacion">
<h2 id="titulo-contacto">Cuéntanos de tu escuela</h2>
<p>Son tres pasos. Con eso sabemos a quién buscar y qué enseñarte primero.</p>
<p class="text-sm">Con estos datos te contactamos. Lee el <a class="underline underline-offset-4" href="/privacidad.html">aviso de privacidad</a>.</p>
<ul class="self-end max-lg:hidden">${Object.values(MODULOS).map(({ icono: dibujo, titulo }) => html`<li><span class="sitio-clave">${icono(dibujo)}</span>${titulo}</li>`)}</ul>
</div>
<div id="contacto" class="formulario">
${avance}
<form id="funnelForm" novalidate>
${paso(1, institucion, siguiente(2))}
${paso(2, persona, html`${anterior(1)}${siguiente(3)}`)}
${paso(3, interes, html`${anterior(2)}${enviar}`)}
<div class="sitio-trampa" aria-hidden="true"><label for="f_website">Sitio web</label><input id="f_website" tabindex="-1" autocomplete="off"></div>
</form>
<div id="funnelSuccess" class="hidden" role="status" tabindex="-1">
<h3 class="flex items-center gap-3 text-xl"><span class="tesmor-mark" data-estado="PRESENTE">${icono('check')}</span>Recibimos tu solicitud</h3>
<p class="mt-2 text-ink-2">Esto es lo que nos contaste:</p>
<dl id="successDetails" class="mt-4 grid gap-3"></dl>
</div>
</div>
</section>`;
