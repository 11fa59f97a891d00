// A department's inbox, inside of its panel's page.
import { html, type TemplateResult } from 'lit-html';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { vacio } from '../../../runtime/avisos/vacio';
import { conEspera } from '../../../runtime/controles';
import { botonPorId, escribir, mostrar, porId } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import { cargarEn, recargar, redibujar } from '../../../runtime/listas/cargar-en';
import { porPartes } from '../../../runtime/listas/por-partes';
import { type AlertaPersonal, type Buzon, marcarLeida, marcarTodasLeidas, pedirBuzon } from '../datos/alertas-personal';
import type { Departamento } from './departamentos';
import { esAceptada } from './marca';
import { tarjeta } from './tarjeta';

const MAXIMO = 99;

/** Prepares the inbox. `accionesDe` gives a card's buttons, in place of the link to the screen that settles it. */
export function prepararBuzon(
  departamento: Departamento,
  accionesDe?: (alerta: AlertaPersonal) => TemplateResult | '',
) {
  const { rol, lista, insignia, filtro, filtros, sinAlertas, marcarTodas } = departamento;
  const lugar = porId(lista);
  let abierto: Buzon = { alertas: [], sinLeer: 0 };
  let elegido = filtros[0];

  const acciones = { marcar: ({ id }: AlertaPersonal) => marcar(id), propias: accionesDe };

  function dibujar(buzon: Buzon) {
    abierto = buzon;
    mostrar(buzon.sinLeer > 0, insignia);
    escribir(insignia, buzon.sinLeer > MAXIMO ? `${MAXIMO}+` : buzon.sinLeer);
    const visibles = buzon.alertas.filter((alerta) => elegido?.[2](alerta));
    const [title, description] = sinAlertas;
    return visibles.length
      ? html`<div class="divide-y divide-line border-t border-line">${porPartes(
          visibles,
          ({ id }) => id,
          (alerta) => tarjeta(departamento, alerta, acciones),
        )}</div>`
      : vacio({ icon: icono('check_circle'), title, description });
  }

  /** Shows what was marked, and asks for the list again: one that is on its way may lack the mark. */
  function mostrarMarcas(): void {
    redibujar(lugar);
    void recargar(lugar);
  }

  async function marcar(id: string): Promise<void> {
    const pedida = abierto.alertas.find((alerta) => alerta.id === id);
    if (!pedida || pedida.leida || !(await esAceptada(marcarLeida(id)))) return;
    // The list may have come anew meanwhile, with or without this mark.
    const alerta = abierto.alertas.find((una) => una.id === id);
    if (!alerta || alerta.leida) return;
    alerta.leida = true;
    abierto.sinLeer = Math.max(0, abierto.sinLeer - 1);
    mostrarMarcas();
  }

  /** Marks the reader's alerts as read, those for other departments too: the server knows no other way. */
  async function marcarTodo(): Promise<void> {
    const conocidas = new Set(abierto.alertas.map(({ id }) => id));
    if (!(await esAceptada(marcarTodasLeidas()))) return;
    for (const alerta of abierto.alertas) alerta.leida ||= conocidas.has(alerta.id);
    abierto.sinLeer = abierto.alertas.filter(({ leida }) => !leida).length;
    mostrarMarcas();
    mostrarNotificacion('Todas las alertas fueron marcadas como leídas', 'success', { dura: 2000 });
  }

  const botones = [...document.querySelectorAll<HTMLElement>(`.${filtro}`)];
  for (const uno of botones)
    uno.addEventListener('click', () => {
      for (const otro of botones) otro.ariaPressed = String(otro === uno);
      elegido = filtros.find(([clave]) => clave === uno.dataset.buzonFilter);
      redibujar(lugar);
    });
  const todas = botonPorId(marcarTodas);
  todas.addEventListener('click', () => conEspera(todas, 'Marcando...', marcarTodo));

  let cargado = false;
  function pedir(): Promise<void> {
    if (cargado) return recargar(lugar);
    cargado = true;
    return cargarEn(lugar, () => pedirBuzon(rol), dibujar);
  }

  let enCamino: Promise<void> | undefined;
  return {
    marcar,
    /** Asks for the newest alerts, unless they are on their way. What is there stays until they come. */
    cargar(): Promise<void> {
      enCamino ??= pedir().finally(() => {
        enCamino = undefined;
      });
      return enCamino;
    },
  };
}
