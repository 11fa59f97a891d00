import { html } from 'lit-html';
import { vacio } from '../../runtime/avisos/vacio';
import { porId } from '../../runtime/elementos';
import { escucharEventos } from '../../runtime/eventos';
import { icono } from '../../runtime/icono';
import { cargarEn, recargar, redibujar } from '../../runtime/listas/cargar-en';
import { listaDe, type Registro, registroDe, tieneFilas } from '../../runtime/registro';
import { seguirReloj } from '../../runtime/reloj-pagina';
import { type ClaseSemanal, leerClaseSemanal, pedirHorario, traerHorario } from '../comun/datos/horario';
import { mostrarHoy } from '../comun/horas';
import { dibujarDias } from './dias';
import { dibujarHoy } from './hoy';
import { cifras, leyenda } from './resumen';
import { dibujarSemana } from './semana';

const lugar = () => porId('horario');

export const estado = {
  clases: [] as ClaseSemanal[],
};

const sinHorario = vacio({
  icon: icono('calendar_month'),
  title: 'No hay horario registrado',
  description: 'Contacta a tu administrador para asignar tu horario',
});

function dibujar(clases: ClaseSemanal[]) {
  estado.clases = clases;
  if (!clases.length) return html`${cifras(clases)}<section class="tesmor-card">${sinHorario}</section>`;
  return html`
    ${dibujarHoy(clases)}
    ${cifras(clases)}
    <section class="tesmor-card narrow:border-0 narrow:bg-transparent" aria-labelledby="titulo-semana">
      <header class="titulo narrow:border-0 narrow:p-0"><h2 id="titulo-semana">Tu semana</h2>${leyenda(clases)}</header>
      ${dibujarSemana(clases)}
    </section>
    <div class="hidden gap-4 narrow:grid">${dibujarDias(clases)}</div>`;
}

let fuente = traerHorario;

function cargarDe(otra: typeof fuente): Promise<void> {
  fuente = otra;
  return recargar(lugar());
}

export const cargarHorario = () => cargarDe(traerHorario);

/** Loads the week after a change, from the server only: the device's copy is older than the change. */
export const cargarHorarioNuevo = () => cargarDe(pedirHorario);

/** Shows a week that somebody else has loaded, as the server writes it. */
export const renderizarHorarioEstructura = (filas: Registro[]) =>
  cargarDe(async () => listaDe(filas, leerClaseSemanal));

export async function iniciarHorario(): Promise<void> {
  mostrarHoy();
  seguirReloj(() => {
    mostrarHoy();
    redibujar(lugar());
  }, cargarHorario);
  escucharEventos({ clases_updated: cargarHorarioNuevo });
  addEventListener('tesmor:offline-package-updated', (evento) => {
    const { horario_semanal } = registroDe((evento as CustomEvent).detail);
    if (!tieneFilas(horario_semanal)) return;
    // The package may have been made before the last change.
    void (fuente === pedirHorario ? cargarHorarioNuevo() : renderizarHorarioEstructura(horario_semanal));
  });
  await cargarEn(lugar(), () => fuente(), dibujar);
}
