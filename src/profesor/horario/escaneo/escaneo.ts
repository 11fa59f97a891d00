import { render } from 'lit-html';
import { recibirSoltados } from '../../../runtime/archivos-soltados';
import { conEspera } from '../../../runtime/controles';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { botonPorId, campoPorId, estaAbierto, mostrar, porId } from '../../../runtime/elementos';
import { conservarFoco } from '../../../runtime/listas/foco';
import { crearClases } from './crear';
import { estadoDelEscaneo } from './estado';
import { olvidarImagen, ponerImagen, vistaDeImagen } from './imagen';
import { leerImagenElegida } from './lectura';
import { vistaDeLectura } from './revision';

const DIALOGO = 'modal-escanear-ia';

function dibujar(): void {
  const { imagen, leyendo, lectura } = estadoDelEscaneo;
  const vista = lectura
    ? vistaDeLectura(lectura, {
        corregir(cambio) {
          lectura.sugeridas = lectura.sugeridas.map(cambio);
          dibujar();
        },
        reintentar: empezarDeNuevo,
      })
    : vistaDeImagen({ alElegir: tomar, cambiar: cambiarImagen });
  const lugar = porId('escaneo');
  conservarFoco(lugar, () => render(vista, lugar));
  mostrar(!lectura, 'btn-analizar-ia');
  mostrar(lectura !== undefined, 'btn-autorizar-clases');
  if (!leyendo) botonPorId('btn-analizar-ia').disabled = !imagen;
}

function empezarDeNuevo(): void {
  olvidarImagen();
  dibujar();
}

function cambiarImagen(): void {
  empezarDeNuevo();
  campoPorId('imagen-horario').click();
}

/** Takes a new picture, unless one has been read already: the teacher may have corrected its classes. */
async function tomar(archivo?: File | null): Promise<void> {
  if (estadoDelEscaneo.lectura || !(await ponerImagen(archivo))) return;
  dibujar();
  botonPorId('btn-analizar-ia').focus();
}

async function analizar(): Promise<void> {
  const leer = leerImagenElegida();
  dibujar();
  await conEspera(botonPorId('btn-analizar-ia'), 'Analizando...', () => leer);
  dibujar();
  if (estadoDelEscaneo.lectura) porId('escaneo').querySelector('input')?.focus();
}

async function autorizar(): Promise<void> {
  const { lectura } = estadoDelEscaneo;
  if (!lectura) return;
  await crearClases(lectura, () => {
    if (estadoDelEscaneo.lectura === lectura) cerrarModalEscanearIA();
  });
  dibujar();
}

const panel = () => prepararPanel(DIALOGO, empezarDeNuevo);

export function abrirModalEscanearIA(): void {
  empezarDeNuevo();
  panel().abrir();
}

export const cerrarModalEscanearIA = () => panel().cerrar();

function pegar({ clipboardData }: ClipboardEvent): void {
  const imagen = [...(clipboardData?.items ?? [])].find(({ type }) => type.includes('image'));
  if (imagen && estaAbierto(DIALOGO)) void tomar(imagen.getAsFile());
}

export function prepararEscaneo(): void {
  panel();
  dibujar();
  porId('btn-abrir-escanear-ia').addEventListener('click', abrirModalEscanearIA);
  botonPorId('btn-analizar-ia').addEventListener('click', analizar);
  botonPorId('btn-autorizar-clases').addEventListener('click', autorizar);
  recibirSoltados(porId(DIALOGO), ([archivo]) => tomar(archivo));
  document.addEventListener('paste', pegar);
}
