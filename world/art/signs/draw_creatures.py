"""Draws the signs that show an animal, a spirit or the guide. A line of the list names the signs, the creature, and its growth or mood."""
import creatures
import fish
import made
import spirits
import studio

EACH_ENTRY = "world/art/signs/creatures.txt"

names, creature, *more = made.STEP.split()
if creature == "guide":
    meshes = creatures.guide(*more, yaw=-10)
elif creature in spirits.by_name:
    meshes = creatures.spirit(creature, int(more[0]), yaw=-14)
else:
    meshes = studio.turned_by(studio.model(fish.build, fish.by_name[creature]), -62, 6)
studio.draw_sign(names, meshes)
