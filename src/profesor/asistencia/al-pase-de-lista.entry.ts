// Written into the head of the plain list's page: its address leads to the roll call, and the page itself is not read.
window.stop();
location.replace('/profesor/pase-lista.html');
