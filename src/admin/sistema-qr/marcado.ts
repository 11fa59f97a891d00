import { campo, casilla } from '../../pages/campo';
import { encabezado } from '../../pages/encabezado';
import { fichaLateral } from '../../pages/ficha';
import { barraDeFiltros, buscador, fecha } from '../../pages/filtros';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { pestanas } from '../../pages/pestanas';
import { campoDeNumero } from '../comun/campo-numero';
import { AL_PANEL } from '../comun/pagina';
import { tarjetaDeLista } from '../comun/tarjeta';
import { TIPOS } from './tipos';

const cabeza = encabezado({
  titulo: 'Sistema QR',
  texto: 'Administra generadores, dispositivos y proyecta el código QR dinámico de asistencia.',
  volver: AL_PANEL,
  insignia: { id: 'actividad', texto: 'Sistema QR activo' },
  acciones: [
    {
      href: '/admin/pantalla-qr.html',
      icono: 'qr_code_2',
      texto: 'Abrir proyector QR',
      ayuda: 'Abrir pantalla de proyección del código QR',
      principal: true,
    },
  ],
});

const generadores = tarjetaDeLista({
  titulo: 'Generadores autorizados',
  texto: 'Personal que puede proyectar códigos QR',
  botones: html`<button type="button" id="agregar" class="tesmor-btn is-primary">${icono('add')}Agregar generador</button>`,
  contenido: html`<div id="lista-generadores" class="mt-3"></div>`,
});

const dispositivos = tarjetaDeLista({
  titulo: 'Dispositivos móviles vinculados',
  texto: 'Dispositivos de alumnos para check-in por QR',
  contenido: html`${barraDeFiltros('filtro-dispositivos', [
    buscador({ nombre: 'buscar', ejemplo: 'Buscar por alumno o dispositivo...' }),
  ])}
<div id="lista-dispositivos"></div>`,
});

const historial = tarjetaDeLista({
  titulo: 'Historial de check-ins por QR',
  texto: 'Registro de todas las asistencias registradas mediante QR móvil',
  contenido: html`${barraDeFiltros(
    'filtro-historial',
    [
      fecha({ nombre: 'fechaInicio', texto: 'Del', leyenda: 'Fecha de inicio del filtro' }),
      fecha({ nombre: 'fechaFin', texto: 'Al', leyenda: 'Fecha de fin del filtro' }),
    ],
    html`<button class="tesmor-btn">Filtrar</button><button type="button" id="exportar" class="tesmor-btn">${icono('download')}Exportar</button>`,
  )}
<div id="lista-historial"></div>`,
});

const numero = (nombre: string, valor: number, [minimo, maximo]: [number, number], etiqueta: string, ayuda: string) =>
  campoDeNumero({
    id: `ajustes-${nombre}`,
    nombre,
    etiqueta,
    ayuda,
    minimo,
    maximo,
    atributos: html`required value="${valor}"`,
  });

const interruptor = (nombre: string, etiqueta: string, ayuda: string) =>
  casilla({ id: `ajustes-${nombre}`, nombre, etiqueta, ayuda, marcada: true });

const configuracion = html`
<section class="tesmor-card p-4">
<h2 class="text-lg">Configuración del sistema QR</h2>
<div id="lectura-de-ajustes"></div>
<form id="ajustes" class="mt-4 grid max-w-xl gap-5">
${numero('expiracion', 15, [5, 120], 'Tiempo de expiración de token (segundos)', 'Tiempo que un código QR permanece válido (recomendado: 15-30 segundos)')}
${numero('refresco', 10, [5, 60], 'Intervalo de refresco (segundos)', 'Cada cuánto se genera un nuevo código QR en la pantalla')}
${interruptor('sinConexion', 'Permitir modo offline', 'Permite descargar lotes de tokens para uso sin conexión')}
${interruptor('soloVinculados', 'Requerir dispositivo vinculado', 'Solo dispositivos previamente vinculados pueden registrar asistencia')}
${numero('horasDeLote', 24, [1, 72], 'Horas de validez del lote offline', 'Tiempo que los tokens offline son válidos')}
<button class="tesmor-btn is-primary justify-self-start">Guardar configuración</button>
</form>
</section>`;

const alta = fichaLateral({
  id: 'alta',
  titulo: 'Agregar generador autorizado',
  guardar: 'Agregar',
  campos: [
    html`<div class="grid gap-4">${[
      campo({
        id: 'alta-buscar',
        nombre: 'buscar',
        etiqueta: 'Buscar usuario',
        atributos: html`type="search" autocomplete="off" placeholder="Nombre o ID del personal..."`,
      }),
      html`<div id="alta-resultados" class="hidden max-h-72 overflow-y-auto rounded-control border border-edge"></div>`,
      campo({ id: 'alta-tipo', nombre: 'tipo', etiqueta: 'Tipo de usuario', opciones: TIPOS }),
      casilla({ id: 'alta-plantel', nombre: 'plantel', etiqueta: 'Puede generar para plantel', marcada: true }),
      casilla({ id: 'alta-clases', nombre: 'clases', etiqueta: 'Puede generar para clases' }),
      casilla({ id: 'alta-offline', nombre: 'offline', etiqueta: 'Puede usar modo offline' }),
      campo({
        id: 'alta-notas',
        nombre: 'notas',
        etiqueta: 'Notas (opcional)',
        largo: true,
        atributos: html`rows="2" placeholder="Observaciones..."`,
      }),
    ]}</div>`,
  ],
});

export const pantalla = html`
${cabeza}
<section id="cifras" data-filas="1" class="mb-4 min-h-19 lg:min-h-24" aria-label="Resumen"></section>
<div class="narrow:[&>.tesmor-segments>button]:basis-2/5">${pestanas('Secciones del sistema QR', [
  { id: 'generadores', idBoton: 'ver-generadores', texto: 'Generadores autorizados', contenido: generadores },
  { id: 'dispositivos', idBoton: 'ver-dispositivos', texto: 'Dispositivos móviles', contenido: dispositivos },
  { id: 'historial', idBoton: 'ver-historial', texto: 'Historial de check-ins', contenido: historial },
  { id: 'configuracion', idBoton: 'ver-configuracion', texto: 'Configuración', contenido: configuracion },
])}</div>
${alta}`;
