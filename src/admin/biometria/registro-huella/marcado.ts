import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { CAPTURAS_REQUERIDAS, DERECHA, type Dedo, IZQUIERDA } from './dedos';

export const A_LOS_ALUMNOS = '/admin/alumnos.html';

export const mensaje = html`
<p id="mensaje" class="tesmor-notice" role="status"><strong id="mensaje-marca">[i]</strong><span id="mensaje-texto">Conectando con el lector de huellas...</span></p>`;

const huella = (numero: number) => html`
<div id="huella-${numero}" class="huella" data-estado="pending"><span id="huella-${numero}-marca" class="marca" aria-hidden="true">-</span>
<div><strong>Huella ${numero}</strong><p id="huella-${numero}-texto">Pendiente</p>
<button type="button" id="repetir-${numero}" class="tesmor-link" aria-label="Repetir la huella ${numero}">Repetir</button></div></div>`;

export const tarjetaDelAlumno = html`
<section class="alumno tesmor-card" aria-label="Alumno">
<div class="quien"><span id="alumno-letra" class="avatar" aria-hidden="true">?</span>
<div class="min-w-0"><h2 id="alumno-nombre">Cargando...</h2><p class="text-sm text-ink-2">No. control <span id="alumno-control">---</span></p></div></div>
<div class="huellas">${huella(1)}${huella(2)}</div>
<div class="flex flex-wrap items-center gap-x-3 gap-y-1 text-sm"><p id="conexion" class="tesmor-badge" data-estado="disconnected"><span class="tesmor-dot"></span><span id="conexion-texto">Desconectado</span></p>
<p id="lector" class="hidden">Lector conectado <strong id="lector-nombre">DigitalPersona U.are.U</strong></p></div>
</section>`;

const boton = ({ clave, dedo, texto }: Dedo) => html`
<button type="button" id="dedo-${clave}" class="dedo is-${dedo}" aria-pressed="false">${icono('fingerprint')}<span>${texto}</span></button>`;

const mano = (lado: string, titulo: string, dedos: Dedo[]) => html`
<div class="mano is-${lado}" role="group" aria-labelledby="mano-${lado}">${dedos.map(boton)}
<h3 id="mano-${lado}" class="palma">${titulo}</h3></div>`;

const captura = html`
<section id="captura" class="tesmor-card hidden" aria-labelledby="captura-titulo">
<h2 id="captura-titulo">Captura en progreso</h2><p id="captura-cuenta">0 / ${CAPTURAS_REQUERIDAS}</p>
<div class="tesmor-progress"><span id="captura-barra" class="text-brand"></span></div>
<ol id="captura-muestras">${Array.from({ length: CAPTURAS_REQUERIDAS }, (_, i) => html`<li>Muestra ${i + 1}</li>`)}</ol>
<p id="calidad" class="hidden">Calidad:<span class="tesmor-progress flex-1"><span id="calidad-barra"></span></span></p>
</section>`;

const completo = html`
<div id="completo" class="hidden">${icono('check_circle')}<h2>¡Registro Completo!</h2><p>Las 2 huellas digitales han sido registradas exitosamente.</p>
<a class="tesmor-btn is-primary" href="${A_LOS_ALUMNOS}">Volver a Alumnos</a></div>`;

export const trabajo = html`
<section class="trabajo tesmor-card" aria-labelledby="manos-titulo">
${completo}
<div><h2 id="manos-titulo">Seleccione un dedo para registrar</h2>
<p class="text-sm text-ink-2">Haga clic en el dedo que desea asociar a cada huella</p></div>
<div class="eleccion"><p id="paso"><span id="paso-numero">1</span><strong id="paso-texto">Seleccione el dedo para la Huella 1</strong></p>
<p id="eleccion" class="hidden">Dedo seleccionado: <strong id="dedo-elegido"></strong></p></div>
<fieldset id="manos" aria-labelledby="manos-titulo"><div class="manos">${mano('izquierda', 'Mano Izquierda', IZQUIERDA)}${mano('derecha', 'Mano Derecha', DERECHA)}
</div></fieldset>
<div class="botones">
<a class="tesmor-btn" href="${A_LOS_ALUMNOS}">← Volver a alumnos</a>
<button type="button" id="btn-reiniciar" class="tesmor-btn hidden">Reiniciar</button>
<button type="button" id="btn-conectar" class="tesmor-btn is-primary">Conectar lector</button>
<button type="button" id="btn-iniciar" class="tesmor-btn is-primary hidden" disabled>Iniciar captura</button>
</div>
</section>`;

const bitacora = html`
<section class="bitacora tesmor-card" aria-labelledby="bitacora-titulo">
<h2 id="bitacora-titulo">Bitácora</h2>
<div id="bitacora-vista" tabindex="0" role="log" aria-labelledby="bitacora-titulo">
<ol id="bitacora" class="tesmor-register"><li><span class="key">[--:--:--]</span> Esperando conexión...</li></ol></div>
</section>`;

export const lectura = html`<div class="lectura">${captura}${bitacora}
</div>`;
