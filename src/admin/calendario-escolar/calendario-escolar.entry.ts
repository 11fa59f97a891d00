import { botonPorId, porId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { recargar } from '../../runtime/listas/cargar-en';
import { alPedirNuevo } from '../comun/atajos';
import { cargarCiclos } from './ciclos';
import { cargarCifras } from './cifras';
import { prepararEditor } from './evento/editor';
import { cargarTipos } from './tipos';
import { mostrarCalendario } from './vista';

iniciarPantalla(() => {
  const alCambiar = () => {
    calendario.recargar();
    void recargar(porId('avance'));
  };
  const editor = prepararEditor(() => {
    alCambiar();
    void recargar(porId('ciclos'));
  });
  const calendario = mostrarCalendario({ alElegirDia: editor.nuevoEnCiclo, alElegirEvento: editor.editar });
  const nuevo = botonPorId('nuevo-evento');
  nuevo.addEventListener('click', () => editor.nuevoEnCiclo());
  alPedirNuevo(() => editor.nuevoEnCiclo());
  void cargarTipos(editor.ponerTipos);
  void cargarCifras({ alEditar: editor.editar, alAgregar: () => editor.nuevo() });
  return cargarCiclos({
    alLlegar(ciclos) {
      editor.ponerCiclos(ciclos);
      nuevo.disabled = false;
    },
    alCambiar,
  });
});
