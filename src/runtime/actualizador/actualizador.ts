import { documentoAnalizado } from '../inicio/documento';
import { mostrarAviso, quitarAviso } from './aviso';
import { checkForUpdates } from './consulta';
import { triggerDirectDownload } from './descarga';
import { vestirVentana } from './estilos';
import { atarBotones, dejarSoloElMenu, mostrarInsignias, ocultarInsignias, PARTES_DEL_MARCO } from './insignias';
import { showUpdateModal } from './ventana';
import { averiguarVersion, esMasNueva, getInstalledVersion, isNativeAndroidApp, limpiarVersion } from './version';

const ESPERA_ANTES_DE_CONSULTAR_MS = 1200;

async function consultarEnSegundoPlano() {
  const publicada = await checkForUpdates();
  if (!publicada?.success) return;
  if (esMasNueva(publicada)) {
    mostrarInsignias(limpiarVersion(publicada.latestVersionName));
    mostrarAviso(publicada);
  } else {
    ocultarInsignias();
    quitarAviso();
  }
}

const esRelevante = (nodo: Node) =>
  nodo instanceof Element && (nodo.matches(PARTES_DEL_MARCO) || nodo.querySelector(PARTES_DEL_MARCO) !== null);

/** Treats what a frame builds later like the rest, once per drawn frame. */
function alLlegarPartesDelMarco(tratar: () => void) {
  let pendiente = false;
  new MutationObserver((cambios) => {
    if (pendiente || !cambios.some(({ addedNodes }) => [...addedNodes].some(esRelevante))) return;
    pendiente = true;
    requestAnimationFrame(() => {
      pendiente = false;
      tratar();
    });
  }).observe(document.body, { childList: true, subtree: true });
}

async function iniciarEnAndroid() {
  void vestirVentana();
  await averiguarVersion();
  atarBotones();
  setTimeout(consultarEnSegundoPlano, ESPERA_ANTES_DE_CONSULTAR_MS);
  alLlegarPartesDelMarco(atarBotones);
}

function iniciarFueraDeAndroid() {
  const tratar = () => {
    dejarSoloElMenu();
    quitarAviso();
  };
  tratar();
  alLlegarPartesDelMarco(tratar);
}

export const actualizador = {
  _initialized: false,
  /** Settles when the installed version is known. */
  listo: undefined as Promise<void> | undefined,
  isNativeAndroidApp,
  isAndroidApp: isNativeAndroidApp,
  getInstalledVersion,
  checkForUpdates,
  triggerDirectDownload,
  showUpdateModal,
  async init(): Promise<void> {
    if (isNativeAndroidApp()) await iniciarEnAndroid();
    else iniciarFueraDeAndroid();
    actualizador._initialized = true;
  },
};

/** Publishes the updater and starts it, once: a page may load it twice. */
export function publicarActualizador(): void {
  if (window.TesmorAppUpdater) return;
  window.TesmorAppUpdater = actualizador;
  window.TESMOR_UPDATER = { checkManual: showUpdateModal, showUpdateModal };
  actualizador.listo = documentoAnalizado().then(actualizador.init);
}
