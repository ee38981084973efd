from bands import HOUSE, LONG
from score import MAJOR, Song, Theme

SONG = Song(128, 68, MAJOR, HOUSE,
            Theme((6, 4, 1, 5), "3 -/3 - 3 . 1 2 3 | 1 -/1 - 6, - - . . | 3 -/3 - 3 . 5 3 2", "2 - - - . 7, 1 2", "2 - 5, - 2 - - ."),
            Theme((4, 1, 5, 6), "6 - 5 6 - 1' - 6 | 5 - 3 5 - - . 3 | 2 - 3 5 - 2 - 1", "3 - - - . 1 3 5", "3 - 2 1 6, - - -"), LONG)
