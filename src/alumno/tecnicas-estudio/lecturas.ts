import { doi, type Referencia } from '../comun/contenido/marcado';
import {
  APRENDER_A_APRENDER,
  CEREBRO_QUE_CAMBIA,
  PROCRASTINAR,
  TECNICA_FEYNMAN,
} from '../comun/contenido/recomendados';
import type { Video } from '../comun/contenido/video';

export const VIDEOS: Video[] = [APRENDER_A_APRENDER, PROCRASTINAR, TECNICA_FEYNMAN, CEREBRO_QUE_CAMBIA];

export const REGLAS: [regla: string, razon: string][] = [
  [
    'Primero piensa tú.',
    'Intenta una respuesta antes de preguntar. La IA enseña más cuando revisa tu trabajo que cuando lo hace por ti.',
  ],
  [
    'Comprueba lo que te dice.',
    'A veces inventa datos, fechas y libros, y lo dice con mucha seguridad. Busca lo importante en tu libro o en otra fuente.',
  ],
  [
    'Di que la usaste.',
    'Pregunta en cada materia qué se permite y escribe en tu tarea en qué te ayudó. Lo que entregas con tu nombre tiene que ser tuyo.',
  ],
  [
    'Cuida tus datos y los de los demás.',
    'No escribas nombres completos, CURP, direcciones ni contraseñas, y no subas fotos de otras personas.',
  ],
  [
    'Lo importante, con personas.',
    'Una IA no te conoce ni puede cuidarte. Si algo te preocupa o te hace sentir mal, habla con tu familia, con tu tutor o tutora de grupo o con orientación.',
  ],
];

export const REFERENCIAS: Referencia[] = [
  doi(
    "Biwer, F., Wiradhany, W., oude Egbrink, M. G. A. y de Bruin, A. B. H. (2023). Understanding effort regulation: Comparing 'Pomodoro' breaks and self-regulated breaks. British Journal of Educational Psychology, 93(S2), 353–367.",
    '10.1111/bjep.12593',
  ),
  doi(
    'Bjork, R. A., Dunlosky, J. y Kornell, N. (2013). Self-regulated learning: Beliefs, techniques, and illusions. Annual Review of Psychology, 64, 417–444.',
    '10.1146/annurev-psych-113011-143823',
  ),
  doi(
    'Cepeda, N. J., Pashler, H., Vul, E., Wixted, J. T. y Rohrer, D. (2006). Distributed practice in verbal recall tasks: A review and quantitative synthesis. Psychological Bulletin, 132(3), 354–380.',
    '10.1037/0033-2909.132.3.354',
  ),
  doi(
    'Cepeda, N. J., Vul, E., Rohrer, D., Wixted, J. T. y Pashler, H. (2008). Spacing effects in learning: A temporal ridgeline of optimal retention. Psychological Science, 19(11), 1095–1102.',
    '10.1111/j.1467-9280.2008.02209.x',
  ),
  doi(
    'Chi, M. T. H., de Leeuw, N., Chiu, M.-H. y LaVancher, C. (1994). Eliciting self-explanations improves understanding. Cognitive Science, 18(3), 439–477.',
    '10.1207/s15516709cog1803_3',
  ),
  doi(
    'Clark, J. M. y Paivio, A. (1991). Dual coding theory and education. Educational Psychology Review, 3(3), 149–210.',
    '10.1007/BF01320076',
  ),
  doi(
    'Dunlosky, J., Rawson, K. A., Marsh, E. J., Nathan, M. J. y Willingham, D. T. (2013). Improving students’ learning with effective learning techniques: Promising directions from cognitive and educational psychology. Psychological Science in the Public Interest, 14(1), 4–58.',
    '10.1177/1529100612453266',
  ),
  doi(
    'Fiorella, L. y Mayer, R. E. (2013). The relative benefits of learning by teaching and teaching expectancy. Contemporary Educational Psychology, 38(4), 281–288.',
    '10.1016/j.cedpsych.2013.06.001',
  ),
  doi(
    'Karpicke, J. D. y Blunt, J. R. (2011). Retrieval practice produces more learning than elaborative studying with concept mapping. Science, 331(6018), 772–775.',
    '10.1126/science.1199327',
  ),
  doi(
    'Kasneci, E., Seßler, K., Küchemann, S., Bannert, M., Dementieva, D., Fischer, F., … Kasneci, G. (2023). ChatGPT for good? On opportunities and challenges of large language models for education. Learning and Individual Differences, 103, 102274.',
    '10.1016/j.lindif.2023.102274',
  ),
  doi(
    'Miao, F. y Holmes, W. (2023). Guidance for generative AI in education and research. UNESCO.',
    '10.54675/EWZM9535',
  ),
  doi(
    'Mueller, P. A. y Oppenheimer, D. M. (2014). The pen is mightier than the keyboard: Advantages of longhand over laptop note taking. Psychological Science, 25(6), 1159–1168.',
    '10.1177/0956797614524581',
  ),
  doi(
    'Nesbit, J. C. y Adesope, O. O. (2006). Learning with concept and knowledge maps: A meta-analysis. Review of Educational Research, 76(3), 413–448.',
    '10.3102/00346543076003413',
  ),
  doi(
    'Roediger, H. L. y Karpicke, J. D. (2006). Test-enhanced learning: Taking memory tests improves long-term retention. Psychological Science, 17(3), 249–255.',
    '10.1111/j.1467-9280.2006.01693.x',
  ),
  doi(
    'Rohrer, D. y Taylor, K. (2007). The shuffling of mathematics problems improves learning. Instructional Science, 35(6), 481–498.',
    '10.1007/s11251-007-9015-8',
  ),
  doi(
    'Rozenblit, L. y Keil, F. (2002). The misunderstood limits of folk science: An illusion of explanatory depth. Cognitive Science, 26(5), 521–562.',
    '10.1207/s15516709cog2605_1',
  ),
];
