import { campo } from '../../pages/campo';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { segmentos } from '../../pages/segmentos';
import { herramienta, nota } from '../comun/contenido/marcado';
import { CIRCUITOS, EJERCICIOS } from './ejercicios';

export const calculadoraDeSueno = herramienta({
  titulo: 'Calculadora de Ciclos de Sueño (Ciclos de 90 min)',
  etiqueta: 'Evita la inercia del sueño',
  contenido: html`
${segmentos({
  id: 'sb-sleep-mode',
  leyenda: 'Qué hora conoces',
  opciones: [
    ['wake', 'Quiero despertarme a las...', 'btn-mode-wake'],
    ['sleep', 'Me voy a dormir a las...', 'btn-mode-sleep'],
  ],
})}
<div class="my-3 flex flex-wrap items-end gap-3">${campo({
    id: 'sb-sleep-time-input',
    etiqueta: 'Selecciona la hora objetivo:',
    atributos: html`type="time" value="06:30"`,
  })}
<button type="button" id="btn-calc-sleep" class="tesmor-btn">Calcular Horarios</button></div>
<ul id="sb-sleep-results-grid" class="salud-horas" aria-live="polite"></ul>
${nota('A tu edad el cuerpo pide de 8 a 10 horas por noche. La estrella marca 7.5: si puedes, mejor los 6 ciclos. Con 3 o 4 te falta sueño. Ya van contados 15 minutos para dormirte. Un ciclo dura unos 90, y cambia de una persona a otra.')}`,
});

export const calculadoraDeAgua = herramienta({
  titulo: 'Calculadora de Hidratación para Enfoque Cognitivo',
  etiqueta: 'Cerebro 75% Agua',
  contenido: html`
<div class="flex flex-wrap items-end gap-3">${campo({
    id: 'sb-input-weight',
    etiqueta: 'Tu peso corporal (kg):',
    atributos: html`type="number" inputmode="decimal" min="30" max="150" step="any" value="65"`,
  })}
<button type="button" id="btn-calc-water" class="tesmor-btn">Calcular Litros</button></div>
<p class="mt-3">Meta diaria recomendada: <strong id="sb-water-result" class="num block text-2xl" aria-live="polite">2.3 L / día</strong></p>
${nota('Es una guía y cuenta también el agua de la comida. Repártela durante el día y bebe más si hace calor o haces ejercicio. Tu peso no se guarda ni se envía a nadie.')}`,
});

export const temporizadorDeRutina = herramienta({
  titulo: 'Rutina Rápida de Calistenia (15 Minutos)',
  etiqueta: `${CIRCUITOS} Circuitos x ${EJERCICIOS.length} Ejercicios`,
  contenido: html`
<div class="text-center"><p id="calis-exercise-name" class="salud-ejercicio">${EJERCICIOS[0].nombre}</p>
<p id="calis-timer-display" class="num my-1 text-[3.5rem] leading-none font-bold" role="timer">00:45</p>
<p id="calis-status-text" class="text-sm text-ink-2" aria-live="polite">¡Listo para comenzar! 45s ejercicio + 15s descanso</p>
<div class="mt-4 flex flex-wrap justify-center gap-3">
<button type="button" id="btn-calis-start" class="tesmor-btn is-primary">${icono('play_arrow')}Iniciar Rutina</button>
<button type="button" id="btn-calis-pause" class="tesmor-btn is-primary hidden">${icono('pause')}Pausar</button>
<button type="button" id="btn-calis-reset" class="tesmor-btn">${icono('refresh')}Reiniciar</button></div></div>
<dl class="mt-5 grid gap-3 text-sm sm:grid-cols-2">${EJERCICIOS.map(({ nombre, como }) => html`<div><dt class="font-semibold">${nombre}</dt><dd class="text-ink-2">${como}</dd></div>`)}</dl>`,
});

export const guiaDeRespiracion = herramienta({
  titulo: 'Guía Visual de Respiración Anti-Ansiedad',
  etiqueta: 'Prueba dos minutos',
  contenido: html`
${segmentos({
  id: 'breath-mode',
  leyenda: 'Forma de respirar',
  opciones: [
    ['box', 'Box 4-4-4-4', 'btn-mode-box'],
    ['sigh', 'Suspiro Fisiológico', 'btn-mode-sigh'],
  ],
})}
<div class="mt-3 text-center"><div class="grid h-56 place-items-center"><div id="breath-circle" class="salud-circulo"><span id="breath-label">Pausa</span></div></div>
<p id="breath-instruction" class="min-h-12 font-semibold" aria-live="polite">Haz clic en 'Iniciar Respiración'</p>
<button type="button" id="btn-breath-start" class="tesmor-btn is-primary">${icono('play_arrow')}Iniciar Respiración</button>
<button type="button" id="btn-breath-stop" class="tesmor-btn hidden">${icono('stop')}Detener</button></div>
${nota('Hazlo con calma y sin forzar. Si te mareas o te incomoda retener el aire, vuelve a respirar como siempre.')}`,
});
