from bands import BACKGROUND, SILK
from score import MINOR, Song, Theme

SONG = Song(90, 69, MINOR, SILK,
            Theme((1, 4, 6, 5), "1 - 1 - 2 - - - | 1 2 3 2 1 - 6, - | 1 - 3 - 6 - 5 3", "2 - - - 5, - . .", "2 - 1 2 5, - - ."),
            Theme((6, 7, 3, 1), "3 - 5 6 1' - 6 5 | 4 - - 2 4 - 5 - | 3 - 5 7 5 - 3 2", "1 - - - . 5, 1 2", "3 2 1 - - - - ."), BACKGROUND)
