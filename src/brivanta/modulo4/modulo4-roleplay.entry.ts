import { iniciarModulo } from '../comun/iniciar-modulo';
import { BANCO_REACTIVOS_MODULO4 } from './banco';
import { publicarEjercicios } from './funciones';
import { prepararRoleplay } from './roleplay';

publicarEjercicios();

void iniciarModulo({ modulo: 4, banco: BANCO_REACTIVOS_MODULO4, ejercicios: prepararRoleplay });
