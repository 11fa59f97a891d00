import { vacio } from '../../../runtime/avisos/vacio';

export const sinFilas = (title: string) => vacio({ title, description: '' });
