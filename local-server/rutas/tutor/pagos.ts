import type { DeTutor } from '../../acceso/cuentas';
import type { Area } from '../../area';
import { Rechazo } from '../../respuestas';
import { abrirSesion, cobrarSesion, montoDe, seEstaPagando, sesionDePago } from '../../tienda/cobranza/en-linea';
import { saldos } from '../../tienda/cobranza/libro';
import { exigirRegla, idDe, leerHijo, textoDe } from '../leer';

const publishableKey = 'pk_local';

/** Guardians pay by card. What stands under `/__local/` is the card provider's own, which takes no money here. */
export const pagosEnLinea: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/cobranza/stripe-config', 'tutor', () => ({ success: true, publishableKey }));

  ruta('POST', '/api/cobranza/pagar-online', 'tutor', ({ quien, cuerpo: { id_alumnado, cargos } }) => {
    exigirRegla(textoDe(id_alumnado), 'Falta decir de qué alumno son los cargos.');
    const hijo = leerHijo(tienda, quien, id_alumnado);
    exigirRegla(Array.isArray(cargos) && cargos.length, 'Selecciona al menos un cargo.');
    const suyos = saldos(tienda).filter(({ Id_Alumnado }) => Id_Alumnado === hijo.Id_Alumnado);
    const porPagar = [...new Set(cargos.map(idDe))].map((id) => {
      const cargo = suyos.find(({ Id_Cargo }) => Id_Cargo === id);
      exigirRegla(cargo, 'Uno de los cargos no es de este alumno.');
      exigirRegla(cargo.pendiente > 0, `${cargo.Concepto} ya está pagado.`);
      exigirRegla(!seEstaPagando(tienda, cargo), `${cargo.Concepto} tiene un pago en proceso.`);
      return cargo;
    });
    return { success: true, publishableKey, clientSecret: abrirSesion(tienda, hijo, porPagar).secreto };
  });

  function leerSesion(quien: DeTutor, secreto: unknown) {
    const sesion = sesionDePago(tienda, textoDe(secreto));
    if (sesion) leerHijo(tienda, quien, sesion.Id_Alumnado);
    return sesion;
  }

  ruta('GET', '/__local/tarjeta/:secreto', 'tutor', ({ quien, params }) => {
    const sesion = leerSesion(quien, params.secreto);
    if (!sesion) throw new Rechazo('NO_ENCONTRADO', 'Este pago no existe.');
    return { success: true, status: sesion.estado, amount: Math.round(montoDe(sesion) * 100) };
  });

  /** Pays with a card of the test element: `tarjeta` is its name there. */
  ruta('POST', '/__local/tarjeta/:secreto', 'tutor', ({ quien, params, cuerpo }) => {
    const sesion = leerSesion(quien, params.secreto);
    exigirRegla(sesion && cuerpo.tarjeta !== 'rechazada', 'Tu tarjeta fue rechazada.');
    const estado = cuerpo.tarjeta === 'en-proceso' ? 'processing' : 'succeeded';
    exigirRegla(cobrarSesion(tienda, sesion, estado), 'Este pago ya no se puede realizar.');
    return { success: true };
  });
};
