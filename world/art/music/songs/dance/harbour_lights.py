from bands import GUITAR_POP, SLOW
from score import MAJOR, Song, Theme

SONG = Song(112, 64, MAJOR, GUITAR_POP,
            Theme((1, 3, 4, 5), "3 - 3 4 5 - 1 - | 7, - 3 5 - - . . | 6 - 6 5 4 - 3 1", "2 - - - . 5, 1 2", "2 - 3 5 - - . ."),
            Theme((1, 5, 6, 4), "1' - - 7 1' - 5 - | 2' - - 1' 7 - 5 - | 6 - 1' 3' - 2' 1' -", "6 - - - 4 5 6 7", "6 - 5 4 1' - - -"), SLOW)
