// Facilities that read the address, set up the page or listen to keys as they load.
import '../os';
import '../standIns/traits';
import '../standIns/textSize';
import '../layoutDirection';
import '../backButton';
import '../links';
