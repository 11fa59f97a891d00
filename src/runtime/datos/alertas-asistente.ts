// Alerts that the assistant tells unasked. Every page asks for them, and needs nothing else of the assistant.
import { pedir } from '../peticiones/pedir';
import { listaDe, texto } from '../registro';

export interface Alerta {
  critica: boolean;
  texto: string;
}

export const pedirAlertas = (): Promise<Alerta[]> =>
  pedir('/api/chat/proactive-alerts', {
    leer: ({ hasAlerts, alerts }) =>
      hasAlerts
        ? listaDe(alerts, (crudo) => ({
            critica: texto(crudo, 'Nivel_Riesgo') === 'CRITICO',
            texto: texto(crudo, 'Mensaje_Alerta'),
          }))
        : [],
  });
