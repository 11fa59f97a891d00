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
  /** `en orden` runs after the ones before it; the others run as soon as they arrive. */
  carga: 'en orden' | 'diferida' | 'libre';
  falta?: () => boolean;
}

const ACTUALIZADOR = '/js/tesmor-app-updater.js';

/** Scripts that every page of the portals needs and may lack. */
const MODULOS: Modulo[] = [
  {
    marca: '_tesmorUtilsLoaded',
    direccion: '/js/tesmor-utils.js?v=20260922',
    carga: 'en orden',
    falta: () => !window._tesmorFetchInterceptorInstalled,
  },
  {
    marca: '_tesmorBridgeLoaded',
    direccion: '/js/lib/tesmor-bridge.js',
    carga: 'en orden',
    falta: () => !window.TesmorBridge,
  },
  { marca: '_tesmorMessagesLoaded', direccion: '/js/tesmor-messages.js', carga: 'diferida' },
  { marca: '_tesmorUpdaterLoaded', direccion: ACTUALIZADOR, carga: 'diferida', falta: enTelefono },
  { marca: '_tesmorDesktopLoaded', direccion: '/js/tesmor-desktop-client.js?v=20261009', carga: 'en orden' },
  {
    marca: '_tesmorCopilotoProfesorLoaded',
    direccion: '/js/profesor/copiloto-profesor.js',
    carga: 'libre',
    falta: () => CON_ASISTENTES && portalDeLaPagina() === 'profesor',
  },
];

/** Whether the page brings the script by a tag of its own, which then serves. */
const estaEnLaPagina = (direccion: string) =>
  document.querySelector(`script[src*="${direccion.replace(/\?.*/, '')}"]`) !== null;

function inyectar({ direccion, carga }: Pick<Modulo, 'direccion' | 'carga'>): HTMLScriptElement {
  const script = document.createElement('script');
  script.src = direccion;
  if (carga === 'en orden') script.async = false;
  if (carga === 'diferida') Object.assign(script, { defer: true, fetchPriority: 'low' });
  document.head.append(script);
  return script;
}

/** Loads the app's updater in a browser, where it is there only for those who ask for it in the menu. */
export async function traerActualizador(): Promise<typeof window.TesmorAppUpdater> {
  if (window.TesmorAppUpdater) return window.TesmorAppUpdater;
  const script = inyectar({ direccion: ACTUALIZADOR, carga: 'libre' });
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
