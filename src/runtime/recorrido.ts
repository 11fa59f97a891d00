// Shows people round a page at their first visit on a device.
import type { Alignment, DriveStep, Side } from 'driver.js';
import { esperar } from './esperar';
import { documentoAnalizado } from './inicio/documento';
import { hayFallo, paginaLista } from './inicio/pagina-lista';
import { marcarLugar, quiereMovimiento } from './movimiento';
import { anotarRecorrido, desdeDondeEstan, huboRecorrido, tomarTurno } from './por-si-solo';
import { nadieEmpieza } from './quien-trabaja';
import type { Clave } from './sesion/claves';
import { guardarLocal, leerLocal } from './sesion/local';

const CALMA_MS = 1500;

interface Parada {
  /** Selector of what it points at; a page that lacks that leaves the stop out. Without one it stands in the middle. */
  donde?: string;
  titulo: string;
  texto: string;
  lado: Side;
  alineado: Alignment;
}

interface Recorrido {
  /** Key under which the device remembers that it has been shown. */
  clave: Clave;
  paradas: Parada[];
  /** Text of the last button. */
  terminar: string;
  /** Question for those who leave before the last stop. */
  preguntaAlOmitir?: string;
}

/** Gives the element to point at; one that is hidden at this moment is shown by what it stands in. */
function aLaVista(selector: string): Element {
  let lugar = document.querySelector(selector);
  while (lugar && !lugar.getClientRects().length) lugar = lugar.parentElement;
  return lugar as Element;
}

const paso = ({ donde, titulo, texto, lado, alineado }: Parada): DriveStep => ({
  element: donde ? () => aLaVista(donde) : undefined,
  popover: { title: titulo, description: texto, side: lado, align: alineado },
});

/**
 * Shows the tour once per device, and leaves people where they were. Who is busy, or can't fetch the guide, is asked at
 * the next visit.
 */
export async function ofrecerRecorrido({ clave, paradas, terminar, preguntaAlOmitir }: Recorrido): Promise<void> {
  await documentoAnalizado();
  if (leerLocal(clave) || huboRecorrido()) return;
  const guiaLista = esperar(CALMA_MS).then(() => import('driver.js'));
  if (!(await nadieEmpieza(guiaLista.then(paginaLista))) || hayFallo() || huboRecorrido()) return;
  const suyas = paradas.filter(({ donde }) => !donde || document.querySelector(donde));
  const porVer = desdeDondeEstan(suyas, ({ donde }) => (donde ? aLaVista(donde) : undefined));
  if (porVer.length < suyas.length || !tomarTurno()) return; // it comes once, and whole
  const { driver } = await guiaLista;
  const volver = marcarLugar();
  const terminarlo = () => {
    guardarLocal(clave, 'true');
    guia.destroy();
  };
  const salir = () => {
    if (guia.hasNextStep() && preguntaAlOmitir && !confirm(preguntaAlOmitir)) return;
    terminarlo();
    volver();
  };
  const guia = driver({
    steps: suyas.map(paso),
    animate: quiereMovimiento(),
    showProgress: true,
    progressText: '{{current}} de {{total}}',
    nextBtnText: 'Siguiente →',
    prevBtnText: '← Atrás',
    doneBtnText: terminar,
    closeBtnLabel: 'Cerrar',
    overlayColor: 'rgb(15 23 42)',
    onHighlighted: (senalado, _, { state }) => {
      // The kit announces whatever it points at as a button that opens a dialog.
      for (const atributo of ['aria-haspopup', 'aria-expanded', 'aria-controls']) senalado?.removeAttribute(atributo);
      state.popover?.nextButton.focus();
    },
    onDestroyStarted: salir,
    allowKeyboardControl: false,
  });
  // The kit listens for the key's release, which may belong to the question that was just answered.
  addEventListener('keydown', ({ key }) => {
    if (key === 'Escape' && guia.isActive()) salir();
  });
  // Nothing else can be pressed while it runs: who presses what it points at goes on with that.
  addEventListener(
    'click',
    ({ target }) => {
      const pulsado = target instanceof Element && target.closest('a, button, input, select');
      if (pulsado && guia.getActiveElement()?.contains(pulsado)) terminarlo();
    },
    true,
  );
  anotarRecorrido();
  guia.drive();
}
