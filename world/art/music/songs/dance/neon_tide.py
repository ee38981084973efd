from bands import LONG, SYNTH_POP
from score import MINOR, Song, Theme

SONG = Song(120, 69, MINOR, SYNTH_POP,
            Theme((1, 6, 3, 7), "1 . 1 2 3 - 2 1 | 3 - - 1 - - . . | 3 - 2 3 5 - 3 2", "2 - - 7, - - . .", "2 - 3 4 - - . ."),
            Theme((6, 7, 1, 3), "1' - 1' 7 - 5 - 3 | 4 - 4 5 - 7 - . | 1' - 1' 7 - 5 - 3", "5 - - - 3 4 5 7", "5 - 3 2 3 - - -"), LONG)
