import { tarjetaGiratoria } from '../../src/admin/comun/tarjeta-giratoria';
import { tarjetaDeGrafica } from '../../src/pages/grafica';
import { html } from '../../src/pages/html';
import { segmentos } from '../../src/pages/segmentos';

const periodos = segmentos({
  id: 'periodo',
  leyenda: 'Periodo',
  opciones: [
    ['semana', 'Semana'],
    ['mes', 'Mes'],
  ],
});

export const graficas = html`
<div id="tira-de-cifras"></div>
<div class="grid gap-4 md:grid-cols-2 xl:grid-cols-3">
${tarjetaDeGrafica({ id: 'grafica-tendencia', titulo: 'Tendencia semanal', texto: 'Asistencia al plantel', etiqueta: 'Histórico', mientras: 'Generando tendencia...' })}
${tarjetaDeGrafica({ id: 'grafica-grupos', titulo: 'Por grupo', mientras: 'Cargando grupos...', controles: periodos })}
${tarjetaDeGrafica({ id: 'grafica-incidencias', titulo: 'Tipos de incidencias hoy', mientras: 'Actualizando incidencias...' })}
${tarjetaDeGrafica({ id: 'grafica-llegada', titulo: 'Hora de llegada', texto: 'Por intervalos de 30 minutos' })}
${tarjetaDeGrafica({ id: 'grafica-materias', titulo: 'Asistencia por materia' })}
${tarjetaDeGrafica({ id: 'grafica-metodos', titulo: 'Métodos de verificación' })}
${tarjetaDeGrafica({ id: 'grafica-semana', titulo: 'Por día hábil' })}
${tarjetaDeGrafica({ id: 'grafica-alertas', titulo: 'Alertas de acceso' })}
${tarjetaDeGrafica({ id: 'grafica-espera', titulo: 'Por turno', mientras: 'Consultando turnos...' })}
${tarjetaDeGrafica({ id: 'grafica-vacia', titulo: 'Sin datos' })}
${tarjetaDeGrafica({ id: 'grafica-falla', titulo: 'Sin respuesta' })}
</div>`;

export const giratorias = html`
<div class="grid gap-4 sm:grid-cols-3">
${tarjetaGiratoria(
  {
    titulo: 'Puntuales',
    idCifra: 'cifra-puntuales',
    cifra: '1,106',
    texto: 'Dentro de horario',
    pie: 'Puntualidad',
    pista: 'Detalle',
  },
  {
    titulo: 'Puntualidad',
    renglones: [
      ['Torniquetes y QR', 'Verificado'],
      ['Margen', 'En tiempo'],
    ],
    pie: 'Óptimo',
  },
)}
${tarjetaGiratoria(
  {
    titulo: 'Inasistencias',
    idCifra: 'cifra-faltas',
    cifra: '62',
    texto: 'Ausentes hoy',
    pie: 'Alerta temprana',
    pista: 'Toca para acciones',
  },
  {
    titulo: 'Gestión de inasistencias',
    enlaces: [
      ['Revisar justificaciones', '#justificaciones'],
      ['Reportes y estadísticas', '#reportes'],
    ],
    pie: 'Acción directa',
  },
)}
</div>`;
