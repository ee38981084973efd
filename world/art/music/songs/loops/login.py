from bands import SYNTH_POP
from score import MINOR, Song, Theme

SONG = Song(104, 69, MINOR, SYNTH_POP,
            Theme((1, 6, 3, 7), "5 - - 3 - - 1 2 | 3 - - 1 - - . . | 5 - - 3 - - 5 7", "4 - - - 2 - . .", "4 - 5 2 - - . ."),
            Theme((6, 3, 7, 1), "1' - - 6 - 5 6 - | 5 - - 3 - - 3 5 | 7 - - 4 - 5 4 2", "3 - - - . 3 5 7", "3 - 2 1 - - - ."),
            (("verse", 8), ("chorus", 8)))
