"""The music of the ceremony on a party yacht, about as long as the ceremony itself."""
import dsp
import made
import mixing
from bands import CANDY
from score import MAJOR, Song, Theme

PARTY = Song(126, 69, MAJOR, CANDY,
             Theme((1, 5, 4, 5), "5 - 5 6 5 - 1' 7 | 5 - 5 6 5 - 2' 1' | 6 - 6 7 1' - 6 4", "2' - 1' - 7 - . .", "5 - 6 7 1' - - ."),
             Theme((4, 5, 1, 6), "1' - 6 - 4 5 6 1' | 2' - 7 - 5 - 6 7 | 3' - 2' 1' 5 - 6 1'", "1' - - - 6 - 5 6", "2' - 7 - 1' - - -"),
             (("intro", 2), ("verse", 8), ("chorus", 8), ("end", 1)), name="party")

if __name__ == "__main__":
    dsp.write_ogg(made.path(f"audio_music/{PARTY.name}.ogg"), mixing.render(PARTY, -18), PARTY.key())
