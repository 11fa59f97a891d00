/** The phone layout: a narrow window, or a phone held sideways. The style sheets use the same rule. */
export const esEstrecha = () => innerWidth <= 900 || (innerHeight <= 540 && innerWidth <= 1024);
