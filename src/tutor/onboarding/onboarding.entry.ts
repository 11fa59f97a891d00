import { ofrecerRecorrido } from '../../runtime/recorrido';
import { CLAVE } from '../../runtime/sesion/claves';

ofrecerRecorrido({
  clave: CLAVE.recorridoTutor,
  terminar: 'Entendido',
  paradas: [
    {
      donde: '.tesmor-main-content > div:has(#welcome-message)',
      titulo: 'Bienvenido al panel familiar',
      texto:
        'Este es su centro de control para monitorear en tiempo real la asistencia, rendimiento y situación escolar de su estudiante.',
      lado: 'bottom',
      alineado: 'start',
    },
    {
      donde: '.tesmor-main-content > div:has(#student-name)',
      titulo: 'Datos del estudiante',
      texto:
        'Consulte los datos generales, grupo y turno. Si tiene más de un hijo en el plantel, puede alternar entre ellos con el selector superior.',
      lado: 'bottom',
      alineado: 'center',
    },
    {
      donde: '#attendance-stats',
      titulo: 'Indicadores de asistencia',
      texto:
        'Revise el porcentaje de asistencia al plantel y a clases, además del conteo de retardos y faltas acumuladas en el periodo.',
      lado: 'top',
      alineado: 'center',
    },
    {
      donde: '#movimientos-list',
      titulo: 'Últimos movimientos',
      texto: 'Historial en vivo de entradas y salidas registradas por los módulos de acceso del plantel.',
      lado: 'left',
      alineado: 'center',
    },
    {
      donde: '#today-section',
      titulo: 'Resumen de hoy',
      texto: 'Estado completo de la jornada actual: hora exacta de registro de entrada y confirmación de salida.',
      lado: 'top',
      alineado: 'start',
    },
    {
      donde: '#header-chat-btn',
      titulo: 'Asistente virtual Tesmor',
      texto:
        'Consulte dudas sobre la asistencia, horarios y avisos escolares con nuestro asistente inteligente en tiempo real desde la barra superior.',
      lado: 'bottom',
      alineado: 'end',
    },
  ],
}).catch((error) => console.warn('[Onboarding] El recorrido no llegó:', error));
