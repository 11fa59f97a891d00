/** Of earlier releases; and of the school pages' worker where the app has a host of its own. On a school's origin that one still needs them. */
export const isOldCache = (name: string) =>
  /-v2\.[01]\.0/.test(name) || (/^velmar\./i.test(location.hostname) && name.includes('tesmor-pwa'));
