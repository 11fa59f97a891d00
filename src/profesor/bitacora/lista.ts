import { html, nothing } from 'lit-html';
import type { Icono } from '../../estilos/iconos';
import type { Enlace } from '../../runtime/avisos/fallo';
import { preguntarYHacer } from '../../runtime/avisos/gestion';
import { vacio } from '../../runtime/avisos/vacio';
import { escribir, porId } from '../../runtime/elementos';
import { formatoDeMomento } from '../../runtime/formato/forma-propia';
import { icono } from '../../runtime/icono';
import { cargarEn, recargar } from '../../runtime/listas/cargar-en';
import { porPartes } from '../../runtime/listas/por-partes';
import { type Anotacion, eliminarAnotacion } from '../comun/datos/bitacora';
import { nombreDeSeveridad, tintaDeSeveridad } from '../comun/severidad';
import { type Bitacora, traerBitacora } from './datos';

const LISTA = 'lista-bitacora';

const dia = formatoDeMomento('d MMM yyyy', '—');
const hora = formatoDeMomento('HH:mm');

type Marca = [nombre: string, dibujo: Icono, tono: string];

const MARCAS = new Map<string, Marca>([
  ['Merito', ['Mérito', 'check', 'is-ok']],
  ['Demerito', ['Demérito', 'close', 'is-bad']],
  ['Observacion', ['Observación', 'warning', 'is-warn']],
]);

const etiqueta = (texto: string, tono = '', dibujo?: Icono) =>
  html`<span class="tesmor-badge ${tono}">${dibujo ? icono(dibujo) : nothing}${texto}</span>`;

const cuando = (fecha: Anotacion['fecha']) => html`${dia(fecha)}<br />${hora(fecha)}`;

const botonEliminar = ({ id, alumno, tipo, fecha }: Anotacion) => html`
  <button type="button" class="tesmor-btn is-quiet is-icon" title="Eliminar registro"
    aria-label="Eliminar registro de ${alumno}, ${MARCAS.get(tipo)?.[0] ?? tipo} del ${dia(fecha)}, ${hora(fecha)}"
    @click=${() => eliminarRegistro(id)}>${icono('delete')}</button>`;

function avisoALaFamilia({ tutorNotificado, familiaSinCuenta }: Anotacion) {
  if (familiaSinCuenta) return etiqueta('Familia sin cuenta', 'is-warn');
  return tutorNotificado ? etiqueta('Tutor notificado', 'is-info') : nothing;
}

function tarjeta(anotacion: Anotacion) {
  const { id, alumno, tipo, severidad, categoria, descripcion, fecha, canalizada } = anotacion;
  const [nombre, dibujo, tono] = MARCAS.get(tipo) ?? ([tipo, 'warning', 'is-warn'] as const);
  return html`
    <article class="flex items-start gap-2 py-3 pr-2">
      <span class="key grid justify-items-center text-xs">${cuando(fecha)}</span>
      <div class="grid min-w-0 flex-1 grid-cols-1 gap-1.5">
        <h2 class="font-bold">${alumno}</h2>
        <div class="flex flex-wrap gap-1.5">
          ${id ? nothing : etiqueta('Pendiente de sincronizar', 'is-warn', 'hourglass_top')}
          ${etiqueta(nombre, tono, dibujo)}
          ${etiqueta(`Severidad: ${nombreDeSeveridad(severidad)}`, tintaDeSeveridad(severidad))}
          ${avisoALaFamilia(anotacion)}
          ${canalizada ? etiqueta('Orientación', 'is-info') : nothing}
        </div>
        ${categoria ? html`<p class="text-sm text-ink-2">${categoria}</p>` : nothing}
        <p class="text-sm whitespace-pre-line">${descripcion}</p>
      </div>
      ${id ? botonEliminar(anotacion) : nothing}
    </article>`;
}

const sinSesion = ({ texto, href }: Enlace) => html`
  <p class="tesmor-notice is-mute" role="alert">
    ${icono('lock')}<span class="grow">Tu sesión expiró: mostrando información almacenada localmente.</span>
    <a class="tesmor-btn" href=${href}>${texto}</a>
  </p>`;

const avisoSinConexion = html`
  <p class="tesmor-notice is-mute" role="status">
    ${icono('cloud_off')}<span class="grow">Modo sin conexión: mostrando información almacenada localmente.</span>${etiqueta('Caché')}
  </p>`;

const sinRegistros = vacio({
  icon: icono('description'),
  title: 'No hay registros en la bitácora conductual',
  description: 'Registra méritos o incidencias con el botón de arriba.',
});

function contar(todas: Anotacion[]) {
  const deTipo = (buscado: string) => todas.filter(({ tipo }) => tipo === buscado).length;
  const [meritos, demeritos] = [deTipo('Merito'), deTipo('Demerito')];
  escribir('total-meritos', meritos);
  escribir('total-demeritos', demeritos);
  escribir('total-observaciones', todas.length - meritos - demeritos);
}

function dibujar({ anotaciones, pendientes, deCopia, salida }: Bitacora) {
  const todas = [...pendientes, ...(anotaciones ?? [])];
  if (anotaciones) contar(todas);
  return html`
    ${salida ? sinSesion(salida) : deCopia ? avisoSinConexion : nothing}
    ${todas.length ? html`<div class="tesmor-card is-list tesmor-register [--margin:60px]">${porPartes(todas, ({ id }) => id, tarjeta)}</div>` : sinRegistros}`;
}

export const mostrarBitacora = () => cargarEn(porId(LISTA), traerBitacora, dibujar);

/** Asks for the log again; what it shows stays until the answer is there. */
export const cargarBitacora = () => recargar(porId(LISTA));

export const eliminarRegistro = (id: string) =>
  preguntarYHacer({
    titulo: '¿Eliminar registro?',
    texto: 'Esta acción no se puede deshacer.',
    confirmar: 'Sí, eliminar',
    tono: 'peligro',
    hacer: () => eliminarAnotacion(id),
    hecho: 'Registro eliminado',
    alTerminar: cargarBitacora,
  });
