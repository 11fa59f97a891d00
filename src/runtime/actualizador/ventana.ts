// The update dialog: it asks the server, then offers what can be done. Only its own buttons close it.
import { render, type TemplateResult } from 'lit-html';
import { checkForUpdates } from './consulta';
import { triggerDirectDownload } from './descarga';
import { vestirVentana } from './estilos';
import { anotarDescarga, esMasNueva, getInstalledVersion, limpiarVersion, type VersionPublicada } from './version';
import { alDia, disponible, type Etapa, esperando, type Novedad, sinConexion } from './vistas';

const FONDO = 'tesmor-update-modal-backdrop';
const NOTAS = ['Mejoras continuas de rendimiento, autoguardado y experiencia de usuario.'];

interface Ventana {
  mostrar(contenido: TemplateResult): void;
  cerrar(): void;
}

function abrirVentana(): Ventana {
  for (const anterior of document.querySelectorAll(`.${FONDO}`)) anterior.remove();
  const fondo = document.createElement('dialog');
  fondo.className = FONDO;
  fondo.ariaLabel = 'Actualizar app';
  fondo.addEventListener('cancel', (evento) => evento.preventDefault());
  fondo.addEventListener('close', () => fondo.remove());
  const tarjeta = document.createElement('div');
  tarjeta.className = 'tesmor-update-modal-card updater-modal-content';
  fondo.append(tarjeta);
  document.body.append(fondo);
  fondo.showModal();
  requestAnimationFrame(() => fondo.classList.add('show'));
  return {
    mostrar(contenido) {
      render(contenido, tarjeta);
      tarjeta.querySelector<HTMLElement>('.is-primary')?.focus();
    },
    cerrar() {
      fondo.classList.remove('show');
      setTimeout(() => fondo.remove(), 260);
    },
  };
}

const leerNovedad = ({ latestVersionName, fileName, fileSize, releaseNotes }: VersionPublicada): Novedad => {
  const nombre = limpiarVersion(latestVersionName);
  return {
    nombre,
    archivo: fileName || `tesmor-v${nombre}.apk`,
    tamano: fileSize || '9.96 MB',
    notas: Array.isArray(releaseNotes) && releaseNotes.length > 0 ? releaseNotes.map(String) : NOTAS,
  };
};

function ofrecerDescarga({ mostrar, cerrar }: Ventana, publicada: VersionPublicada) {
  const novedad = leerNovedad(publicada);
  const dibujar = (etapa: Etapa) =>
    mostrar(disponible(getInstalledVersion(), novedad, etapa, etapa === 'iniciada' ? repetir : descargar, cerrar));
  const pedir = () => triggerDirectDownload(publicada.downloadUrl, novedad.archivo);

  async function descargar() {
    dibujar('iniciando');
    if (!(await pedir())) return dibujar('fallida');
    anotarDescarga(publicada.latestVersionName ?? '');
    dibujar('iniciada');
  }
  const repetir = async () => dibujar((await pedir()) ? 'iniciada' : 'fallida');

  dibujar('ofrecida');
}

export async function showUpdateModal(): Promise<void> {
  await vestirVentana();
  const ventana = abrirVentana();
  ventana.mostrar(esperando());
  const publicada = await checkForUpdates();
  if (!publicada?.success) return ventana.mostrar(sinConexion(showUpdateModal, ventana.cerrar));
  if (esMasNueva(publicada)) return ofrecerDescarga(ventana, publicada);
  const descargar = () => {
    void triggerDirectDownload(publicada.downloadUrl, publicada.fileName);
    ventana.cerrar();
  };
  ventana.mostrar(alDia(getInstalledVersion(), descargar, ventana.cerrar));
}
