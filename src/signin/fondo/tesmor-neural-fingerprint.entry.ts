import { documentoAnalizado } from '../../runtime/inicio/documento';
import { initTesmorMolecularEngine } from './motor';

documentoAnalizado().then(() => setTimeout(initTesmorMolecularEngine)); // the form comes first
