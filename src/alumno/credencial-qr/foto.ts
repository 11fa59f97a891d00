import { html } from 'lit-html';
import { comoDataUrl } from '../../runtime/archivos';
import { abrirDialogo, type OpcionesDialogo } from '../../runtime/avisos/dialogo';
import { mensajeDe } from '../../runtime/controles';
import { porId } from '../../runtime/elementos';
import { comoJpeg } from '../../runtime/foto';
import { colaDeFoto, rechazada } from '../comun/datos/foto';
import { credencial } from './estado';
import { mostrarFoto } from './tarjeta';

const LADO_MAXIMO = 500;
const CALIDAD = 0.85;

const FORMATO: OpcionesDialogo = {
  icono: 'warning',
  titulo: 'Formato inválido',
  texto: 'Por favor selecciona un archivo de imagen (JPG, PNG o WEBP).',
};
const GUARDADA: OpcionesDialogo = {
  icono: 'success',
  titulo: '¡Fotografía Guardada!',
  texto: 'Tu foto oficial con uniforme de gala ha sido registrada exitosamente.',
  confirmar: false,
  cierraEn: 2000,
};
const EN_EL_DISPOSITIVO: OpcionesDialogo = {
  icono: 'info',
  titulo: 'Guardado en dispositivo',
  texto: 'Tu foto se guardó localmente y se sincronizará con el servidor al conectarse.',
};

async function confirmarFoto(foto: string): Promise<boolean> {
  const { confirmado } = await abrirDialogo({
    titulo: 'Confirmar foto oficial',
    contenido: html`<p>¿Deseas registrar esta fotografía con tu uniforme de gala para tu credencial oficial?</p>
      <img src=${foto} alt="Foto de gala" width="160" height="160" class="mx-auto mt-4 size-40 rounded-control object-cover">`,
    confirmar: 'Guardar foto oficial',
    cancelar: 'Cancelar',
  });
  return confirmado;
}

async function cambiarFoto(archivo: File): Promise<void> {
  const foto =
    archivo.type.startsWith('image/') &&
    (await comoJpeg(archivo, LADO_MAXIMO, CALIDAD)
      .then(comoDataUrl)
      .catch(() => ''));
  if (!foto) {
    await abrirDialogo(FORMATO);
    return;
  }
  if (!(await confirmarFoto(foto))) return;
  try {
    const entrega = colaDeFoto.entregar({ foto });
    mostrarFoto();
    const desenlace = await entrega;
    if (desenlace === 'enviado' && credencial.datos) credencial.datos.foto = foto;
    mostrarFoto();
    await abrirDialogo(desenlace === 'enviado' ? GUARDADA : EN_EL_DISPOSITIVO);
  } catch (error) {
    mostrarFoto();
    await abrirDialogo(rechazada(mensajeDe(error)));
  }
}

export function prepararFoto(): void {
  const archivos = porId('input-student-photo', HTMLInputElement);
  for (const id of ['btn-open-photo-picker', 'btn-trigger-photo-upload', 'btn-upload-photo-text'])
    porId(id).addEventListener('click', () => archivos.click());
  archivos.addEventListener('change', () => {
    const [archivo] = archivos.files ?? [];
    if (archivo) void cambiarFoto(archivo);
    archivos.value = ''; // the same picture can be chosen again
  });
}
