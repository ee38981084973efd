from bands import GUITAR_POP, SLOW
from score import MAJOR, Song, Theme

SONG = Song(116, 67, MAJOR, GUITAR_POP,
            Theme((1, 6, 4, 5), "3 - 5 - 6 5 3 - | 1 - 3 - 6, - - . | 4 - 6 - 1' 6 4 -", "2 - - - . 3 5 6", "2 - 3 5 - - - ."),
            Theme((4, 5, 1, 6), "6 - 1' 6 5 - 3 - | 2' - 1' 7 5 - - . | 3' - 2' 1' 5 - 6 1'", "6 - - - . 5 6 7", "6 - 5 3 1 - - -"), SLOW, first_beat=.4)
