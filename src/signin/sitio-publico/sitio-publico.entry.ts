import { iniciarSinSesion } from '../../runtime/inicio/iniciar-pantalla';
import { evitarSaltoAlPulsar } from '../../runtime/salto-al-pulsar';
import { atajarSegundoClic } from '../../runtime/segundo-clic';
import { leerConLasTeclas } from '../../runtime/teclas-de-lectura';
import { prepararAparicion } from './aparecer';
import { prepararBeneficios } from './beneficios/carrusel';
import { prepararFormulario } from './contacto/formulario';
import { prepararJornada } from './jornada/carrusel';
import { prepararBarra, prepararEnlaces, prepararMenu } from './marco/barra';
import { prepararInstituciones } from './marco/menu-instituciones';
import { prepararPortales } from './modulos/explorar';
import { prepararModulos } from './modulos/ventana';
import { prepararPortada } from './portada/carrusel';
import { prepararCifras } from './portada/cifras';
import { prepararPreguntas } from './preguntas/preguntas';

leerConLasTeclas();
evitarSaltoAlPulsar();
atajarSegundoClic();

// Each part does nothing on the pages that lack it.
iniciarSinSesion(() => {
  prepararAparicion();
  prepararBarra();
  prepararMenu();
  prepararEnlaces();
  prepararCifras();
  prepararPreguntas();
  prepararModulos();
  prepararPortales();
  prepararInstituciones();
  prepararPortada();
  prepararBeneficios();
  prepararJornada();
  prepararFormulario();
});
