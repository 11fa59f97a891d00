/** Whether a link opens in another tab or window, as with these keys: this page stays. */
export const seAbreAparte = ({ ctrlKey, metaKey, shiftKey }: MouseEvent): boolean => ctrlKey || metaKey || shiftKey;
