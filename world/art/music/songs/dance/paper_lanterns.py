from bands import SILK, SLOW
from score import MAJOR, Song, Theme

SONG = Song(96, 67, MAJOR, SILK,
            Theme((1, 6, 4, 5), "3 - 5 6 5 - 3 2 | 1 - 6, 1 3 - - . | 6, 1 2 3 1 - 6, 1", "2 - - - 5, - . .", "2 - 3/5 3 2 - - ."),
            Theme((4, 5, 3, 6), "6 - 1' 6 5 6 1' - | 2' - 1' 6 5 - - 3 | 5 - 5/6 5 3 2 3 5", "6 - - - . 3 5 6", "6 - 5 3 6 - - -"), SLOW)
