/** With these keys a link opens in another tab or window: this page stays. */
export const seAbreAparte = ({ ctrlKey, metaKey, shiftKey }: MouseEvent): boolean => ctrlKey || metaKey || shiftKey;
