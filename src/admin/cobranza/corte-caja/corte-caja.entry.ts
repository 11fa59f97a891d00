import { boton, porId } from '../../../runtime/elementos';
import { imprimir } from '../../../runtime/impresion';
import { alVolverAVerla } from '../../../runtime/inicio/al-volver';
import { iniciarPantalla } from '../../../runtime/inicio/iniciar-pantalla';
import { recargar } from '../../../runtime/listas/cargar-en';
import { prepararCierre } from './cierre';
import { cargarHistorial } from './historial';
import { cargarSesion, prepararApertura } from './sesion';

iniciarPantalla(() => {
  const revisar = () => Promise.all(['estado-caja', 'historial'].map((id) => recargar(porId(id))));
  prepararApertura();
  prepararCierre(revisar);
  boton('imprimir').addEventListener('click', () => imprimir('Corte de caja', porId('dia').textContent ?? ''));
  alVolverAVerla(revisar);
  return Promise.all([cargarSesion(), cargarHistorial()]);
});
