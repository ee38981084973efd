from bands import BACKGROUND, LOUNGE
from score import MINOR, Song, Theme

SONG = Song(72, 72, MINOR, LOUNGE,
            Theme((1, 4, 7, 3), "5 - - 3 2 3 - - | 1 - - 6, 3 - - . | 4 - - 2 1 2 - -", "7, - - - 5, - . .", "2 - 3 - - - . ."),
            Theme((6, 5, 4, 1), "5 - 3 5 - 6 5 3 | 4 - 2 4 - - . . | 3 - 1 3 - 4 3 1", "7, - - - . 7, 1 3", "2 - 7, 1 - - - ."), BACKGROUND)
