/** Where the site is built to and served from. The tests set another place, so that they can run beside `npm start`. */
export const outputFolder = process.env.SITIO ?? 'dist';

/** Whether people may have pages of earlier builds open: a folder that somebody names can be a web server's. */
export const isServed = process.env.SITIO !== undefined;
