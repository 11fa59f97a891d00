import { campo, casilla, seccion } from '../../pages/campo';
import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { pestanas } from '../../pages/pestanas';
import { campoDeNumero } from '../comun/campo-numero';
import { AL_PANEL } from '../comun/pagina';
import { tarjetaDeLista } from '../comun/tarjeta';

const cabeza = encabezado({
  titulo: 'WhatsApp institucional',
  texto: 'Canal oficial de notificaciones de entrada, salida y alertas a tutores',
  volver: AL_PANEL,
  insignia: { id: 'stat-waba-pro', texto: '—' },
});

const credenciales = html`
<section class="tesmor-card p-4">
<div id="lectura-de-ajustes"></div>
<form id="ajustes" class="hidden grid gap-4" autocomplete="off">
${seccion('Datos de conexión', [
  campo({
    id: 'ajustes-clave',
    nombre: 'clave',
    etiqueta: 'API Key de Infobip *',
    atributos: html`type="password" autocomplete="new-password"`,
  }),
  campo({
    id: 'ajustes-base',
    nombre: 'baseUrl',
    etiqueta: 'Base URL de Infobip *',
    atributos: html`type="url" required placeholder="https://tu-cuenta.api.example.com" title="Escribe la dirección completa; empieza con https://"`,
  }),
])}
${seccion('Configuración de envío', [
  campo({
    id: 'ajustes-numero',
    nombre: 'numero',
    etiqueta: 'Número de origen (WABA) *',
    ancho: 'medio',
    atributos: html`required inputmode="numeric" placeholder="5215512345678"`,
  }),
  campo({
    id: 'ajustes-plantilla',
    nombre: 'plantilla',
    etiqueta: 'Nombre de plantilla predeterminada *',
    ancho: 'medio',
    atributos: html`required placeholder="Ej: entrada"`,
  }),
  campo({
    id: 'ajustes-idioma',
    nombre: 'idioma',
    etiqueta: 'Idioma por defecto',
    ancho: 'medio',
    opciones: [
      ['es', 'Español (es)'],
      ['en', 'Inglés (en)'],
    ],
  }),
  campoDeNumero({
    id: 'ajustes-timeout',
    nombre: 'timeout',
    etiqueta: 'Timeout (milisegundos)',
    ancho: 'medio',
    minimo: 1000,
    maximo: 120_000,
    atributos: html`value="30000" placeholder="Ej: 30000"`,
  }),
  casilla({ id: 'ajustes-activa', nombre: 'activa', etiqueta: 'Habilitar envíos de WhatsApp' }),
])}
<p class="tesmor-notice">${icono('info')}<span>Asegúrate de configurar la URL Base que se encuentra en la pantalla inicial de la plataforma de Infobip. Además, el número debe incluir el código de país sin el símbolo de +.</span></p>
<button id="guardar-ajustes" class="tesmor-btn is-primary justify-self-start">Guardar configuración</button>
</form>
</section>`;

const historial = tarjetaDeLista({
  titulo: 'Últimos mensajes enviados',
  botones: html`<button type="button" id="actualizar-envios" class="tesmor-btn" title="Actualizar logs">${icono('refresh')}Actualizar</button>`,
  contenido: html`<div id="envios" data-cargando="Cargando bitácora de mensajes..."></div>`,
});

export const pantalla = html`
${cabeza}
<section id="estado" class="mb-4 min-h-21 narrow:min-h-16 narrow:[&_.tesmor-figures>:nth-child(2)]:min-w-32" aria-label="Estado del canal"></section>
${pestanas('Secciones de WhatsApp', [
  { id: 'credenciales', idBoton: 'ver-credenciales', texto: 'Credenciales de API', contenido: credenciales },
  { id: 'historial', idBoton: 'ver-historial', texto: 'Historial de mensajes', contenido: historial },
])}`;
