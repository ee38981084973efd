"""The songs as they are written down; score.py explains the notation. Their rows are in t_music and t_bgm."""
from score import MAJOR, MINOR, Band, Groove, Song, Theme

FOUR = "x...x...x...x..."
BACKBEAT = "....x.......x..."
OFFBEATS = "..x...x...x...x."
EIGHTHS = "o.x.o.x.o.x.o.x."
SIXTEENTHS = "xoxoxoxoxoxoxoxo"

SYNTH_POP = Band("square", "saws", "stab", "saw_bass", "pluck",
                 Groove(FOUR, BACKBEAT, EIGHTHS, "1.1.1.1.1.1.1.8.", "x--...x--...x-.."),
                 Groove(FOUR, BACKBEAT, SIXTEENTHS, "1-8.1-8.1-8.1-8.", "x-.x-.x-..x-.x-.", OFFBEATS))
SILK = Band("zither", "flute", "electric_piano", "round_bass", "zither",
            Groove("x.....x.x.......", BACKBEAT, EIGHTHS, "1-----1-5-----5.", "x-----x---------"),
            Groove("x..x....x.x.....", "....x.......x..o", "x.xox.xox.xox.xo", "1--1----5-1---8-", "x-----x---x-----", "..............x."),
            pump=0.15, drums=-1.5)
ARCADE = Band("chip", "square", "chip", "chip_bass", "chip",
              Groove("x.....x.x.......", BACKBEAT, "x.x.x.x.x.x.x.x.", "1.8.1.8.1.8.5.8.", "..x...x...x...x."),
              Groove(FOUR, "....x..o....x...", SIXTEENTHS, "1.8.1.881.8.1.58", "x..x..x...x..x..", OFFBEATS), pump=0.25)
DISCO = Band("flute", "brass", "electric_piano", "finger_bass", "guitar",
             Groove("x.....x.x..x....", "....x..o.o..x...", SIXTEENTHS, "1-.1..8.1-.5.8.5", "x--..x-...x--..."),
             Groove(FOUR, BACKBEAT, "xo.oxo.oxo.oxo.o", "1-8.1.881-8.5.8.", "x-.x-..x-.x-..x.", OFFBEATS), sevenths=True, pump=0.2)
HOUSE = Band("marimba", "saws", "piano", "round_bass", "pluck",
             Groove(FOUR, BACKBEAT, "ooxoooxoooxoooxo", "1--1--1-..1-1-..", "x--x--x---x-x---"),
             Groove(FOUR, BACKBEAT, SIXTEENTHS, "..1-..1-..1-.18.", "x-.x-.x-.x-.x-x.", OFFBEATS), pump=0.55)
CANDY = Band("bell", "saws", "stab", "saw_bass", "marimba",
             Groove("x.....x...x.....", BACKBEAT, "x.x.x.xox.x.x.xo", "1--...1-..1-..5.", "x--...x-..x-...."),
             Groove(FOUR, BACKBEAT, "x..ox..ox..ox..o", "..1-..1-..1-..8-", "x--x--x-x--x--x-", OFFBEATS), sevenths=True, pump=0.55)
BREAKBEAT = Band("pluck", "brass", "driven_guitar", "saw_bass", "square",
                 Groove("x.........x.....", "....x..o....x...", "x.x.x.x.x.x.x.x.", "1-------..1-1-8-", "x-------..x-x---"),
                 Groove("x.x.....x.x.....", BACKBEAT, "x.x.x.xox.x.x.xo", "1-1-1-1-1-1-1-8-", "x-x-x-x-x-x-x-x-", "..............x."), pump=0.3)
GUITAR_POP = Band("piano", "flute", "guitar", "finger_bass", "marimba",
                  Groove("x.......x.x.....", BACKBEAT, "x.x.x.x.x.x.x.x.", "1-----1-5-----5.", "x---x-x---x-x-x-"),
                  Groove("x.....x.x.x.....", BACKBEAT, "x.xox.xox.xox.xo", "1---1-5-1---5-8-", "x---x-x---x-x-x-", "..............x."), pump=0.1)
LOUNGE = Band("electric_piano", "bell", "electric_piano", "round_bass", "guitar",
              Groove("x......o..x.....", "....o.......o...", EIGHTHS, "1------1--5-----", "x-----x---------"),
              Groove("x......o..x.....", BACKBEAT, "o.xoo.xoo.xoo.xo", "1-----5---1---8-", "x-----x---x-----"), sevenths=True, pump=0.2, drums=-4)
ISLAND = Band("marimba", "flute", "guitar", "round_bass", "marimba",
              Groove("x.......x.......", "...o..o....o..o.", SIXTEENTHS, "1-----5-1-----5-", "..x-..x-..x-..x-"),
              Groove(FOUR, "...o..x....o..x.", SIXTEENTHS, "1--3--5-1--3--5-", "x-x-.xx-.xx-x-x-"), pump=0.1, drums=-4)

# The arrow modes reach their show time 24 bars after the intro, so that is where the long form has its solo.
LONG = (("intro", 4), ("verse", 8), ("lift", 4), ("chorus", 8), ("verse", 4), ("solo", 8), ("chorus", 8), ("end", 1))
SLOW = (("intro", 4), ("verse", 8), ("lift", 4), ("chorus", 8), ("solo", 4), ("chorus", 8), ("end", 1))
FAST = LONG[:-1] + (("lift", 4), ("chorus", 8), ("end", 1))
LESSON = (("intro", 2), ("verse", 4), ("solo", 4), ("chorus", 4), ("end", 1))
BACKGROUND = (("intro", 2), ("verse", 8), ("chorus", 8), ("verse", 4), ("end", 1))

DANCE_SONGS = (
    Song("neon_tide", 120, 69, MINOR, SYNTH_POP,
         Theme((1, 6, 3, 7), "1 . 1 2 3 - 2 1 | 3 - - 1 - - . . | 3 - 2 3 5 - 3 2", "2 - - 7, - - . .", "2 - 3 4 - - . ."),
         Theme((6, 7, 1, 3), "1' - 1' 7 - 5 - 3 | 4 - 4 5 - 7 - . | 1' - 1' 7 - 5 - 3", "5 - - - 3 4 5 7", "5 - 3 2 3 - - -"), LONG),
    Song("paper_lanterns", 96, 67, MAJOR, SILK,
         Theme((1, 6, 4, 5), "3 - 5 6 5 - 3 2 | 1 - 6, 1 3 - - . | 6, 1 2 3 1 - 6, 1", "2 - - - 5, - . .", "2 - 3/5 3 2 - - ."),
         Theme((4, 5, 3, 6), "6 - 1' 6 5 6 1' - | 2' - 1' 6 5 - - 3 | 5 - 5/6 5 3 2 3 5", "6 - - - . 3 5 6", "6 - 5 3 6 - - -"), SLOW),
    Song("midnight_arcade", 140, 64, MINOR, ARCADE,
         Theme((1, 7, 6, 7), "1 3 5 1' . 5 7 1' | 7 - 4 2 . 4 5 4 | 3 - 1 3 6 - 5 3", "4 - - - 2 3 4 .", "4 5 7 - - - . ."),
         Theme((6, 7, 5, 1), "1' . 1' 7/1' 3' - 1' - | 2' . 2' 1'/2' 4' - 2' - | 7 - 5 7 2' - 3' 2'", "1' - - - 5 7 1' 2'", "1' - 5 7 1' - - -"), LONG),
    Song("velvet_skyline", 108, 65, MAJOR, DISCO,
         Theme((2, 5, 1, 6), "6 - -/4 - 2 4 6 1' | 7 - -/5 - - - . . | 5 - -/3 - 1 3 5 7", "6 - - - . 3 5 6", "6 5 3 - - - . ."),
         Theme((4, 3, 2, 1), "1' - 6 1' 3' - 2' 1' | 7 - -/5 - 7 - - . | 6 - 4 6 1' - 7 6", "5 - - - 3 5 6 7", "5 3 2 3 1 - - -"), SLOW),
    Song("firefly_express", 128, 68, MAJOR, HOUSE,
         Theme((6, 4, 1, 5), "3 -/3 - 3 . 1 2 3 | 1 -/1 - 6, - - . . | 3 -/3 - 3 . 5 3 2", "2 - - - . 7, 1 2", "2 - 5, - 2 - - ."),
         Theme((4, 1, 5, 6), "6 - 5 6 - 1' - 6 | 5 - 3 5 - - . 3 | 2 - 3 5 - 2 - 1", "3 - - - . 1 3 5", "3 - 2 1 6, - - -"), LONG),
    Song("sugar_static", 150, 66, MAJOR, CANDY,
         Theme((1, 5, 6, 4), "5 5 3 5 1' - 5 - | 7 - 5 2 5 - - . | 6 6 3 6 1' - 7 6", "6 - - - 4 - . .", "4 5 6 - 1' - - ."),
         Theme((4, 5, 3, 6), "1' - 6 1' - 2' 3' - | 2' - 7 5 - - 6 7 | 7 - 5 7 - 1' 2' 7", "1' - - - 6 - 5 6", "1' - 7 - 6 - - -"), LONG),
    Song("no_way_back", 180, 62, MINOR, BREAKBEAT,
         Theme((1, 1, 6, 7), "5 - 5 - 4 5 - 1 | 3 - - - 2 - 1 - | 6 - 6 - 5 6 - 3", "4 - - - - - . .", "4 - 5 - 7 - - ."),
         Theme((6, 7, 1, 5), "1' - - 7 - - 1' - | 2' - - 7 - - 4 - | 3' - 2' - 1' - 7 1'", "5 - - - - - 5 7", "2' - - - 7 - - -"), FAST),
    Song("harbour_lights", 112, 64, MAJOR, GUITAR_POP,
         Theme((1, 3, 4, 5), "3 - 3 4 5 - 1 - | 7, - 3 5 - - . . | 6 - 6 5 4 - 3 1", "2 - - - . 5, 1 2", "2 - 3 5 - - . ."),
         Theme((1, 5, 6, 4), "1' - - 7 1' - 5 - | 2' - - 1' 7 - 5 - | 6 - 1' 3' - 2' 1' -", "6 - - - 4 5 6 7", "6 - 5 4 1' - - -"), SLOW),
    Song("first_steps", 90, 72, MAJOR, GUITAR_POP,
         Theme((1, 4, 1, 5), "1 - 3 - 5 - 3 - | 4 - 6 - 4 - - - | 3 - 5 - 3 2 1 -", "2 - - - 5, - . .", "2 - 7, - 2 - - -"),
         Theme((4, 1, 4, 5), "6 - 6 5 4 - 6 - | 5 - 3 - 5 - - - | 4 - 4 3 4 - 6 -", "5 - 4 - 2 - - .", "5 - 4 - 2 - - ."), LESSON),
)

BACKGROUND_SONGS = (
    Song("bgm_promenade", 84, 70, MAJOR, LOUNGE,
         Theme((4, 3, 2, 1), "3 - - 1 6, - 1 3 | 2 - - 7, 5, - - . | 1 - - 6, 4, - 6, 1", "7, - - - 5, - . .", "7, - 2 1 - - - ."),
         Theme((2, 5, 3, 6), "6 - 4 3 4 - - 1 | 2 - 4 7, - - . . | 5 - 3 2 3 - - 7,", "1 - - - . 1 3 5", "1 - 7, 6, - - - ."), BACKGROUND),
    Song("bgm_canal", 90, 69, MINOR, SILK,
         Theme((1, 4, 6, 5), "1 - 1 - 2 - - - | 1 2 3 2 1 - 6, - | 1 - 3 - 6 - 5 3", "2 - - - 5, - . .", "2 - 1 2 5, - - ."),
         Theme((6, 7, 3, 1), "3 - 5 6 1' - 6 5 | 4 - - 2 4 - 5 - | 3 - 5 7 5 - 3 2", "1 - - - . 5, 1 2", "3 2 1 - - - - ."), BACKGROUND),
    Song("bgm_boardwalk", 100, 72, MAJOR, ISLAND,
         Theme((1, 4, 5, 1), "3 -/5 - 3 1 - 5, . | 4 -/6 - 4 1 - 6, . | 2 -/5 - 4 2 - 7, 2", "3 - - - . . 5, 1", "1 - 3 1 - - . ."),
         Theme((4, 1, 2, 5), "6 - - 5 4 - 6 - | 5 - - 3 1 - - . | 4 - - 3 2 - 4 6", "5 - - - . 2 3 5", "5 - 2 7, 2 - - ."), BACKGROUND),
    Song("bgm_city", 72, 72, MINOR, LOUNGE,
         Theme((1, 4, 7, 3), "5 - - 3 2 3 - - | 1 - - 6, 3 - - . | 4 - - 2 1 2 - -", "7, - - - 5, - . .", "2 - 3 - - - . ."),
         Theme((6, 5, 4, 1), "5 - 3 5 - 6 5 3 | 4 - 2 4 - - . . | 3 - 1 3 - 4 3 1", "7, - - - . 7, 1 3", "2 - 7, 1 - - - ."), BACKGROUND),
)

# These ship with the program and loop without a seam.
LOOPS = (
    Song("login", 104, 69, MINOR, SYNTH_POP,
         Theme((1, 6, 3, 7), "5 - - 3 - - 1 2 | 3 - - 1 - - . . | 5 - - 3 - - 5 7", "4 - - - 2 - . .", "4 - 5 2 - - . ."),
         Theme((6, 3, 7, 1), "1' - - 6 - 5 6 - | 5 - - 3 - - 3 5 | 7 - - 4 - 5 4 2", "3 - - - . 3 5 7", "3 - 2 1 - - - ."),
         (("verse", 8), ("chorus", 8))),
    Song("creatrole", 112, 72, MAJOR, DISCO,
         Theme((1, 6, 4, 5), "3 - . 5 3 2 1 - | 3 - . 1 6, - - . | 1 - . 3 4 3 1 -", "2 - - - . . . .", "2 - 3 5 - - . ."),
         Theme((4, 5, 3, 6), "6 - . 6 5 - 3 - | 5 - . 2 - - . . | 5 - . 5 3 - 2 -", "3 - - - . 1 3 5", "3 2 1 - - - . ."),
         (("verse", 8), ("chorus", 8))),
)

BY_NAME = {song.name: song for song in DANCE_SONGS + BACKGROUND_SONGS + LOOPS}
