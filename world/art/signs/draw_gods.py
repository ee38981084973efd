"""Draws the sign that shows the guardian god of a dance group."""
import studio  # first, since it makes the stages' modules known
import gods

# The skirt would be too small to tell.
studio.draw_sign("guardian", studio.turned_by(studio.model(gods.god, "god_echo"), -12), (0, 1.23), 1.42)
