import { type Borrador, leerCampo } from '../../comun/borrador';

const ID = 'alerta-mensaje';

export const campoDelMensaje = ({ texto }: Borrador) =>
  texto(ID, 'Mensaje oficial de Dirección:', 'Escriba el comunicado o aviso preventivo para los tutores...');

export const leerMensaje = (): string => leerCampo(ID, 'El mensaje no puede estar vacío');
