"""Draws the signs that show the guardian god of a dance group."""
import studio  # first, since it makes the stages' modules known
import gods

god = studio.turned_by(studio.model(gods.god, "god_echo"), -12)
studio.draw_sign("guardian", god, (0, 1.23), 1.42)  # In a small sign, the skirt would make the face too small to tell.
studio.draw_sign("guardian_whole", god)
