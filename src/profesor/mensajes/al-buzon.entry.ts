// Written into the head of the messages' page. An address that names a guardian stays, and opens the conversation; every
// other one leads to the inbox, and nothing of the page itself is read.
if (!new URLSearchParams(location.search).get('tutorId')) {
  window.stop();
  location.replace('/profesor/notificaciones.html');
}
