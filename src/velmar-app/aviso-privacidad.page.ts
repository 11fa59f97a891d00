import { html } from '../pages/html';
import { porCompletar } from '../pages/por-completar';
import { legalPages, list, owner } from './screens/legal/legal-page';

const COLLECTED = [
  [
    'Identificación y cuenta',
    'Nombre, correo, contraseña cifrada, edad, ocupación y sexo',
    'Abrir tu cuenta y dirigirse a ti',
  ],
  [
    'Organización y productividad',
    'Tareas, pensamientos del buzón, proyectos y metas',
    'Ordenar tu agenda y sugerirte qué sigue',
  ],
  [
    'Bienestar y ánimo',
    'Cómo te sientes y tu energía del 1 al 5, cuando lo registras',
    'Proponerte tareas y descansos que te queden bien',
  ],
  ['Sesiones de enfoque', 'Inicio, fin, minutos y pausas de cada sesión', 'Medir tu tiempo y mostrarte tu avance'],
  ['Dictado por voz con IA, opcional', 'El texto de lo que dictas', 'Llenar la tarea o el pensamiento por ti'],
  [
    'Constancia legal y seguridad',
    'Correo, nombre, fecha, hora, dirección IP y versión aceptada',
    'Probar tu consentimiento y proteger tu cuenta',
  ],
];

const collected = html`
<table class="w-full text-left text-sm">
<thead class="narrow:sr-only"><tr class="border-b border-line">${['Categoría', 'Datos', 'Para qué'].map((name) => html`<th scope="col" class="py-2 pr-4">${name}</th>`)}</tr></thead>
<tbody>${COLLECTED.map(
  ([category, data, purpose]) => html`
<tr class="border-b border-line align-top narrow:grid narrow:py-2"><th scope="row" class="py-2 pr-4 narrow:py-0">${category}</th><td class="py-2 pr-4 narrow:py-0">${data}</td><td class="py-2 text-ink-2 narrow:py-0">${purpose}</td></tr>`,
)}</tbody>
</table>`;

const RIGHTS = [
  ['Acceso', 'Saber qué datos tuyos hay y cómo se usan.'],
  ['Rectificación', 'Corregir los que estén mal o incompletos. Los de tu perfil los cambias tú, en «Mi perfil».'],
  ['Cancelación', 'Pedir que se borren cuando ya no hagan falta.'],
  ['Oposición', 'Negarte a un uso concreto, como las estadísticas.'],
];

export default legalPages({
  paths: ['/velmar/privacidad.html', '/velmar/aviso-privacidad.html'],
  title: 'Aviso de Privacidad Integral y Políticas de Privacidad',
  badge: 'PRIVACIDAD Y DATOS',
  eyebrow: 'Ley Federal de Protección de Datos Personales en Posesión de los Particulares (LFPDPPP)',
  summary:
    'Qué datos guarda Tesmor Velmar, tu agenda personal, para qué los usa y cómo los consultas, corriges o borras.',
  facts: [
    'Versión vigente: 1.0 · Octubre 2026',
    'Base de datos auditada: TesmorLeads',
    'Cumplimiento: LFPDPPP y Reglamento',
  ],
  sections: [
    {
      id: 'aviso-integral',
      title: 'Identidad y domicilio del responsable',
      text: html`
<dl class="grid gap-x-4 gap-y-2 sm:grid-cols-[auto_1fr]">${[
        ['Responsable', owner('titular')],
        ['Marca', owner('registroDeMarca')],
        ['Producto', 'Tesmor Velmar'],
        ['Domicilio y jurisdicción', owner('domicilio')],
        ['Privacidad', owner('correoDePrivacidad')],
        ['Solicitudes ARCO', owner('correoArco')],
      ].map(([name, value]) => html`<dt class="text-ink-2">${name}</dt><dd>${value}</dd>`)}</dl>`,
    },
    {
      id: 'datos-recabados',
      title: 'Datos que se recaban',
      text: html`${collected}
<p>Lo que registras de tu ánimo lo administras tú y no es un dato clínico. Al marcar la casilla de aceptación en tu registro das tu consentimiento para tratarlo.</p>
<p>No se recaban tu ubicación, tus contactos, tus fotos ni datos bancarios. Del dictado se guarda el texto, no la grabación.</p>`,
    },
    {
      id: 'finalidades',
      title: 'Finalidades',
      text: html`
<h3>Primarias, necesarias para darte el servicio</h3>
${list([
  'Crear tu cuenta y comprobar que eres tú.',
  'Guardar tu agenda y sincronizarla entre tus dispositivos.',
  'Medir tus sesiones de enfoque y tus descansos.',
  'Sugerirte tareas según tu ánimo, tu energía y tus metas.',
  'Convertir en tareas lo que dictas o escribes.',
  'Recordarte lo que tienes programado.',
  'Conservar la constancia de tu aceptación.',
])}
<h3>Secundarias</h3>
<p>Estadísticas anónimas sobre el uso de la app. Tus datos no se usan para publicidad de terceros. Para oponerte, escribe a: ${owner('correoDePrivacidad')}</p>`,
    },
    {
      id: 'politicas-privacidad',
      title: 'Políticas de privacidad y seguridad',
      text: html`${list([
        html`<strong>Cifrado:</strong> los datos viajan cifrados. De tu contraseña se guarda solo un resumen irreversible con sal.`,
        html`<strong>Cuentas separadas:</strong> cada consulta exige tu identificador y un token firmado; nadie ve lo de otra persona.`,
        html`<strong>Sin venta de datos:</strong> no se venden ni se ceden a terceros.`,
        html`<strong>Lo mínimo y por el tiempo necesario:</strong> al borrar tu cuenta se borran con ella tus tareas, sesiones y registros de ánimo.`,
        html`<strong>Cookies técnicas y almacenamiento local:</strong> la cookie de sesión <code>tesmor_velmar_token</code> (HttpOnly) y una copia de tus datos en tu dispositivo, para trabajar sin conexión. Cerrar sesión borra la copia.`,
      ])}
<p>${porCompletar('proveedor que aloja la base de datos y país en que se encuentra')}</p>`,
    },
    {
      id: 'bitacora-aceptacion',
      title: 'Constancia digital de aceptación',
      text: html`
<p>Al aceptar se guardan:</p>
${list([
  'Tu correo electrónico.',
  'Tu nombre.',
  'La fecha (AAAA-MM-DD).',
  'La hora (HH:MM:SS, tiempo del centro de México).',
  'La dirección IP de origen.',
  'La versión aceptada.',
])}
<p>Puedes consultarla cuando quieras en «Mi perfil».</p>`,
    },
    {
      id: 'derechos-arco',
      title: 'Derechos ARCO',
      text: html`
<dl class="grid gap-3 sm:grid-cols-2">${RIGHTS.map(([name, text]) => html`<div class="rounded-control bg-sunken p-4"><dt class="font-bold">${name}</dt><dd>${text}</dd></div>`)}</dl>
<p>Para ejercerlos, o para pedir la baja de tu cuenta:</p>
<ol class="list-decimal space-y-1 pl-5">
<li>Escribe con el asunto «Derechos ARCO Velmar» a: ${owner('correoArco')}</li>
<li>Incluye tu nombre, el correo de tu cuenta y qué solicitas.</li>
<li>Recibirás acuse en 5 días hábiles y respuesta en 20.</li>
</ol>
<p>También puedes borrar tu cuenta y todos tus datos de inmediato en «Mi perfil».</p>`,
    },
    {
      id: 'cambios',
      title: 'Cambios a este aviso y autoridad',
      text: html`
<p>Los cambios se publican en esta página, con su versión y su fecha.</p>
<p>Si consideras que tu derecho a la protección de datos no fue respetado, puedes acudir a la autoridad federal en la materia.</p>`,
    },
  ],
  end: html`
<section id="velmar-audit-box" class="tesmor-card space-y-3 p-5">
<h2 class="text-lg">Verificación de trazabilidad legal Tesmor Velmar</h2>
<p>Esto es lo que el servidor ve de ti en este momento, y tu última aceptación si tienes la sesión abierta.</p>
<p class="flex flex-wrap gap-2">
<span id="live-ip-pill" class="tesmor-badge">Dirección IP detectada: verificando...</span>
<span id="live-version-pill" class="tesmor-badge">Versión legal: v1.0</span>
<span id="live-status-pill" class="tesmor-badge">Base de datos: TesmorLeads</span>
</p>
</section>`,
  scripts: ['/velmar/legal-status.js'],
});
