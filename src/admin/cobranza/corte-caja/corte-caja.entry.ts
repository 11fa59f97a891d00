import { conEspera } from '../../../runtime/controles';
import { botonPorId, porId } from '../../../runtime/elementos';
import { imprimir } from '../../../runtime/impresion';
import { alVolverAVerla } from '../../../runtime/inicio/al-volver';
import { iniciarPantalla } from '../../../runtime/inicio/iniciar-pantalla';
import { recargar } from '../../../runtime/listas/cargar-en';
import { prepararCierre } from './cierre';
import { prepararHistorial } from './historial';
import { actualizarDia } from './movimientos';
import { cargarSesion, prepararApertura } from './sesion';

/** Prints the day with all that was paid until now, at other windows too. */
async function imprimirElDia(): Promise<void> {
  const dia = await conEspera(botonPorId('imprimir'), 'Sumando...', actualizarDia);
  if (dia) imprimir('Corte de caja', porId('dia').textContent ?? '');
}

iniciarPantalla(() => {
  const revisar = () => Promise.all(['estado-caja', 'historial'].map((id) => recargar(porId(id))));
  prepararApertura();
  prepararCierre(revisar);
  botonPorId('imprimir').addEventListener('click', imprimirElDia);
  prepararHistorial();
  alVolverAVerla(revisar);
  return cargarSesion();
});
