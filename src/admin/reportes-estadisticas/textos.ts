import { formatoDeDia } from '../../runtime/formato/forma-propia';

/** "12 may 2025", or "--". */
export const formatDate = formatoDeDia('d MMM yyyy', '--');
