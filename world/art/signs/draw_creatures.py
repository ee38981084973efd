"""Draws the signs that show an animal, a spirit, the guide or someone of a town. A line names the signs, the creature, and its growth or mood."""
import creatures
import fish
import folk
import made
import spirits
import studio

EACH_ENTRY = "world/art/signs/creatures.txt"

names, creature, *more = made.STEP.split()
if creature in folk.FOLK:
    studio.draw_sign(names, studio.turned_by(studio.model(folk.person, creature), -12), (0, 1.44), 1.56)
elif creature == "guide":
    studio.draw_sign(names, creatures.guide(*more, yaw=-10), (0, .302), .66)  # as large in each mood
elif creature in spirits.by_name:
    studio.draw_sign(names, creatures.spirit(creature, int(more[0]), yaw=-14))
else:
    studio.draw_sign(names, studio.turned_by(studio.model(fish.build, fish.by_name[creature]), -62, 6))
