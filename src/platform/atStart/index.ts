// Facilities that set something up as they load, and must do so before anyone uses them.
import '../standIns/mount';
import '../links';
