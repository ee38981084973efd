"""Draws the witch of the wheel of destiny: her portrait, and the figure that announces the duel."""
import made
from avatars.icons import rounded
from avatars.render import close_up, draw, dressed, moved, posed
from avatars.skeleton import GIRL

CLOTHES = 50004, 20016, 58003, 54004, 55001, 56002, 57001, 21002, 20042, 23004, 23031  # as she wears them in the dance

if __name__ == "__main__":
    face = close_up(GIRL, moved(dressed(GIRL, CLOTHES, dict(Smirk=1)), yaw=-10), (0, .42), 4.1, (192, 192))
    rounded(face, "#b48af0", 0).save(made.path("image/roleicon/witch.png"))
    draw(moved(posed(GIRL, CLOTHES, "offer"), yaw=-10), (480, 480)).save(made.path("image/spiritimage/witch.png"))
