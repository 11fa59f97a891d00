import { CON_ASISTENTES } from '../../runtime/ajustes';
import { enTelefono } from '../../runtime/plataforma/telefono';
import { portalDeLaPagina } from '../../runtime/portal';

type Marca =
  | '_tesmorUtilsLoaded'
  | '_tesmorBridgeLoaded'
  | '_tesmorMessagesLoaded'
  | '_tesmorUpdaterLoaded'
  | '_tesmorDesktopLoaded'
  | '_tesmorCopilotoProfesorLoaded';

interface Modulo {
  marca: Marca;
  direccion: string;
  /** Those with less haste leave the line to the page's own requests. */
  sinPrisa?: boolean;
  falta?: () => boolean;
}

const ACTUALIZADOR = '/js/tesmor-app-updater.js';

/** Scripts that every page of the portals needs and may lack. */
const MODULOS: Modulo[] = [
  {
    marca: '_tesmorUtilsLoaded',
    direccion: '/js/tesmor-utils.js?v=20260922',
    falta: () => !window._tesmorFetchInterceptorInstalled,
  },
  {
    marca: '_tesmorBridgeLoaded',
    direccion: '/js/lib/tesmor-bridge.js',
    falta: () => !window.TesmorBridge,
  },
  { marca: '_tesmorDesktopLoaded', direccion: '/js/tesmor-desktop-client.js?v=20261009' },
  {
    marca: '_tesmorCopilotoProfesorLoaded',
    direccion: '/js/profesor/copiloto-profesor.js',
    falta: () => CON_ASISTENTES && portalDeLaPagina() === 'profesor',
  },
  { marca: '_tesmorMessagesLoaded', direccion: '/js/tesmor-messages.js', sinPrisa: true },
  { marca: '_tesmorUpdaterLoaded', direccion: ACTUALIZADOR, sinPrisa: true, falta: enTelefono },
];

/** Whether the page brings the script by a tag of its own, which then serves. */
const estaEnLaPagina = (direccion: string) =>
  document.querySelector(`script[src*="${direccion.replace(/\?.*/, '')}"]`) !== null;

/** Brings a script, which runs after those that were asked for before it: they have what it borrows. */
function inyectar({ direccion, sinPrisa }: Pick<Modulo, 'direccion' | 'sinPrisa'>): HTMLScriptElement {
  const script = document.createElement('script');
  script.src = direccion;
  script.async = false;
  if (sinPrisa) script.fetchPriority = 'low';
  document.head.append(script);
  return script;
}

/** Loads the app's updater in a browser, where it is there only for those who ask for it in the menu. */
export async function traerActualizador(): Promise<typeof window.TesmorAppUpdater> {
  if (window.TesmorAppUpdater) return window.TesmorAppUpdater;
  const script = inyectar({ direccion: ACTUALIZADOR });
  await new Promise((listo) => {
    script.onload = listo;
    script.onerror = listo;
  });
  return window.TesmorAppUpdater;
}

function inyectarEstilos() {
  if (document.querySelector('link[rel="stylesheet"][href*="tesmor-floating-ui"]')) return;
  const enlace = document.createElement('link');
  enlace.rel = 'stylesheet';
  enlace.href = '/css/tesmor-floating-ui.css?v=20261021';
  document.head.append(enlace);
}

/** Brings what the page lacks: everything, or the modules with these marks. */
export function inyectarModulos(marcas?: Marca[]): void {
  for (const modulo of MODULOS) {
    const { marca, direccion, falta } = modulo;
    if (window[marca] || falta?.() === false || marcas?.includes(marca) === false) continue;
    if (!estaEnLaPagina(direccion)) inyectar(modulo);
    window[marca] = true;
  }
  inyectarEstilos();
}
