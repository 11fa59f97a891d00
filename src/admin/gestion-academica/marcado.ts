import { campo, casilla } from '../../pages/campo';
import { encabezado } from '../../pages/encabezado';
import { fichaLateral } from '../../pages/ficha';
import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';
import { pestanas } from '../../pages/pestanas';
import { campoDeNumero } from '../comun/campo-numero';
import type { Catalogo } from '../comun/datos/estructura';
import { AL_PANEL } from '../comun/pagina';
import { tarjetaDeLista } from '../comun/tarjeta';
import { CATALOGOS, NIVELES, REGIMENES } from './textos';

const cabeza = encabezado({
  sobre: 'Estructura académica',
  titulo: 'Gestión académica',
  insignia: { texto: 'Operativo', tono: 'ok' },
  texto: 'Configuración central de grados, grupos escolares y modalidades de turno',
  volver: AL_PANEL,
});

const distribucion = html`
<section class="tesmor-card mb-4 grid gap-x-8 gap-y-3 p-4 xl:grid-cols-2 narrow:order-last narrow:mt-4" aria-labelledby="distribucion-titulo">
<div class="narrow:hidden"><p class="text-xs text-ink-2">Organización escolar</p><p class="font-semibold">Estructura curricular y oferta de grupos</p>
<p class="text-sm text-ink-2">Organización modular por grado escolar, cupos por aula y segmentación de turnos</p></div>
<div><h2 id="distribucion-titulo" class="text-base">Distribución por nivel educativo</h2><div id="distribucion"></div></div>
</section>`;

const botonNuevo = (id: string, texto: string) =>
  html`<button type="button" id="${id}" class="tesmor-btn is-primary">${icono('add')}${texto}</button>`;

const pestana = (catalogo: Catalogo, texto: string) => ({
  id: `tab-${catalogo}`,
  idBoton: `ver-${catalogo}`,
  texto,
  contenido: tarjetaDeLista({
    titulo: `${texto} registrados`,
    botones: botonNuevo(`nuevo-${catalogo}`, `Nuevo ${CATALOGOS[catalogo].uno}`),
    contenido: html`<div id="${catalogo}" class="tesmor-long mt-3"></div>`,
  }),
});

const camposDe = (catalogo: Catalogo): Markup[] => {
  const texto = (nombre: 'codigo' | 'nombre') => {
    const [etiqueta, ejemplo] = CATALOGOS[catalogo][nombre];
    return campo({
      id: `${catalogo}-${nombre}`,
      nombre,
      etiqueta,
      atributos: html`required autocomplete="off" placeholder="${ejemplo}"`,
    });
  };
  return [texto('codigo'), texto('nombre')];
};

const camposDeGrado = [
  campo({
    id: 'grado-nivel',
    nombre: 'nivel',
    etiqueta: 'Nivel Educativo',
    opciones: [['', 'Seleccionar'], ...NIVELES],
  }),
  campo({
    id: 'grado-regimen',
    nombre: 'regimen',
    etiqueta: 'Régimen / Tipo de Período',
    opciones: [['', 'Seleccionar'], ...REGIMENES],
  }),
  campoDeNumero({
    id: 'grado-orden',
    nombre: 'orden',
    etiqueta: 'Número de Orden',
    minimo: 1,
    atributos: html`placeholder="1"`,
  }),
  campoDeNumero({
    id: 'grado-meses',
    nombre: 'meses',
    etiqueta: 'Duración (meses)',
    minimo: 1,
    atributos: html`placeholder="6"`,
  }),
  casilla({ id: 'grado-activo', nombre: 'activo', etiqueta: 'Activo', marcada: true }),
  casilla({ id: 'grado-ultimo', nombre: 'ultimo', etiqueta: 'Es último nivel' }),
  casilla({ id: 'grado-reinscripcion', nombre: 'reinscripcion', etiqueta: 'Permite reinscripción', marcada: true }),
];

const ficha = (id: string, titulo: string, campos: Markup[]) =>
  fichaLateral({ id, titulo, guardar: 'Guardar', campos: [html`<div class="grid gap-4">${campos}</div>`] });

const fichaDe = (catalogo: Catalogo, campos: Markup[] = []) =>
  ficha(`ficha-${catalogo}`, `Nuevo ${CATALOGOS[catalogo].uno}`, [...camposDe(catalogo), ...campos]);

const tiposPeriodo = {
  id: 'tab-tipos-periodo',
  idBoton: 'ver-tipos-periodo',
  texto: 'Tipos de Período',
  contenido: tarjetaDeLista({
    titulo: 'Tipos de período registrados',
    botones: botonNuevo('nuevo-tipos-periodo', 'Nuevo tipo de período'),
    contenido: html`<div id="tipos-periodo" class="mt-3"></div>`,
  }),
};

const fichaDeTipo = ficha('ficha-tipos-periodo', 'Nuevo tipo de período', [
  campo({
    id: 'tipo-nombre',
    nombre: 'nombre',
    etiqueta: 'Nombre *',
    atributos: html`required placeholder="Ej: Parcial"`,
  }),
  campo({ id: 'tipo-codigo', nombre: 'codigo', etiqueta: 'Código', atributos: html`placeholder="Ej: PAR"` }),
  campoDeNumero({
    id: 'tipo-cantidad',
    nombre: 'cantidad',
    etiqueta: 'Cantidad por Ciclo *',
    minimo: 1,
    atributos: html`required value="3"`,
  }),
  campoDeNumero({
    id: 'tipo-meses',
    nombre: 'meses',
    etiqueta: 'Duración (Meses)',
    minimo: 1,
    atributos: html`value="4"`,
  }),
  campo({
    id: 'tipo-descripcion',
    nombre: 'descripcion',
    etiqueta: 'Descripción',
    largo: true,
    atributos: html`rows="2" placeholder="Descripción del tipo de período"`,
  }),
  casilla({ id: 'tipo-promedio', nombre: 'promedioFinal', etiqueta: 'Permite Promedio Final', marcada: true }),
  casilla({ id: 'tipo-predeterminado', nombre: 'predeterminado', etiqueta: 'Es Predeterminado' }),
]);

export const pantalla = html`
${cabeza}
<section id="cifras" class="mb-4 min-h-19" aria-label="Resumen"></section>
<div class="flex flex-col">
${distribucion}
<div class="narrow:[&>.tesmor-segments>button]:basis-2/5">${pestanas('Catálogos de la escuela', [
  pestana('grados', 'Grados'),
  pestana('grupos', 'Grupos'),
  pestana('turnos', 'Turnos'),
  tiposPeriodo,
])}</div>
</div>
${fichaDe('grados', camposDeGrado)}
${fichaDe('grupos')}
${fichaDe('turnos')}
${fichaDeTipo}`;
