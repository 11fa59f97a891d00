// Stands in each page's head and runs before the page's own scripts have come.
import '../../estilos/letra-lista';
import './anotar-lo-temprano';
import './de-otra-persona';
import './desde-el-kiosco';
