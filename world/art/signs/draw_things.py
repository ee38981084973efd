"""Draws the signs that show a small thing. A line of the list names the signs, the thing, and the yaw and pitch of the view."""
import made
import studio
from things import THINGS

EACH_ENTRY = "world/art/signs/things.txt"

names, thing, *view = made.STEP.split()
yaw, pitch = map(int, view or (-24, 16))  # Most are seen from the right and a little from above, and flat ones almost from the front.
studio.draw_sign(names, studio.turned_by(studio.model(THINGS[thing], paper=True), yaw, pitch))
