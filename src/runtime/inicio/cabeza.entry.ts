// Written into each page's head: what can't wait for the page's scripts.
import '../../estilos/letra-lista';
import './anotar-lo-temprano';
import './de-otra-persona';
