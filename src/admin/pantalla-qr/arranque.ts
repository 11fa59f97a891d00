import { pedirPeriodo } from '../../runtime/datos/codigos-qr';
import { hayDialogoDelKit } from '../../runtime/dialogos/abierto';
import { botonPorId, mostrar, porId } from '../../runtime/elementos';
import { alternarPantallaCompleta, ofrecerPantallaCompleta } from '../../runtime/plataforma/pantalla-completa';
import { esSegundoClic } from '../../runtime/segundo-clic';
import { cargarClasesActivas } from './clases';
import { detenerProyeccion, estaProyectando, iniciarProyeccion, puntoElegido } from './proyeccion';
import { esDeClase } from './puntos';

const CON_TEXTO = 'input, select, textarea';

function alElegirPunto(): void {
  const deClase = esDeClase(puntoElegido());
  mostrar(deClase, 'eleccion-clase');
  if (deClase) void cargarClasesActivas();
}

/** Answers the keyboard: whoever stands at the projector has no mouse at hand. */
function alPulsarTecla(evento: KeyboardEvent): void {
  const { key, ctrlKey, metaKey, repeat } = evento;
  const esEspacio = key === ' ';
  const esF = key.toLowerCase() === 'f' && !ctrlKey && !metaKey;
  if ((!esEspacio && !esF) || document.activeElement?.matches(CON_TEXTO) || hayDialogoDelKit()) return;
  evento.preventDefault();
  if (repeat) return;
  if (esEspacio) botonPorId('btn-iniciar').click();
  else void alternarPantallaCompleta(document.documentElement);
}

export function arrancar(): void {
  const periodo = pedirPeriodo();
  porId('btn-iniciar').addEventListener('click', (evento) => {
    if (esSegundoClic(evento)) return;
    if (estaProyectando()) detenerProyeccion();
    else void iniciarProyeccion(periodo);
  });
  ofrecerPantallaCompleta('btn-pantalla-completa', document.documentElement);
  porId('select-punto').addEventListener('change', alElegirPunto);
  document.addEventListener('keydown', alPulsarTecla);
  alElegirPunto(); // the browser may have kept a choice
}
