import { render } from 'lit-html';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { campo, mostrar, porId } from '../../runtime/elementos';
import { type Alumno, buscarAlumnos } from '../comun/datos/registro-alumno';
import { tarjetas } from './vista';

const MINIMO = 3;
const PAUSA_MS = 300;

/** Finds the student while the name or the CURP is being typed. */
export function prepararBusqueda(alElegir: (alumno: Alumno) => void): void {
  const escrito = campo('busqueda');
  const lista = porId('resultados');
  let pendiente: ReturnType<typeof setTimeout> | undefined;

  const dibujar = (alumnos: Alumno[]) => render(tarjetas(alumnos, alElegir), lista);

  async function buscar(query: string): Promise<void> {
    const sigueEscrito = () => escrito.value.trim() === query;
    try {
      const alumnos = await buscarAlumnos(query);
      if (!sigueEscrito()) return;
      dibujar(alumnos);
      mostrar(false, 'buscando', 'pista-inicial');
      mostrar(alumnos.length === 0, 'sin-resultados');
    } catch (error) {
      console.error('Error buscando alumno:', error);
      if (!sigueEscrito()) return;
      mostrar(false, 'buscando');
      mostrarNotificacion('No se pudo buscar. Revisa tu conexión e inténtalo de nuevo.', 'warning');
    }
  }

  function alEscribir(pausa: number): void {
    const query = escrito.value.trim();
    clearTimeout(pendiente);
    const alcanza = query.length >= MINIMO;
    mostrar(alcanza, 'buscando');
    if (alcanza) {
      pendiente = setTimeout(buscar, pausa, query);
      return;
    }
    dibujar([]);
    mostrar(true, 'pista-inicial');
    mostrar(false, 'sin-resultados');
  }

  escrito.addEventListener('input', () => alEscribir(PAUSA_MS));
  const direccion = new URLSearchParams(location.search);
  const pedido = ['busqueda', 'q', 'curp'].map((nombre) => direccion.get(nombre)).find(Boolean);
  if (pedido) {
    escrito.value = pedido.trim();
    alEscribir(0);
  }
}
