import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { ofrecerCatalogos } from '../comun/catalogos';
import { prepararImportacion } from './importar/importar';
import { prepararAlumnos } from './lista';
import { cargarResumen } from './resumen';

iniciarPantalla(() => {
  /** After a change the ticks are gone: they were meant for the list as it was. */
  const recargar = () => {
    lista.deseleccionar();
    void lista.recargar();
    void cargarResumen();
  };
  const lista = prepararAlumnos();
  prepararImportacion(recargar);
  void cargarResumen();
  void ofrecerCatalogos();
});
