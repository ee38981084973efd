from bands import DISCO
from score import MAJOR, Song, Theme

SONG = Song(112, 72, MAJOR, DISCO,
            Theme((1, 6, 4, 5), "3 - . 5 3 2 1 - | 3 - . 1 6, - - . | 1 - . 3 4 3 1 -", "2 - - - . . . .", "2 - 3 5 - - . ."),
            Theme((4, 5, 3, 6), "6 - . 6 5 - 3 - | 5 - . 2 - - . . | 5 - . 5 3 - 2 -", "3 - - - . 1 3 5", "3 2 1 - - - . ."),
            (("verse", 8), ("chorus", 8)))
