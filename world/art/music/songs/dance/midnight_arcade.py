from bands import ARCADE, LONG
from score import MINOR, Song, Theme

SONG = Song(140, 64, MINOR, ARCADE,
            Theme((1, 7, 6, 7), "1 3 5 1' . 5 7 1' | 7 - 4 2 . 4 5 4 | 3 - 1 3 6 - 5 3", "4 - - - 2 3 4 .", "4 5 7 - - - . ."),
            Theme((6, 7, 5, 1), "1' . 1' 7/1' 3' - 1' - | 2' . 2' 1'/2' 4' - 2' - | 7 - 5 7 2' - 3' 2'", "1' - - - 5 7 1' 2'", "1' - 5 7 1' - - -"), LONG)
