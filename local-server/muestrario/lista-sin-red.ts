import { html } from 'lit-html';
import { porId } from '../../src/runtime/elementos';
import { cargarEn } from '../../src/runtime/listas/cargar-en';
import { SinRespuesta } from '../../src/runtime/peticiones/contestacion';

type Cita = [hora: string, nombre: string, lugar: string];

/** Stands in for the server. */
async function pedirCitas(): Promise<Cita[]> {
  if (!navigator.onLine) throw new SinRespuesta();
  return [
    ['09:40', 'Matemáticas III', 'Aula 12'],
    ['10:30', 'Receso', 'Patio central'],
    ['11:00', 'Cálculo diferencial', 'Aula 4'],
  ];
}

const fila = ([hora, nombre, lugar]: Cita) => html`
  <div class="py-3 pr-4"><span class="key text-sm">${hora}</span><strong class="block">${nombre}</strong><span class="text-sm text-ink-2">${lugar}</span></div>`;

const cargar = () => cargarEn(porId('citas'), pedirCitas, (citas) => citas.map(fila), 'muestrario_citas');

/** Starts a list that people go on seeing without a network, as it was last. */
export function iniciarListaSinRed(): void {
  for (const cambio of ['online', 'offline']) window.addEventListener(cambio, cargar);
  void cargar();
}
