/*
 * Opens and closes the cash desk and reports on its cortes, each of which covers one desk from
 * opening to closing. A corte without `cierre` is still open, which decides whether it may be
 * closed and whether it belongs in the history. Opening is refused while another corte is open.
 */
import type { Area } from '../../../area';
import { datos, exito } from '../../../respuestas';
import { abrirCaja, cajaAbierta, cerrarCaja } from '../../../tienda/cobranza/caja';
import { libroDe } from '../../../tienda/cobranza/libro';
import { vistaCorte, vistaReporteDeCorte } from '../../../vistas/personal/cobranza/caja';
import { exigirRegla, idDe, textoDe } from '../../leer';
import { leerMonto } from './leer';

const CAJA = 'personal:cobranza_corte_caja';
const CORTES_EN_LISTA = 60;

export const caja: Area = ({ ruta, tienda }) => {
  function leerCorte(id: unknown) {
    const corte = libroDe(tienda).cortes.find(({ Id_Corte }) => Id_Corte === idDe(id));
    exigirRegla(corte, 'Este corte no existe.');
    return corte;
  }

  const consultan = [
    'personal:dash_cobranza_dia',
    'personal:finanzas_hub',
    'personal:cobranza_registro_pago',
    'personal:cobranza_estado_cuenta',
    CAJA,
  ] as const;
  ruta('GET', '/api/cobranza/caja/abierta', consultan, () => {
    // No open desk is an ordinary answer, sent as `null` rather than as an error.
    const corte = cajaAbierta(tienda);
    return datos(corte ? vistaCorte(tienda, corte) : null);
  });

  ruta('POST', '/api/cobranza/caja/abrir', CAJA, ({ quien, cuerpo }) => {
    const abierta = cajaAbierta(tienda);
    // Checked whichever desk is asked for, so a second desk cannot be opened beside the first. The
    // message is built even when the rule holds, hence the `?.`.
    exigirRegla(!abierta, `${abierta?.Nombre_Usuario} ya abrió la caja.`);
    const suya = libroDe(tienda).cajas.get(idDe(cuerpo.id_caja));
    exigirRegla(suya, 'Esta caja no existe.');
    exigirRegla(suya.Activa, `${suya.Nombre} está inactiva: actívala en la configuración de cobranza.`);
    // Opening without an amount starts the desk with 0.
    const Fondo_Inicial = leerMonto(cuerpo.fondo_inicial) ?? 0;
    const { Id_Corte, Folio_Corte } = vistaCorte(
      tienda,
      abrirCaja(tienda, quien.persona, { Id_Caja: suya.Id_Caja, Fondo_Inicial }),
    );
    return datos({ id_corte: Id_Corte, folio_corte: Folio_Corte });
  });

  ruta('POST', '/api/cobranza/caja/cerrar', CAJA, ({ quien, cuerpo }) => {
    const corte = leerCorte(cuerpo.id_corte);
    exigirRegla(!corte.cierre, 'Esta caja ya está cerrada.');
    cerrarCaja(tienda, corte, quien.persona, {
      contado: leerMonto(cuerpo.efectivo_contado) ?? 0,
      observaciones: textoDe(cuerpo.observaciones),
    });
    return exito('Caja cerrada correctamente');
  });

  ruta('GET', '/api/cobranza/caja/reporte/:Id_Corte', [CAJA, 'personal:cobranza_reportes'], ({ params }) =>
    datos(vistaReporteDeCorte(tienda, leerCorte(params.Id_Corte))),
  );

  // Drops open cortes before cutting to the last 60, so an open one takes up no place. With 75
  // closed ones the list runs from the 75th back to the 16th. `filter` has already made a copy, so
  // `reverse` leaves the ledger's order alone.
  ruta('GET', '/api/cobranza/caja/historial', CAJA, () =>
    datos(
      libroDe(tienda)
        .cortes.filter(({ cierre }) => cierre)
        .slice(-CORTES_EN_LISTA)
        .reverse()
        .map((corte) => vistaCorte(tienda, corte)),
    ),
  );
};
