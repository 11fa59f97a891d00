/**
 * Tells whether a cache is of no use any more: of an earlier release, or, where the app has a host of its own, of the
 * school pages' worker. On a school's origin that worker still needs its caches.
 */
export const isOldCache = (name: string) =>
  /-v2\.[01]\.0/.test(name) || (/^velmar\./i.test(location.hostname) && name.includes('tesmor-pwa'));
