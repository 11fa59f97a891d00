import { ofrecerRecorrido } from '../../runtime/recorrido';
import { CLAVE } from '../../runtime/sesion/claves';

ofrecerRecorrido({
  clave: CLAVE.recorridoAlumno,
  terminar: '¡Entendido!',
  preguntaAlOmitir: '¿Estás seguro de omitir el tour? Puedes volver a verlo más tarde si necesitas ayuda.',
  paradas: [
    {
      titulo: '¡Bienvenido a Tesmor!',
      texto: 'Este es tu panel principal: desde aquí sigues toda tu vida escolar. Te invitamos a un recorrido rápido.',
      lado: 'bottom',
      alineado: 'start',
    },
    {
      donde: '#semaforo-container',
      titulo: 'Semáforo Tesmor (EWS)',
      texto:
        'Esta luz analiza tus calificaciones y tu asistencia para avisarte a tiempo de un riesgo académico. La meta es que siga en verde.',
      lado: 'left',
      alineado: 'center',
    },
    {
      donde: '#stat-asistencia',
      titulo: 'Asistencia en tiempo real',
      texto: 'Aquí ves cuánto has asistido. Se actualiza sola cada vez que usas tu credencial o tu huella al entrar.',
      lado: 'bottom',
      alineado: 'center',
    },
    {
      donde: '#horario-plantel',
      titulo: 'Tu horario del día',
      texto:
        'Consulta a qué hora entras y sales, y tus clases del día. El sistema compara tu llegada con este horario para marcar retardos.',
      lado: 'top',
      alineado: 'center',
    },
    {
      donde: '#header-chat-btn',
      titulo: '¿Dudas? Pregúntale a la IA',
      texto:
        'Si tienes dudas sobre tu asistencia, tus materias o tus retardos, presiona el botón del asistente. Tesmor Copilot te responde al momento.',
      lado: 'bottom',
      alineado: 'end',
    },
  ],
}).catch((error) => console.warn('[Onboarding] El recorrido no llegó:', error));
