/* `npm run dev` sends these addresses on to the local server. */
const target = process.env.SCHOOL_URL;
export default {
  '/api': { target },
  '/files': { target },
  '/storage': { target },
  '/gateway': { target },
};
