"""Draws the sign of the races in the list of rooms. It ships with the program, because other servers have none for them."""
import made
from make_pictures import medal

medal((128, 128), None, "green", "🛵").save(made.builtin("image@roommodelflag@ride.png"))
