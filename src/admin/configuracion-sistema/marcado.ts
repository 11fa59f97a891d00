import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { pestanas } from '../../pages/pestanas';
import { AL_PANEL } from '../comun/pagina';
import { conocimiento } from './conocimiento/marcado';
import { robot } from './robot/marcado';
import { fichaDeCuenta, usuarios } from './usuarios/marcado';

const cabeza = encabezado({
  titulo: 'Configuración del sistema',
  texto: 'Parámetros globales y procesos institucionales',
  insignia: { texto: 'Parámetros institucionales activos' },
  volver: AL_PANEL,
});

const soporte = html`
<h2 class="mb-3 text-lg">Información de soporte técnico</h2>
<div id="soporte" class="grid gap-4 lg:grid-cols-3"></div>`;

export const pantalla = html`
${cabeza}
${pestanas('Secciones de la configuración', [
  { id: 'gestion-usuarios-tab', idBoton: 'ver-usuarios', texto: 'Gestión de usuarios', contenido: usuarios },
  { id: 'robot-faltas-tab', idBoton: 'ver-robot', texto: 'Robot de faltas', contenido: robot },
  { id: 'conocimiento-ia-tab', idBoton: 'ver-conocimiento', texto: 'Conocimiento de IA', contenido: conocimiento },
  { id: 'soporte-tecnico-tab', idBoton: 'ver-soporte', texto: 'Soporte técnico', contenido: soporte },
])}
${fichaDeCuenta}`;
