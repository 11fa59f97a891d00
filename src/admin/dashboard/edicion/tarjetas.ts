import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import type { Preferencias } from '../../comun/datos/tablero';
import { cargarTarjetas } from '../cargadores';
import type { ClaveDeTarjeta } from '../tablero/catalogo';
import { colocarTarjetas, tarjetaDe, tarjetasVisibles } from '../tablero/lienzo';
import { cambiarPreferencias, preferencias } from '../tablero/preferencias';

const sin =
  (clave: string) =>
  ({ activeWidgets, areas }: Preferencias) => ({
    activeWidgets: activeWidgets.filter((una) => una !== clave),
    areas: Object.fromEntries(
      Object.entries(areas).map(([area, suyas]) => [area, suyas.filter((una) => una !== clave)]),
    ),
  });

const con =
  (clave: string) =>
  ({ activeWidgets, areas }: Preferencias) => ({
    activeWidgets: [...new Set([...activeWidgets, clave])],
    areas: { ...areas, canvas: [...new Set([...(areas.canvas ?? []), clave])] },
  });

/** Takes a card off the board as soon as that is saved. */
export async function ocultarTarjeta(clave: ClaveDeTarjeta): Promise<void> {
  const tarjeta = tarjetaDe(clave);
  if (tarjeta.ariaBusy) return;
  tarjeta.ariaBusy = 'true';
  await cambiarPreferencias(sin(clave));
  tarjeta.ariaBusy = null;
  const lugar = tarjetasVisibles().indexOf(tarjeta);
  const teniaElFoco = tarjeta.contains(document.activeElement);
  colocarTarjetas();
  if (teniaElFoco) tarjetasVisibles().at(lugar)?.querySelector<HTMLElement>('.card-hide-btn')?.focus();
  mostrarNotificacion('Tarjeta ocultada', 'info', {
    texto: 'Puedes volver a añadirla en "Añadir tarjeta"',
    dura: 4500,
    alPie: true,
    seCierra: true,
    accion: { texto: 'Deshacer', hacer: () => anadirTarjeta(clave) },
  });
}

/** Puts a card at the end of the board as soon as that is saved, and fills it. */
export async function anadirTarjeta(clave: ClaveDeTarjeta): Promise<void> {
  await cambiarPreferencias(con(clave));
  colocarTarjetas();
  cargarTarjetas([clave]);
}

/** Makes a button's listener: the button is busy until the change is saved, and does it once. */
export const alPulsar =
  (hacer: () => Promise<void>) =>
  async ({ currentTarget }: Event): Promise<void> => {
    const pulsado = currentTarget as HTMLElement;
    if (pulsado.ariaBusy) return;
    pulsado.ariaBusy = 'true';
    await hacer();
    pulsado.ariaBusy = null;
  };

export const estaEnLaLista = (clave: ClaveDeTarjeta): boolean => preferencias.activeWidgets.includes(clave);
