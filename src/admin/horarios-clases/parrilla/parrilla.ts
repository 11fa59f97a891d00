import { html } from 'lit-html';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { alEnviar, conEspera } from '../../../runtime/controles';
import { botonPorId, porId } from '../../../runtime/elementos';
import { escribirHora } from '../../../runtime/formato/hora-escolar';
import { cargarEn, recargar } from '../../../runtime/listas/cargar-en';
import { type Grupo, pedirSemana, type Semana } from '../../comun/datos/horarios-clases';
import type { Propuesta } from '../editor/cascada';
import { type AccionesDeCelda, matriz } from './matriz';

/** Class of students, with the names under which it was chosen. */
interface Elegido extends Grupo {
  nombre: string;
  turno: string;
}

interface Opciones extends Omit<AccionesDeCelda, 'asignar'> {
  asignar: (propuesta: Propuesta) => unknown;
}

function leerElegido(): Elegido | undefined {
  const [grado, grupo, turno] = porId('parrilla-grupo').querySelectorAll('select');
  if (!grado?.value || !grupo?.value || !turno?.value) return undefined;
  const [nombreGrado, nombreGrupo, nombreTurno] = [grado, grupo, turno].map(
    (una) => una.selectedOptions[0]?.text ?? '',
  );
  return {
    idGrado: grado.value,
    idGrupo: grupo.value,
    idTurno: turno.value,
    nombre: `${nombreGrado} ${nombreGrupo} (${nombreTurno})`,
    turno: `${turno.value} ${nombreTurno}`,
  };
}

const cabeza = ({ nombre }: Elegido, { total, entrada, salida }: Semana) => html`
  <header class="flex flex-wrap items-center justify-between gap-x-4 gap-y-1 px-4 pb-3">
    <div><h3 class="text-base">Horario Semanal — ${nombre}</h3>
      <p class="text-sm text-ink-2">${entrada || salida ? `Jornada escolar: ${escribirHora(entrada)} - ${escribirHora(salida)}` : 'Jornada asignada al grupo'}</p></div>
    <p class="text-sm text-ink-2"><b>${total} Clases</b> · ${total} Horas lectivas</p>
  </header>`;

/** Prepares the week of one class, with what can be done to each hour. Gives the function that brings it up to date. */
export function prepararParrilla({ asignar, ...acciones }: Opciones): () => void {
  const lugar = porId('parrilla');
  let elegido: Elegido | undefined;

  const dibujar = ([suyo, semana]: [Elegido, Semana]) => {
    const { idGrado, idGrupo, idTurno, turno } = suyo;
    const enLaHora = (dia: string, inicio: string, fin: string) =>
      asignar({ idGrado, idGrupo, idTurno, dia, inicio, fin });
    return [cabeza(suyo, semana), matriz(semana, turno, { ...acciones, asignar: enLaHora })];
  };

  alEnviar('parrilla-grupo', () => {
    const nuevo = leerElegido();
    if (!nuevo) return mostrarNotificacion('Seleccione Grado, Grupo y Turno para ver la parrilla', 'warning');
    const esElPrimero = !elegido;
    if (esElPrimero) lugar.replaceChildren();
    elegido = nuevo;
    const pedir = async (): Promise<[Elegido, Semana]> => {
      const suyo = elegido ?? nuevo;
      return [suyo, await pedirSemana(suyo)];
    };
    return conEspera(botonPorId('ver-semana'), 'Cargando...', () =>
      esElPrimero ? cargarEn(lugar, pedir, dibujar) : recargar(lugar),
    );
  });
  return () => void recargar(lugar);
}
