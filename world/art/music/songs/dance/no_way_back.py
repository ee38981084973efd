from bands import BREAKBEAT, FAST
from score import MINOR, Song, Theme

SONG = Song(180, 62, MINOR, BREAKBEAT,
            Theme((1, 1, 6, 7), "5 - 5 - 4 5 - 1 | 3 - - - 2 - 1 - | 6 - 6 - 5 6 - 3", "4 - - - - - . .", "4 - 5 - 7 - - ."),
            Theme((6, 7, 1, 5), "1' - - 7 - - 1' - | 2' - - 7 - - 4 - | 3' - 2' - 1' - 7 1'", "5 - - - - - 5 7", "2' - - - 7 - - -"), FAST)
