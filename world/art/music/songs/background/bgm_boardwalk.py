from bands import BACKGROUND, ISLAND
from score import MAJOR, Song, Theme

SONG = Song(100, 72, MAJOR, ISLAND,
            Theme((1, 4, 5, 1), "3 -/5 - 3 1 - 5, . | 4 -/6 - 4 1 - 6, . | 2 -/5 - 4 2 - 7, 2", "3 - - - . . 5, 1", "1 - 3 1 - - . ."),
            Theme((4, 1, 2, 5), "6 - - 5 4 - 6 - | 5 - - 3 1 - - . | 4 - - 3 2 - 4 6", "5 - - - . 2 3 5", "5 - 2 7, 2 - - ."), BACKGROUND)
