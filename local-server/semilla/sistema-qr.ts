import type { GeneradorQr } from '../modelo/codigos-qr';
import { autorizarGenerador } from '../tienda/codigos-qr/generadores';
import { autorizarTelefono } from '../tienda/personas/telefonos';
import type { Tienda } from '../tienda/tienda';

const SIN_DERECHOS = {
  Puede_Generar_Plantel: false,
  Puede_Generar_Clases: false,
  Puede_Descargar_Lote_Offline: false,
  Notas: '',
};

const TELEFONOS = [
  { deviceName: 'Galaxy A15', modelo: 'Samsung Galaxy A15', plataforma: 'ANDROID' },
  { deviceName: 'iPhone', modelo: 'iPhone SE', plataforma: 'IOS' },
  { deviceName: 'Moto G24', modelo: 'Motorola Moto G24', plataforma: 'ANDROID' },
];

/** Lets some people project codes, and gives phones to students whom no demo account signs in as. */
export function sembrarSistemaQr(tienda: Tienda) {
  const idDe = (usuario: string) =>
    String([...tienda.usuarios.values()].find(({ Nom_Usuario }) => Nom_Usuario === usuario)?.Id_Usuario);
  const autorizar = (Id_Usuario: string, Tipo_Usuario: string, derechos: Partial<GeneradorQr>) =>
    autorizarGenerador(tienda, { ...SIN_DERECHOS, Id_Usuario, Tipo_Usuario, ...derechos });
  autorizar(idDe('prefectura'), 'PREFECTO', { Puede_Generar_Plantel: true, Puede_Generar_Clases: true });
  autorizar(idDe('servicio'), 'VIGILANTE', { Puede_Generar_Plantel: true }).Activo = false;
  const [, , , Id_Profesor = ''] = tienda.profesores.keys();
  autorizar(Id_Profesor, 'PROFESOR', { Puede_Generar_Clases: true, Puede_Descargar_Lote_Offline: true });

  const sinCuentaDeMuestra = tienda.cuentas.filter((cuenta) => cuenta.portal === 'alumno' && !cuenta.muestra);
  TELEFONOS.forEach((telefono, lugar) => {
    const cuenta = sinCuentaDeMuestra.at(-10 - lugar);
    if (cuenta?.portal === 'alumno')
      autorizarTelefono(tienda, cuenta.persona, { ...telefono, deviceId: `DEV_${tienda.escuela.id}_${lugar}` });
  });
}
