import { doi, type Referencia } from '../comun/contenido/marcado';
import { EJERCICIO_Y_CEREBRO, ESTRES } from '../comun/contenido/recomendados';
import type { Video } from '../comun/contenido/video';

export const VIDEOS: Video[] = [
  {
    videoId: 'gedoSfZvBgE',
    titulo: 'Los beneficios de dormir bien',
    canal: 'TED-Ed · Shai Marcu',
    duracion: '5:44',
    desc: 'Qué hace tu memoria por la noche, y por qué desvelarte antes del examen no ayuda.',
  },
  {
    videoId: 'xyQY8a-ng6g',
    titulo: 'Cómo afecta a tu cerebro lo que comes',
    canal: 'TED-Ed · Mia Nacamulli',
    duracion: '4:52',
    desc: 'De qué está hecho el cerebro y con qué alimentos funciona mejor.',
  },
  EJERCICIO_Y_CEREBRO,
  ESTRES,
];

export const CONSEJOS = [
  ['Duerme de 8 a 10 horas', 'Lo que estudias se recuerda mejor si después duermes.'],
  ['Desayuna algo antes de clases', 'Fruta y un taco de frijoles bastan para empezar con energía.'],
  ['Lleva agua a la escuela', 'Con sed cuesta más poner atención.'],
  ['Muévete todos los días', 'Camina, baila, juega: lo que te guste es lo que vas a seguir haciendo.'],
  ['Pide ayuda a tiempo', 'Hablar de lo que sientes no es exagerar. En tu escuela hay quien te escucha.'],
] as const;

export const REFERENCIAS: Referencia[] = [
  doi(
    'Adolphus, K., Lawton, C. L. y Dye, L. (2013). The effects of breakfast on behavior and academic performance in children and adolescents. Frontiers in Human Neuroscience, 7, 425.',
    '10.3389/fnhum.2013.00425',
  ),
  doi(
    'Balban, M. Y., Neri, E., Kogon, M. M., Weed, L., Nouriani, B., Jo, B., … Huberman, A. D. (2023). Brief structured respiration practices enhance mood and reduce physiological arousal. Cell Reports Medicine, 4(1), 100895.',
    '10.1016/j.xcrm.2022.100895',
  ),
  doi(
    'Bull, F. C., Al-Ansari, S. S., Biddle, S., Borodulin, K., Buman, M. P., Cardon, G., … Willumsen, J. F. (2020). World Health Organization 2020 guidelines on physical activity and sedentary behaviour. British Journal of Sports Medicine, 54(24), 1451–1462.',
    '10.1136/bjsports-2020-102955',
  ),
  doi(
    'Carskadon, M. A. (2011). Sleep in adolescents: The perfect storm. Pediatric Clinics of North America, 58(3), 637–647.',
    '10.1016/j.pcl.2011.03.003',
  ),
  doi(
    'Chang, A.-M., Aeschbach, D., Duffy, J. F. y Czeisler, C. A. (2015). Evening use of light-emitting eReaders negatively affects sleep, circadian timing, and next-morning alertness. PNAS, 112(4), 1232–1237.',
    '10.1073/pnas.1418490112',
  ),
  doi(
    'Cotman, C. W., Berchtold, N. C. y Christie, L.-A. (2007). Exercise builds brain health: Key roles of growth factor cascades and inflammation. Trends in Neurosciences, 30(9), 464–472.',
    '10.1016/j.tins.2007.06.011',
  ),
  doi(
    'Erickson, K. I., Voss, M. W., Prakash, R. S., Basak, C., Szabo, A., Chaddock, L., … Kramer, A. F. (2011). Exercise training increases size of hippocampus and improves memory. PNAS, 108(7), 3017–3022.',
    '10.1073/pnas.1015950108',
  ),
  doi(
    'Lieberman, M. D., Eisenberger, N. I., Crockett, M. J., Tom, S. M., Pfeifer, J. H. y Way, B. M. (2007). Putting feelings into words: Affect labeling disrupts amygdala activity in response to affective stimuli. Psychological Science, 18(5), 421–428.',
    '10.1111/j.1467-9280.2007.01916.x',
  ),
  doi(
    'Paruthi, S., Brooks, L. J., D’Ambrosio, C., Hall, W. A., Kotagal, S., Lloyd, R. M., … Wise, M. S. (2016). Recommended amount of sleep for pediatric populations: A consensus statement of the American Academy of Sleep Medicine. Journal of Clinical Sleep Medicine, 12(6), 785–786.',
    '10.5664/jcsm.5866',
  ),
  doi(
    'Popkin, B. M., D’Anci, K. E. y Rosenberg, I. H. (2010). Water, hydration, and health. Nutrition Reviews, 68(8), 439–458.',
    '10.1111/j.1753-4887.2010.00304.x',
  ),
];
