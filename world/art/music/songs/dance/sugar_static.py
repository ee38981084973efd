from bands import CANDY, LONG
from score import MAJOR, Song, Theme

SONG = Song(150, 66, MAJOR, CANDY,
            Theme((1, 5, 6, 4), "5 5 3 5 1' - 5 - | 7 - 5 2 5 - - . | 6 6 3 6 1' - 7 6", "6 - - - 4 - . .", "4 5 6 - 1' - - ."),
            Theme((4, 5, 3, 6), "1' - 6 1' - 2' 3' - | 2' - 7 5 - - 6 7 | 7 - 5 7 - 1' 2' 7", "1' - - - 6 - 5 6", "1' - 7 - 6 - - -"), LONG)
