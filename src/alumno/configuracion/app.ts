import { html } from 'lit-html';
import { isNativeAndroidApp, limpiarVersion, type VersionPublicada } from '../../runtime/actualizador/version';
import { dibujar } from '../../runtime/controles';
import { botonPorId, escribir, mostrar, porId } from '../../runtime/elementos';

function mostrarEstado({ latestVersionName, latestVersionCode }: VersionPublicada): void {
  const { versionCode = 0, versionName } = window.TesmorAppUpdater?.getInstalledVersion() ?? {};
  const nombre = limpiarVersion(latestVersionName);
  const hayNueva = Number(latestVersionCode) > versionCode && nombre !== limpiarVersion(versionName);
  dibujar(
    'card-version-status',
    html`<span class="text-ok-ink">${hayNueva ? `● Nueva v${nombre} disponible` : '● Tu app está al día'}</span>`,
  );
  if (!hayNueva) return;
  escribir('card-version-badge', 'Actualización');
  porId('card-version-badge').classList.add('is-ok');
}

/** Shows in the Android app which version is installed, whether there is a newer one, and its installer. */
export async function mostrarVersion(): Promise<void> {
  const actualizador = window.TesmorAppUpdater;
  if (!isNativeAndroidApp() || !actualizador) return;
  mostrar(true, 'app-updater-card');
  escribir('card-version-badge', 'Android App');
  await actualizador.listo;
  const { versionName, versionCode } = actualizador.getInstalledVersion();
  escribir('card-version-installed', `v${versionName} (${versionCode})`);
  botonPorId('btn-check-updates-config').addEventListener('click', () => void actualizador.showUpdateModal());

  const publicada = await actualizador.checkForUpdates();
  if (publicada?.success) mostrarEstado(publicada);
  else escribir('card-version-status', 'Modo local');
  const { downloadUrl, latestVersionName, fileName } = publicada ?? {};
  const archivo = fileName || `tesmor-v${limpiarVersion(latestVersionName) || '1.0.23'}.apk`;
  botonPorId('btn-direct-download-apk').addEventListener(
    'click',
    () => void actualizador.triggerDirectDownload(downloadUrl, archivo),
  );
}
