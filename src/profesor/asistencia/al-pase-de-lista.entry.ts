// Written into the head of the plain list's page, whose address leads to the roll call: nothing of the page itself is read.
window.stop();
location.replace('/profesor/pase-lista.html');
