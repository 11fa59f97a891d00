import { html } from '../../../src/pages/html';
import type { Escuela } from '../../area';
import { documento } from '../../paginas/documento';
import { momento, sumarDias } from '../../reloj';
import { datos, Rechazo } from '../../respuestas';
import { agregarTarea } from '../../tienda/velmar/tareas';
import { exigirRegla } from '../leer';
import { rutasPropias, tokenDeVelmar } from './ruta';

/** Events of the linked calendar, by days from today. */
const EVENTOS = [
  { titulo: 'Cumpleaños de Daniela', dentroDe: 2, horaInicio: '18:00', horaFin: '20:00' },
  { titulo: 'Cita con la dentista', dentroDe: 4, horaInicio: '17:30', horaFin: '18:15' },
  { titulo: 'Concierto de la banda escolar', dentroDe: 9, horaInicio: '19:00', horaFin: '21:00' },
];
const SIN_VINCULO = { conectado: false, googleEmail: null, ultimaSincronizacion: null };
const CONSENTIMIENTO = '/api/velmar/google-calendar/consentimiento';

/** Stands in for the other service too, with the page where people allow the link. */
export function googleCalendarVelmar(escuela: Escuela) {
  const { ruta, velmar, reloj } = escuela;
  const propia = rutasPropias(escuela);

  propia('GET', '/google-calendar/estado', ({ persona }) => datos({ data: persona.calendario ?? SIN_VINCULO }));

  propia('GET', '/google-calendar/auth-url', ({ peticion }) => {
    const { protocol, host } = peticion;
    return datos({
      url: `${protocol}://${host}${CONSENTIMIENTO}?cuenta=${encodeURIComponent(tokenDeVelmar(peticion))}`,
    });
  });

  ruta('GET', CONSENTIMIENTO, 'publico', ({ consulta: { cuenta = '', permitido }, respuesta }) => {
    const persona = velmar.leer(cuenta);
    if (!persona) throw new Rechazo('SESION_INVALIDA', 'Abre esta página desde tu agenda.');
    const { email } = persona.perfil;
    if (permitido) persona.calendario = { conectado: true, googleEmail: email, ultimaSincronizacion: null };
    const avisar = html`<p>Listo. Puedes cerrar esta ventana.</p>
<script>opener?.postMessage({ type: 'VELMAR_GCAL_SUCCESS' }, '*'); close();</script>`;
    const preguntar = html`<p>Velmar quiere leer los eventos de ${email}.</p>
<form><input type="hidden" name="cuenta" value="${cuenta}"><button class="tesmor-btn" name="permitido" value="1">Permitir</button></form>`;
    return respuesta.type('text/html').send(
      documento({
        lang: 'es-MX',
        titulo: 'Vincular Google Calendar',
        contenido: html`<h1>Vincular Google Calendar</h1>${permitido ? avisar : preguntar}`,
      }),
    );
  });

  /** Makes a task of each event, once, however often somebody asks. */
  propia('POST', '/google-calendar/sincronizar', ({ persona }) => {
    exigirRegla(persona.calendario, 'Vincula primero tu cuenta de Google Calendar.');
    const conocidas = new Set(persona.tareas.map(({ titulo }) => titulo));
    for (const { dentroDe, ...evento } of EVENTOS)
      if (!conocidas.has(evento.titulo)) {
        const fechaProgramada = sumarDias(reloj.hoy(), dentroDe);
        agregarTarea(velmar, persona, { ...evento, fechaProgramada, tipoTarea: 'FIJA', categoria: 'PERSONAL' });
      }
    persona.calendario.ultimaSincronizacion = momento(reloj.ahora());
    return datos({ sincronizados: EVENTOS.length });
  });
}
