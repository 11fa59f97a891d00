import { html } from 'lit-html';
import { preguntarYHacer } from '../../runtime/avisos/gestion';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { mensajeDe } from '../../runtime/controles';
import { dosLineas } from '../../runtime/dos-lineas';
import { botonPorId } from '../../runtime/elementos';
import { coincide } from '../../runtime/formato/busqueda';
import { icono } from '../../runtime/icono';
import { accion } from '../../runtime/listas/accion';
import { type Lista, prepararLista } from '../../runtime/listas/lista';
import type { Columna } from '../../runtime/listas/tabla';
import { bloquear, type DispositivoPush, desbloquear, eliminar, pedirDispositivos } from '../comun/datos/dispositivos';
import { escribirActividad, estaBloqueado, estaEnUso } from './actividad';
import { actualizarEstadisticas } from './cifras';
import { verDetalle } from './detalle';
import { estadoDe, iconoDe, nombreDe, tipoDe } from './nombres';

const HECHO_MS = 2000;
const LETRAS_DEL_TOKEN = 30;

let lista: Lista<DispositivoPush>;
let todos: readonly DispositivoPush[] = [];

/** Gives all devices as they were last read, whatever the filters leave of them. */
export const dispositivos = () => todos;

export const cargarDispositivos = () => lista.recargar();
export const cambiarPagina = (pagina: number) => lista.pasarA(pagina);

export const preguntarPorBloqueo = (dispositivo: DispositivoPush) =>
  preguntarYHacer({
    titulo: '¿Bloquear dispositivo?',
    texto: `${nombreDe(dispositivo)}. El dispositivo no recibirá notificaciones.`,
    confirmar: 'Bloquear',
    tono: 'peligro',
    hacer: () => bloquear(dispositivo),
    hecho: { mensaje: 'Dispositivo bloqueado', dura: HECHO_MS },
    alTerminar: cargarDispositivos,
  });

/** Asks no question: it is undone with the same button. */
export async function quitarBloqueo(dispositivo: DispositivoPush): Promise<void> {
  try {
    await desbloquear(dispositivo);
    await cargarDispositivos();
    mostrarNotificacion('Dispositivo desbloqueado', 'success', { dura: HECHO_MS });
  } catch (error) {
    mostrarNotificacion('No se pudo desbloquear el dispositivo', 'error', { texto: mensajeDe(error) });
  }
}

export const preguntarPorBaja = (dispositivo: DispositivoPush) =>
  preguntarYHacer({
    titulo: '¿Eliminar dispositivo?',
    texto: `${nombreDe(dispositivo)}. El usuario tendrá que volver a registrarse.`,
    confirmar: 'Eliminar',
    tono: 'peligro',
    hacer: () => eliminar(dispositivo),
    hecho: { mensaje: 'Dispositivo eliminado', dura: HECHO_MS },
    alTerminar: cargarDispositivos,
  });

const aparato = (uno: DispositivoPush) => html`
  <span class="flex items-center gap-2">${icono(iconoDe(uno))}${dosLineas(uno.modelo || 'Dispositivo', uno.version && `v${uno.version}`)}</span>`;

const actividad = (uno: DispositivoPush) =>
  html`<span class=${estaEnUso(uno) ? 'font-semibold text-ok-ink' : ''}>${escribirActividad(uno)}</span>`;

const botones = (uno: DispositivoPush) => [
  accion({
    icono: 'visibility',
    texto: 'Ver detalle',
    leyenda: `Ver detalle de ${nombreDe(uno)}`,
    alPulsar: () => verDetalle(uno),
  }),
  estaBloqueado(uno)
    ? accion({
        icono: 'lock_open',
        texto: 'Desbloquear',
        leyenda: `Desbloquear ${nombreDe(uno)}`,
        alPulsar: () => quitarBloqueo(uno),
      })
    : accion({
        icono: 'lock',
        texto: 'Bloquear',
        leyenda: `Bloquear ${nombreDe(uno)}`,
        alPulsar: () => preguntarPorBloqueo(uno),
      }),
  accion({
    icono: 'delete',
    texto: 'Eliminar',
    leyenda: `Eliminar ${nombreDe(uno)}`,
    alPulsar: () => preguntarPorBaja(uno),
  }),
];

const columnas: Columna<DispositivoPush>[] = [
  { papel: 'nombre', titulo: 'Dispositivo', celda: aparato },
  {
    titulo: 'Usuario',
    celda: (uno) => dosLineas(uno.usuario || '—', [tipoDe(uno), uno.idUsuario].filter(Boolean).join(' - ')),
  },
  {
    titulo: 'Token',
    celda: ({ token }) =>
      token &&
      html`<code class="inline-block max-w-[18ch] text-xs wrap-anywhere" title=${token}>${token.slice(0, LETRAS_DEL_TOKEN)}...</code>`,
  },
  { titulo: 'Última actividad', celda: actividad },
  { papel: 'estado', titulo: 'Estado', celda: ({ estado }) => estadoDe(estado) },
  { papel: 'acciones', titulo: 'Acciones', celda: botones },
];

export function prepararDispositivos(): void {
  actualizarEstadisticas();
  lista = prepararLista<DispositivoPush>('dispositivos', {
    filtros: 'filtros',
    pedir: pedirDispositivos,
    aqui: {
      buscar: ({ usuario, idUsuario, token, modelo }, buscado) => coincide(buscado, usuario, idUsuario, token, modelo),
      plataforma: ({ plataforma }, valor) => plataforma === valor,
      tipo: ({ tipo }, valor) => tipo === valor,
      estado: ({ estado }, valor) => estado === valor,
    },
    alRecibir(recibidos) {
      todos = recibidos;
      botonPorId('btn-limpiar-inactivos').disabled = false;
      actualizarEstadisticas(recibidos);
    },
    clave: ({ id }) => id,
    columnas,
    cosas: 'dispositivos',
    porPagina: 15,
    vacio: {
      icon: icono('mobile'),
      title: 'No se encontraron dispositivos',
      description: 'Aquí estarán los teléfonos y navegadores que reciben los avisos de la escuela.',
    },
    sinCoincidencias: { icon: icono('mobile'), title: 'No se encontraron dispositivos' },
  });
}
