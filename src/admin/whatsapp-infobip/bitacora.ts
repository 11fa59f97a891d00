import { html } from 'lit-html';
import { botonPorId } from '../../runtime/elementos';
import { formatoDeFecha } from '../../runtime/formato/es-mx';
import { formatearFechaCorta, leerMomento } from '../../runtime/formato/fecha';
import { icono } from '../../runtime/icono';
import { insignia } from '../../runtime/insignia';
import { type Lista, prepararLista } from '../../runtime/listas/lista';
import type { Columna } from '../../runtime/listas/tabla';
import { type EnvioWhatsApp, pedirEnvios } from '../comun/datos/whatsapp';

const hora = formatoDeFecha('hh:mm:ss a.m.');

/** Writes a moment: "13/10/2026, 07:05:12 a.m." */
function escribirFecha(escrita: string): string {
  const momento = leerMomento(escrita);
  return Number.isNaN(momento.getTime()) ? escrita || 'N/D' : `${formatearFechaCorta(momento)}, ${hora(momento)}`;
}

const destinatario = ({ alumno, idAlumno }: EnvioWhatsApp) =>
  alumno || (idAlumno ? `ID: ${idAlumno}` : 'Destinatario institucional');

const estadoDe = ({ estado, entregado }: EnvioWhatsApp) =>
  insignia(estado || (entregado ? 'Entregado' : 'Pendiente'), entregado ? 'ok' : 'bad');

const columnas: Columna<EnvioWhatsApp>[] = [
  { titulo: 'Fecha de envío', celda: ({ fecha }) => html`<span class="num">${escribirFecha(fecha)}</span>` },
  { papel: 'nombre', titulo: 'Alumno', celda: destinatario },
  { titulo: 'Número de destino', celda: ({ numero }) => html`<span class="num">${numero || 'N/D'}</span>` },
  { titulo: 'Tipo (plantilla)', celda: ({ tipo }) => insignia(tipo || 'Notificación', 'info') },
  { papel: 'estado', titulo: 'Estado', celda: estadoDe },
];

let lista: Lista<EnvioWhatsApp> | undefined;

function cargarEnvios(): void {
  if (lista) return void lista.recargar();
  lista = prepararLista<EnvioWhatsApp>('envios', {
    pedir: pedirEnvios,
    clave: ({ fecha, numero, tipo, idAlumno }) => [fecha, numero, tipo, idAlumno].join(),
    columnas,
    cosas: 'mensajes',
    vacio: {
      icon: icono('chat_bubble'),
      title: 'Sin mensajes registrados',
      description:
        'El registro de transmisiones se actualizará automáticamente conforme se despachen avisos y notificaciones a tutores.',
    },
  });
}

export function prepararBitacora(): void {
  botonPorId('ver-historial').addEventListener('click', cargarEnvios);
  botonPorId('actualizar-envios').addEventListener('click', cargarEnvios);
}
