import { render } from 'lit-html';
import { recibirSoltados } from '../../../runtime/archivos-soltados';
import { conEspera } from '../../../runtime/controles';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { boton, campo, estaAbierto, mostrar, porId } from '../../../runtime/elementos';
import { conservarFoco } from '../../../runtime/listas/foco';
import { autorizarCreacionClases } from './crear';
import { iaHorarioState } from './estado';
import { procesarArchivoImagen, resetearCargaImagen, vistaDeImagen } from './imagen';
import { analizarHorarioConIA } from './lectura';
import { renderizarResultadosIA } from './revision';

const DIALOGO = 'modal-escanear-ia';

function dibujar(): void {
  const { imagen, leyendo, lectura } = iaHorarioState;
  const vista = lectura
    ? renderizarResultadosIA(lectura, {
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
  if (!leyendo) boton('btn-analizar-ia').disabled = !imagen;
}

function empezarDeNuevo(): void {
  resetearCargaImagen();
  dibujar();
}

function cambiarImagen(): void {
  empezarDeNuevo();
  campo('imagen-horario').click();
}

/** Takes a picture while none has been read. What was corrected stays. */
async function tomar(archivo?: File | null): Promise<void> {
  if (iaHorarioState.lectura || !(await procesarArchivoImagen(archivo))) return;
  dibujar();
  boton('btn-analizar-ia').focus();
}

async function analizar(): Promise<void> {
  const leer = analizarHorarioConIA();
  dibujar();
  await conEspera(boton('btn-analizar-ia'), 'Analizando...', () => leer);
  dibujar();
  if (iaHorarioState.lectura) porId('escaneo').querySelector('input')?.focus();
}

async function autorizar(): Promise<void> {
  const { lectura } = iaHorarioState;
  if (!lectura) return;
  await autorizarCreacionClases(lectura, () => {
    if (iaHorarioState.lectura === lectura) cerrarModalEscanearIA();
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

export function initModalEscanearIA(): void {
  panel();
  dibujar();
  porId('btn-abrir-escanear-ia').addEventListener('click', abrirModalEscanearIA);
  boton('btn-analizar-ia').addEventListener('click', analizar);
  boton('btn-autorizar-clases').addEventListener('click', autorizar);
  recibirSoltados(porId(DIALOGO), ([archivo]) => tomar(archivo));
  document.addEventListener('paste', pegar);
}
