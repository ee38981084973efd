"""Draws the signs that show a small thing. A line of the list names the signs, the thing, and the yaw and pitch of the view."""
import made
import studio
from faces import FACES
from food import FOOD
from hands import HANDS
from home import HOME
from nature import NATURE
from places import PLACES
from prizes import PRIZES
from things import THINGS
from tools import TOOLS
from travel import TRAVEL

EACH_ENTRY = "world/art/signs/things.txt"

names, thing, *view = made.STEP.split()
yaw, pitch = map(int, view or (-24, 16))  # Most are seen from the right and a little from above, and flat ones almost from the front.
draw = next(models[thing] for models in (THINGS, PRIZES, TOOLS, HOME, NATURE, TRAVEL, PLACES, FOOD, HANDS, FACES) if thing in models)
studio.draw_sign(names, studio.turned_by(studio.model(draw, paper=True), yaw, pitch))
