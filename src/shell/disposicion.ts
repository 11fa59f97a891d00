const ESTRECHA = '(max-width: 900px), (max-height: 540px) and (max-width: 1024px)';

/**
 * Whether the page has the phone layout: a narrow window, or a phone held sideways. The style sheets use the same rule.
 * Asking the window for its width would have the browser lay out the page first.
 */
export const esEstrecha = () => matchMedia(ESTRECHA).matches;
