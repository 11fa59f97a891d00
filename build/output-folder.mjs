/** Where the site is built to and served from. The tests set another place, so that they can run beside `npm start`. */
export const outputFolder = process.env.SITIO ?? 'dist';
