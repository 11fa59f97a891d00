/** Gives an address without ".html" and final slash: both ways of writing it lead to the same page. */
export const sinExtension = (ruta: string) => ruta.replace('.html', '').replace(/\/$/, '');

/** Whether a menu entry leads to the page at this path. The query of a group's entry does not count. */
export const llevaA = (href: string, ruta: string) => sinExtension(href.split('?')[0] ?? '') === sinExtension(ruta);
