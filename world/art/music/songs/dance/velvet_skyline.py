from bands import DISCO, SLOW
from score import MAJOR, Song, Theme

SONG = Song(108, 65, MAJOR, DISCO,
            Theme((2, 5, 1, 6), "6 - -/4 - 2 4 6 1' | 7 - -/5 - - - . . | 5 - -/3 - 1 3 5 7", "6 - - - . 3 5 6", "6 5 3 - - - . ."),
            Theme((4, 3, 2, 1), "1' - 6 1' 3' - 2' 1' | 7 - -/5 - 7 - - . | 6 - 4 6 1' - 7 6", "5 - - - 3 5 6 7", "5 3 2 3 1 - - -"), SLOW)
