"""The bands that play the songs, and the forms that songs have. score.py explains the notation."""
from score import Band, Groove

FOUR = "x...x...x...x..."
BACKBEAT = "....x.......x..."
OFFBEATS = "..x...x...x...x."
EIGHTHS = "o.x.o.x.o.x.o.x."
SIXTEENTHS = "xoxoxoxoxoxoxoxo"

SYNTH_POP = Band("square", "saws", "stab", "saw_bass", "pluck",
                 Groove(FOUR, BACKBEAT, EIGHTHS, "1.1.1.1.1.1.1.8.", "x--...x--...x-.."),
                 Groove(FOUR, BACKBEAT, SIXTEENTHS, "1-8.1-8.1-8.1-8.", "x-.x-.x-..x-.x-.", OFFBEATS),
                 snare="wide_snare", fills=("........s.s.ssss", "........4433.211"))
SILK = Band("zither", "fiddle", "electric_piano", "round_bass", "zither",
            Groove("x.....x.x.......", BACKBEAT, EIGHTHS, "1-----1-5-----5.", "x-----x---------"),
            Groove("x..x....x.x.....", "....x.......x..o", "x.xox.xox.xox.xo", "1--1----5-1---8-", "x-----x---x-----", "..............x."),
            pump=0.15, drums=-1.5, kick="soft_kick", fills=("............3.21", "..........4.3.1."))
ARCADE = Band("chip", "twin_chips", "chip", "chip_bass", "chip",
              Groove("x.....x.x.......", BACKBEAT, "x.x.x.x.x.x.x.x.", "1.8.1.8.1.8.5.8.", "..x...x...x...x."),
              Groove(FOUR, "....x..o....x...", SIXTEENTHS, "1.8.1.881.8.1.58", "x..x..x...x..x..", OFFBEATS), pump=0.25,
              kick="chip_kick", snare="chip_snare", fills=("........44332211", "........s4s3s2s1"))
DISCO = Band("flute", "brass", "electric_piano", "finger_bass", "guitar",
             Groove("x.....x.x..x....", "....x..o.o..x...", SIXTEENTHS, "1-.1..8.1-.5.8.5", "x--..x-...x--..."),
             Groove(FOUR, BACKBEAT, "xo.oxo.oxo.oxo.o", "1-8.1.881-8.5.8.", "x-.x-..x-.x-..x.", OFFBEATS), sevenths=True, pump=0.2,
             kick="dry_kick", snare="crisp_snare", fills=("..........ss4.32", "........s..s..ss"))
HOUSE = Band("marimba", "saws", "piano", "round_bass", "pluck",
             Groove(FOUR, BACKBEAT, "ooxoooxoooxoooxo", "1--1--1-..1-1-..", "x--x--x---x-x---"),
             Groove(FOUR, BACKBEAT, SIXTEENTHS, "..1-..1-..1-.18.", "x-.x-.x-.x-.x-x.", OFFBEATS), pump=0.55,
             kick="deep_kick", fills=("..........s..s.s", "............ssss"))
CANDY = Band("bell", "saws", "stab", "saw_bass", "marimba",
             Groove("x.....x...x.....", BACKBEAT, "x.x.x.xox.x.x.xo", "1--...1-..1-..5.", "x--...x-..x-...."),
             Groove(FOUR, BACKBEAT, "x..ox..ox..ox..o", "..1-..1-..1-..8-", "x--x--x-x--x--x-", OFFBEATS), sevenths=True, pump=0.55)
BREAKBEAT = Band("pluck", "brass", "driven_guitar", "saw_bass", "square",
                 Groove("x.........x.....", "....x..o....x...", "x.x.x.x.x.x.x.x.", "1-------..1-1-8-", "x-------..x-x---"),
                 Groove("x.x.....x.x.....", BACKBEAT, "x.x.x.xox.x.x.xo", "1-1-1-1-1-1-1-8-", "x-x-x-x-x-x-x-x-", "..............x."), pump=0.3,
                 snare="crisp_snare", fills=("........ss.ss.ss", "........s.4s3s21"))
GUITAR_POP = Band("piano", "lead_guitar", "guitar", "finger_bass", "marimba",
                  Groove("x.......x.x.....", BACKBEAT, "x.x.x.x.x.x.x.x.", "1-----1-5-----5.", "x---x-x---x-x-x-"),
                  Groove("x.....x.x.x.....", BACKBEAT, "x.xox.xox.xox.xo", "1---1-5-1---5-8-", "x---x-x---x-x-x-", "..............x."), pump=0.1,
                  kick="dry_kick")
LOUNGE = Band("electric_piano", "bell", "electric_piano", "round_bass", "guitar",
              Groove("x......o..x.....", "....o.......o...", EIGHTHS, "1------1--5-----", "x-----x---------"),
              Groove("x......o..x.....", BACKBEAT, "o.xoo.xoo.xoo.xo", "1-----5---1---8-", "x-----x---x-----"), sevenths=True, pump=0.2, drums=-4,
              kick="soft_kick", snare="rim", fills=("............2.1.",))
ISLAND = Band("marimba", "flute", "guitar", "round_bass", "marimba",
              Groove("x.......x.......", "...o..o....o..o.", SIXTEENTHS, "1-----5-1-----5-", "..x-..x-..x-..x-"),
              Groove(FOUR, "...o..x....o..x.", SIXTEENTHS, "1--3--5-1--3--5-", "x-x-.xx-.xx-x-x-"), pump=0.1, drums=-4,
              kick="soft_kick", snare="rim", fills=("..........4.3.21",))

# The arrow modes reach their show time 24 bars after the intro, so that is where the long form has its solo.
LONG = (("intro", 4), ("verse", 8), ("lift", 4), ("chorus", 8), ("verse", 4), ("solo", 8), ("chorus", 8), ("end", 1))
SLOW = (("intro", 4), ("verse", 8), ("lift", 4), ("chorus", 8), ("solo", 4), ("chorus", 8), ("end", 1))
FAST = LONG[:-1] + (("lift", 4), ("chorus", 8), ("end", 1))
LESSON = (("intro", 2), ("verse", 4), ("solo", 4), ("chorus", 4), ("end", 1))
BACKGROUND = (("intro", 2), ("verse", 8), ("chorus", 8), ("verse", 4), ("end", 1))
