import type { EnvioWhatsApp } from '../modelo/pasarela';
import { momento } from '../reloj';
import type { Tienda } from '../tienda/tienda';

const ESTADOS: EnvioWhatsApp['estado'][] = [null, 'DELIVERED', 'FAILED', 'DELIVERED', 'DELIVERED'];

/** Opens the school's WhatsApp account, with yesterday's messages. The last one was for a teacher. */
export function sembrarPasarela(tienda: Tienda) {
  tienda.pasarela = {
    ApiKey: 'clave-de-demostracion',
    BaseUrl: 'https://mensajes.example',
    FromNumber: '5215550000318',
    TemplateName: 'entrada',
    DefaultLanguage: 'es',
    TimeoutMs: 30000,
    Enabled: true,
  };
  tienda.vinculos.slice(-ESTADOS.length).forEach(({ Id_Alumnado, Id_Tutor }, lugar) => {
    tienda.enviosWhatsApp.push({
      fecha: momento(new Date(tienda.siembra.getTime() - (24 + lugar) * 3600_000)),
      Id_Alumnado: lugar < ESTADOS.length - 1 ? Id_Alumnado : null,
      numero: tienda.tutores.get(Id_Tutor)?.Telefono ?? '',
      tipo: lugar % 2 ? 'salida' : 'entrada',
      estado: ESTADOS[lugar] ?? null,
    });
  });
}
