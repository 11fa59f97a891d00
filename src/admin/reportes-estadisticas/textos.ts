import { formatoDeDia } from '../../runtime/formato/forma-propia';

/** Writes a day: "12 may 2025", or "--". */
export const escribirDia = formatoDeDia('d MMM yyyy', '--');
