/*
 * Serves a small page that lists the messages sent by the schools and the accounts that can sign
 * in, plus an address that makes the assistant speak to the demo account. The host name of the
 * request decides whose accounts are shown, while the mailbox is common to all schools. Helpers
 * turn messages and accounts into rows of cells, one function makes tables of them, and
 * `documento` wraps the result.
 */
import type { FastifyInstance } from 'fastify';
import { html, type Markup } from '../../src/pages/html';
import type { Servicio } from '../area';
import type { Mensaje } from '../bandeja';
import { ENTRADAS } from '../entradas';
import type { Portal } from '../modelo/tipos';
import type { Curso } from '../tienda/curso';
import type { Tienda } from '../tienda/tienda';
import { DEMOSTRACION } from '../tienda/velmar/demostracion';
import { documento } from './documento';

/**
 * The page has no scripts, so the refresh every 5 seconds is what brings in new messages.
 */
const ESTILO = html`<meta http-equiv="refresh" content="5">
<style>
  .tesmor-main { max-width: 60rem; margin: auto; }
  h1 { font-size: var(--text-2xl); }
  h1, section { margin-top: 24px; }
  h2, section > p { padding: 16px 16px 0; }
  section > p { padding-bottom: 16px; }
  h2 { font-size: var(--text-lg); }
  a { color: var(--color-action); text-decoration: underline; }
  .codigo { font-size: var(--text-2xl); font-weight: 700; letter-spacing: 0.1em; }
</style>`;

/**
 * Cells take their `data-label` from the column at the same index, so a row must follow the order
 * of `columnas` and have no more cells than it.
 */
const tabla = (columnas: string[], filas: (Markup | string)[][]) => html`
<div class="tesmor-room"><table class="tesmor-table">
<thead><tr>${columnas.map((columna) => html`<th scope="col">${columna}</th>`)}</tr></thead>
<tbody>${filas.map(
  (fila) => html`<tr>${fila.map((celda, i) => html`<td data-label="${columnas[i]}">${celda}</td>`)}</tr>`,
)}</tbody>
</table></div>`;

/**
 * Takes the hour and minute out of an ISO time: `2026-10-13T10:20:00` gives `10:20`.
 */
const filaMensaje = ({ enviado, medio, para, asunto, texto, codigo }: Mensaje) => [
  enviado.slice(11, 16),
  html`${para}<br>${medio}`,
  html`<strong>${asunto}</strong><br>${texto}`,
  html`<span class="codigo">${codigo}</span>`,
];

const enlace = (direccion: string, texto: string) => html`<a href="${direccion}">${texto}</a>`;

/**
 * Goes portal by portal, in the order of `ENTRADAS`, and lists just the accounts that carry a
 * `muestra`, the text for the last column. The link puts the school's id before the portal's host,
 * since that first label selects the school.
 */
function filasCuentas({ escuela, cuentas }: Tienda, puerto: number) {
  return Object.entries(ENTRADAS).flatMap(([portal, { nombre, anfitrion, pagina }]) =>
    cuentas
      .filter((cuenta) => cuenta.muestra && cuenta.portal === (portal as Portal))
      .map(({ usuario, muestra }) => [
        enlace(`http://${escuela.id}.${anfitrion}.localhost:${puerto}${pagina}`, nombre),
        usuario,
        muestra ?? '',
      ]),
  );
}

/** The companion app's account is the same for every school. */
const filaVelmar = (puerto: number) => [
  enlace(`http://velmar.localhost:${puerto}/`, 'Velmar'),
  DEMOSTRACION.email,
  'a student with a month of plans',
];

/**
 * This link has no host, so it stays on whichever one the page was opened at.
 */
const filasDelCurso = ({ participantes }: Curso) =>
  [...participantes.values()].map(({ email, muestra }) => [enlace('/brivanta/', 'Course'), email, muestra]);

const PULSO = {
  titulo: 'Tu tarde',
  mensaje: 'Tienes un hueco antes de tu próximo compromiso. ¿Avanzamos con una misión corta?',
};

/** Serves the mailbox of all that the schools send, and the list of who can sign in. */
export function servirPaginaLocal(servidor: FastifyInstance, servicio: Servicio) {
  const { escuelas, curso, bandeja, clave, velmar, canales } = servicio;
  // Redirects even when the account isn't found, in which case nothing is sent. The redirect also
  // leaves the browser at the list, whose refresh then doesn't send the pulse again.
  servidor.get('/__local/pulso', (_, respuesta) => {
    const persona = velmar.conCorreo(DEMOSTRACION.email);
    if (persona) canales.enviarAVelmar(persona.perfil.idUsuario, 'quellin_proactive_pulse', PULSO);
    return respuesta.redirect('/__local/');
  });

  servidor.get('/__local/', ({ hostname, port }, respuesta) => {
    // The first label of the host picks the school: `orvic318.localhost` gives `orvic318`. When no
    // school is found for it, the main one is shown.
    const tienda = escuelas.tienda(hostname.split('.')[0] ?? '') ?? escuelas.principal;
    const otras = escuelas.instituciones.filter(({ id }) => id !== tienda.escuela.id);
    // `documento` returns a plain string, which Fastify would send as plain text without this
    // type.
    return respuesta.type('text/html').send(
      documento({
        lang: 'en',
        titulo: 'Tesmor: mailbox and accounts',
        head: ESTILO,
        contenido: html`
<h1>Mailbox and accounts</h1>
<section class="tesmor-card">
<h2>Sent by the schools</h2>
${
  bandeja.mensajes.length
    ? tabla(['Time', 'To', 'Message', 'Code'], bandeja.mensajes.map(filaMensaje))
    : html`<p>Nothing yet.</p>`
}
</section>
<section class="tesmor-card">
<h2>Accounts of ${tienda.escuela.fullName}</h2>
<p>Their password is ${clave}. Other schools:${otras.map(
          ({ id, name }) => html` ${enlace(`http://${id}.localhost:${port}/__local/`, name)}`,
        )}</p>
${tabla(['Portal', 'User', 'Who'], [...filasCuentas(tienda, port ?? 80), filaVelmar(port ?? 80), ...filasDelCurso(curso)])}
<p>${enlace('/__local/pulso', 'Have the assistant speak to Velmar’s demo account')}, where its app is open.</p>
</section>`,
      }),
    );
  });
}
