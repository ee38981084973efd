from bands import BACKGROUND, LOUNGE
from score import MAJOR, Song, Theme

SONG = Song(84, 70, MAJOR, LOUNGE,
            Theme((4, 3, 2, 1), "3 - - 1 6, - 1 3 | 2 - - 7, 5, - - . | 1 - - 6, 4, - 6, 1", "7, - - - 5, - . .", "7, - 2 1 - - - ."),
            Theme((2, 5, 3, 6), "6 - 4 3 4 - - 1 | 2 - 4 7, - - . . | 5 - 3 2 3 - - 7,", "1 - - - . 1 3 5", "1 - 7, 6, - - - ."), BACKGROUND)
