import { documentoAnalizado } from '../../runtime/inicio/documento';
import { iniciarFondo } from './motor';

documentoAnalizado().then(() => setTimeout(iniciarFondo)); // the form comes first
