import { html } from 'lit-html';
import { isNativeAndroidApp, limpiarVersion, type VersionPublicada } from '../../runtime/actualizador/version';
import { boton, decir, elemento } from '../../runtime/controles';

function mostrarEstado({ latestVersionName, latestVersionCode }: VersionPublicada): void {
  const { versionCode = 0, versionName } = window.TesmorAppUpdater?.getInstalledVersion() ?? {};
  const nombre = limpiarVersion(latestVersionName);
  const hayNueva = Number(latestVersionCode) > versionCode && nombre !== limpiarVersion(versionName);
  decir(
    'card-version-status',
    html`<span class="text-ok-ink">${hayNueva ? `● Nueva v${nombre} disponible` : '● Tu app está al día'}</span>`,
  );
  if (!hayNueva) return;
  decir('card-version-badge', 'Actualización');
  elemento('card-version-badge', HTMLElement).classList.add('is-ok');
}

/** In the Android app: which version is installed, whether there is a newer one, and its installer. */
export async function mostrarVersion(): Promise<void> {
  const actualizador = window.TesmorAppUpdater;
  if (!isNativeAndroidApp() || !actualizador) return;
  elemento('app-updater-card', HTMLElement).classList.remove('hidden');
  decir('card-version-badge', 'Android App');
  await actualizador.listo;
  const { versionName, versionCode } = actualizador.getInstalledVersion();
  decir('card-version-installed', `v${versionName} (${versionCode})`);
  boton('btn-check-updates-config').addEventListener('click', () => void actualizador.showUpdateModal());

  const publicada = await actualizador.checkForUpdates();
  if (publicada?.success) mostrarEstado(publicada);
  else decir('card-version-status', 'Modo local');
  const { downloadUrl, latestVersionName, fileName } = publicada ?? {};
  const archivo = fileName || `tesmor-v${limpiarVersion(latestVersionName) || '1.0.23'}.apk`;
  boton('btn-direct-download-apk').addEventListener(
    'click',
    () => void actualizador.triggerDirectDownload(downloadUrl, archivo),
  );
}
