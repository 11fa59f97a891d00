import { render } from 'lit-html';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { escribir, porId } from '../../runtime/elementos';
import { esperar } from '../../runtime/esperar';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { explicar } from './intro';
import { type Accion, atendidas, barajar, haTerminado, jugar, PARTIDA_NUEVA } from './partida';
import { PUBLICACIONES, type Publicacion } from './publicaciones';
import { mostrarReporte } from './reporte';
import { TIPOS } from './rotulos';
import { tarjeta } from './tarjeta';

/** Time to see the full gauge before the report covers it. The last notice is gone by then. */
const ANTES_DEL_REPORTE_MS = 1800;
const ULTIMO_AVISO_MS = 1200;

const feed = barajar(PUBLICACIONES);
let partida = PARTIDA_NUEVA;

const dibujarMedidor = () => {
  const { nivel } = partida;
  escribir('post-counter', `${atendidas(partida)} / ${feed.length}`);
  escribir('algo-percentage', `${nivel}%`);
  porId('algo-barra').ariaValueNow = String(nivel);
  const barra = porId('algo-bar');
  barra.style.width = `${nivel}%`;
  barra.classList.toggle('es-bajo', nivel < 30);
  barra.classList.toggle('es-alto', nivel > 75);
};

function dibujar(): void {
  const tarjetas = feed.map((publicacion, lugar) =>
    tarjeta({ publicacion, lugar: lugar + 1, total: feed.length }, partida, (accion) => responder(publicacion, accion)),
  );
  render(tarjetas, porId('feed-container'));
  dibujarMedidor();
}

const destellar = ({ id }: Publicacion, correcta: boolean) =>
  porId(`post-${id}`).animate(
    { outline: [`5px solid var(--color-${correcta ? 'ok' : 'bad'})`, '5px solid transparent'] },
    800,
  );

async function responder(publicacion: Publicacion, accion: Accion): Promise<void> {
  const antes = partida;
  partida = jugar(antes, publicacion, accion);
  const decision = partida.decisiones.at(-1);
  if (partida === antes || !decision) return;
  dibujar();
  destellar(publicacion, decision.correcta);
  const termino = haTerminado(partida);
  mostrarNotificacion(TIPOS[publicacion.type].texto, decision.correcta ? 'success' : 'error', {
    texto: termino ? undefined : publicacion.feedback[accion === 'share' ? 'save' : accion],
    dura: termino ? ULTIMO_AVISO_MS : 3500,
    alPie: true,
  });
  if (!termino) return;
  await esperar(ANTES_DEL_REPORTE_MS);
  await mostrarReporte(partida);
}

/** Presses a button of the feed. Published for callers outside of this repository. */
function handleAction(postId: number, accion: Accion): void {
  const publicacion = feed.find(({ id }) => id === postId);
  if (publicacion) void responder(publicacion, accion);
}

iniciarPantalla(() => {
  window.handleAction = handleAction;
  dibujar();
  void explicar();
});
