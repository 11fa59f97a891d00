import { alEnviar, conEspera } from '../../../runtime/controles';
import { botonPorId, porId } from '../../../runtime/elementos';
import { iniciarPantalla } from '../../../runtime/inicio/iniciar-pantalla';
import { verCorte } from './corte';
import { exportar } from './detalle';
import { generar, ponerFechas } from './informe';

let enCurso: Promise<void> | undefined;

/** Asks for a report. The button waits until the newest one is there: another kind may be chosen meanwhile. */
function pedirReporte() {
  enCurso = generar();
  void conEspera(botonPorId('generar'), 'Generando...', async () => {
    let este: typeof enCurso;
    while (este !== enCurso) {
      este = enCurso;
      await este;
    }
  });
}

iniciarPantalla(() => {
  alEnviar('filtros', pedirReporte);
  porId('tipo-reporte').addEventListener('change', pedirReporte);
  botonPorId('exportar').addEventListener('click', exportar);
  const corte = new URLSearchParams(location.search).get('corte');
  if (corte) {
    void verCorte(corte);
    return;
  }
  ponerFechas();
  pedirReporte();
});
