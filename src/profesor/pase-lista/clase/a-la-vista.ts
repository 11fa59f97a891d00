import { porId } from '../../../runtime/elementos';

/** Where everything stands in one column, what the teacher goes on with comes up under the top panel. */
export function llevarALaVista(id: string): void {
  if (innerWidth < 1024) porId(id).scrollIntoView({ behavior: 'smooth', block: 'start' });
}
