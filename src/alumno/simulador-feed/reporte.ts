import { html, type TemplateResult } from 'lit-html';
import type { Icono } from '../../estilos/iconos';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { barra } from '../../runtime/barra';
import { icono } from '../../runtime/icono';
import { type Accion, type Decision, informeDe, type Partida } from './partida';
import { CATEGORIAS, TIPOS } from './rotulos';

interface Perfil {
  /** Lowest accuracy of the profile, in percent. */
  desde: number;
  titulo: string;
  texto: string;
  icono: Icono;
  tono: 'ok' | 'warn' | 'bad';
}

const PERFILES: Perfil[] = [
  {
    desde: 85,
    titulo: 'Perfil profesional',
    texto:
      'Tu criterio digital es excelente. Sabes distinguir contenido de valor, detectar clickbait y rechazar información sin fundamento.',
    icono: 'shield',
    tono: 'ok',
  },
  {
    desde: 60,
    titulo: 'Perfil en desarrollo',
    texto:
      'Tienes buen criterio pero aún caes en algunos contenidos ambiguos. Practica identificar señales de clickbait y pseudociencia.',
    icono: 'show_chart',
    tono: 'warn',
  },
  {
    desde: 0,
    titulo: 'Perfil vulnerable',
    texto:
      'Tu algoritmo está siendo entrenado hacia contenido sin valor. Es importante desarrollar pensamiento crítico para filtrar lo que consumes.',
    icono: 'warning',
    tono: 'bad',
  },
];

export const perfilDe = (precision: number) => PERFILES.find(({ desde }) => precision >= desde) as Perfil;

const AL_FALLAR: Record<Accion, string> = {
  like: 'Le diste like',
  save: 'Lo guardaste',
  share: 'Lo compartiste',
  dislike: 'Lo rechazaste',
};

const alAcertar = (accion: Accion) => (accion === 'dislike' ? 'Lo rechazaste correctamente' : 'Interacción positiva');

const cifra = (valor: number | string, texto: string, tono: string) =>
  html`<div><span class="figure num text-${tono}-ink">${valor}</span><span class="caption">${texto}</span></div>`;

const seccion = (titulo: string, dibujo: Icono, contenido: TemplateResult[]) => html`
  <h3 class="mt-5 mb-2 flex items-center gap-2 font-bold text-ink">${icono(dibujo)}${titulo}</h3>
  <ul class="grid gap-2 text-sm">${contenido}</ul>`;

const renglon = ({ publicacion, accion, correcta }: Decision) => {
  const tipo = TIPOS[publicacion.type];
  const [dibujo, tono]: [Icono, string] = correcta ? ['check_circle', 'ok'] : [tipo.icono, tipo.tono];
  return html`
    <li class="flex gap-2">
      <span class="text-lg leading-none text-${tono}-ink">${icono(dibujo)}</span>
      <span class="wrap-anywhere"><strong class="text-ink">${publicacion.handle}</strong><br />${correcta ? alAcertar(accion) : AL_FALLAR[accion]} — ${tipo.texto}</span>
    </li>`;
};

function contenidoDe(partida: Partida): TemplateResult {
  const { aciertos, errores, precision, categorias, aMejorar, acertadas } = informeDe(partida);
  const perfil = perfilDe(precision);
  return html`
    <div class="feed-reporte">
      <div class="tesmor-notice is-${perfil.tono} mb-4 items-start">
        <span class="text-2xl leading-none">${icono(perfil.icono)}</span>
        <div><strong class="text-lg">${perfil.titulo}</strong><p>${perfil.texto}</p></div>
      </div>
      <div class="tesmor-figures">
        ${cifra(aciertos, 'Correctas', 'ok')}${cifra(errores, 'Incorrectas', 'bad')}${cifra(`${precision}%`, 'Precisión', perfil.tono)}
      </div>
      ${seccion(
        'Rendimiento por categoría',
        'bar_chart',
        categorias.map(([categoria, suya]) => {
          const { texto, icono: dibujo, color } = CATEGORIAS[categoria];
          return html`
            <li>
              <p class="mb-1 flex items-center gap-2"><span style="color:${color}">${icono(dibujo)}</span><span class="grow">${texto}</span><strong class="num text-ink">${suya}%</strong></p>
              <div style="color:${color}">${barra(suya)}</div>
            </li>`;
        }),
      )}
      ${aMejorar.length ? seccion('Decisiones a mejorar', 'cancel', aMejorar.map(renglon)) : ''}
      ${acertadas.length ? seccion('Decisiones acertadas', 'check_circle', acertadas.map(renglon)) : ''}
    </div>`;
}

/** Shows the report, then leads to the mentors. Back from there doesn't lead to a game that is over. */
export async function mostrarReporte(partida: Partida): Promise<void> {
  await abrirDialogo({
    titulo: 'Reporte de entrenamiento',
    contenido: contenidoDe(partida),
    confirmar: 'Entendido',
    iconoConfirmar: 'check',
    fijo: 'salvo Escape',
    sigueEnOtroSitio: true,
  });
  location.replace('/alumnos/mentores.html');
}
