import { conEspera } from '../../../runtime/controles';
import { botonPorId } from '../../../runtime/elementos';
import { alVolverAVerla } from '../../../runtime/inicio/al-volver';
import { iniciarPantalla } from '../../../runtime/inicio/iniciar-pantalla';
import { alPedirBusqueda } from '../../comun/atajos';
import { ofrecerCatalogos } from '../../comun/catalogos';
import { pedirGruposParaFiltrar } from '../../comun/datos/estructura';
import { mostrarCaja } from './caja';
import { prepararEstado } from './estado';
import { exportar } from './hoja';
import { prepararSaldos } from './lista';

iniciarPantalla(() => {
  const estado = prepararEstado();
  const lista = prepararSaldos(estado.ver);
  alPedirBusqueda('buscar');
  /** Saves the balances as they are now: payments are taken while the list stands open. */
  const exportarAlDia = async () => {
    await lista.recargar();
    exportar(lista.filas());
  };
  botonPorId('exportar').addEventListener('click', () =>
    conEspera(botonPorId('exportar'), 'Generando...', exportarAlDia),
  );
  alVolverAVerla(() => Promise.all([lista.recargar(), mostrarCaja(), estado.recargar()]));
  const pedido = new URLSearchParams(location.search).get('alumno');
  return Promise.all([
    mostrarCaja(),
    ofrecerCatalogos({ grupos: pedirGruposParaFiltrar }),
    pedido && estado.verDe(pedido),
  ]);
});
