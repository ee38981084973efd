from bands import GUITAR_POP, LESSON
from score import MAJOR, Song, Theme

SONG = Song(90, 72, MAJOR, GUITAR_POP,
            Theme((1, 4, 1, 5), "1 - 3 - 5 - 3 - | 4 - 6 - 4 - - - | 3 - 5 - 3 2 1 -", "2 - - - 5, - . .", "2 - 7, - 2 - - -"),
            Theme((4, 1, 4, 5), "6 - 6 5 4 - 6 - | 5 - 3 - 5 - - - | 4 - 4 3 4 - 6 -", "5 - 4 - 2 - - .", "5 - 4 - 2 - - ."), LESSON,
            solo=Theme((4, 1, 4, 5), "1 4 6 - 4 - 1 - | 1 3 5 - 3 - 1 - | 1 4 6 - 4 - 6 -", "5 - 7 - 5 - . ."))
