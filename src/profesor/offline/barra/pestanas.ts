import { html, render } from 'lit-html';
import type { Icono } from '../../../estilos/iconos';
import { icono } from '../../../runtime/icono';
import { DOBLE_MS } from '../../../runtime/segundo-clic';
import { porEnviar } from '../almacen/capturas';
import type { Colas } from '../almacen/colas';
import { hapticFeedback } from '../senales';

const ID = 'tesmor-native-tabbar';
const INSIGNIA_DEL_PASE = 'tesmor-tabbar-asistencia-badge';
const INSIGNIA_DE_CALIFICACIONES = 'tesmor-tabbar-calif-badge';

interface Pestana {
  id: string;
  pagina: string;
  nombre: string;
  dibujo: Icono;
  /** The tab is the current one where the address has one of these in it. */
  partes: string[];
  insignia?: string;
}

const PESTANAS: Pestana[] = [
  { id: 'dashboard', pagina: 'dashboard', nombre: 'Inicio', dibujo: 'home', partes: ['dashboard'] },
  {
    id: 'asistencia',
    pagina: 'asistencia',
    nombre: 'Pase de lista',
    dibujo: 'check_circle',
    partes: ['asistencia', 'pase-lista'],
    insignia: INSIGNIA_DEL_PASE,
  },
  {
    id: 'calificaciones',
    pagina: 'captura-calificaciones',
    nombre: 'Calificar',
    dibujo: 'assignment',
    partes: ['calificaciones'],
    insignia: INSIGNIA_DE_CALIFICACIONES,
  },
  { id: 'alumnos', pagina: 'alumnos', nombre: 'Alumnos', dibujo: 'groups', partes: ['alumnos'] },
  { id: 'horario', pagina: 'horario', nombre: 'Horario', dibujo: 'calendar_month', partes: ['horario'] },
];

const DE_PROFESOR = ['/profesor', 'calendario', ...PESTANAS.flatMap(({ partes }) => partes)];

const contiene = (partes: string[]) => partes.some((parte) => location.pathname.toLowerCase().includes(parte));

function alTocar(evento: Event, esActual: boolean): void {
  hapticFeedback('light');
  if (!esActual) return;
  evento.preventDefault();
  window.scrollTo({ top: 0, behavior: 'smooth' });
}

function pestana({ id, pagina, nombre, dibujo, partes, insignia }: Pestana) {
  const esActual = contiene(partes);
  return html`<a
    id="tab-nav-${id}"
    href="/profesor/${pagina}.html"
    class="tabbar-item ${esActual ? 'active' : ''}"
    aria-current=${esActual ? 'page' : 'false'}
    @click=${(evento: Event) => alTocar(evento, esActual)}
    ><span class="tabbar-icon-wrap"
      >${icono(dibujo)}${insignia && html`<span id=${insignia} class="tabbar-badge hidden">0</span>`}</span
    ><span class="tabbar-label">${nombre}</span></a
  >`;
}

const estaEscribiendo = () => document.activeElement?.matches('.tesmor-input') === true;

/**
 * Marks the page while somebody writes: on small screens the bars give way to the keyboard. They come back when the press
 * is over that ends the writing: before its click, or its second one, they would come under the finger and take it.
 */
function seguirEscritura(): void {
  const { classList } = document.body;
  if (estaEscribiendo()) classList.add('escribe');
  else setTimeout(() => document.querySelector(':active') || classList.toggle('escribe', estaEscribiendo()), DOBLE_MS);
}

/** Puts the bar with five tabs at the bottom of a teacher's page. */
export function injectBottomTabBar(almacen: Colas): void {
  if (document.getElementById(ID) || !contiene(DE_PROFESOR)) return;
  const barra = document.createElement('nav');
  barra.id = ID;
  barra.className = 'tesmor-bottom-tabbar';
  barra.ariaLabel = 'Navegación móvil';
  render(PESTANAS.map(pestana), barra);
  document.body.append(barra);
  document.body.classList.add('has-native-tabbar');
  for (const tipo of ['focusin', 'focusout', 'mouseup']) document.addEventListener(tipo, seguirEscritura);
  void actualizarInsignias(almacen);
}

function mostrarCuenta(id: string, cuenta: number): void {
  const insignia = document.getElementById(id);
  if (!insignia) return;
  insignia.classList.toggle('hidden', cuenta === 0);
  insignia.textContent = cuenta > 99 ? '99+' : String(cuenta);
}

/** Shows on the tabs how many captures wait to be sent. */
export async function actualizarInsignias(almacen: Colas): Promise<void> {
  try {
    const { asistencia, movimientos, justificaciones, bitacora, calificaciones } = await almacen.leerColas();
    mostrarCuenta(INSIGNIA_DEL_PASE, porEnviar({ asistencia, movimientos, justificaciones, bitacora }).length);
    mostrarCuenta(INSIGNIA_DE_CALIFICACIONES, calificaciones.length);
  } catch (error) {
    console.warn('[OfflineTabBar] No se pudieron contar los pendientes:', error);
  }
}
