"""The clips in the air. They take the place of those in clips.py, and a change here remakes only the clips."""
from .clips import Clip, once
from .poses import FLARE, POSES, SLANT, TRAIL, floating, foot

LEGS = foot(lift=.01, heel=60), foot(lift=.03, heel=60)         # Legs that bend more would come through a long skirt.
POSES |= dict(
    afloat=floating((SLANT, SLANT), LEGS, 6, .1), afloat_high=floating((FLARE, FLARE), LEGS, 9, .17),
    glide_on=floating((TRAIL, TRAIL), LEGS, 48, .32), glide_high=floating((SLANT, SLANT), LEGS[::-1], 52, .38))
FLIGHT = dict(daiji_fly=Clip(30, "afloat afloat_high"), zoulu_fly=Clip(22, "glide_on glide_high"),
              down_idle_fly=Clip(12, "afloat ~afloat"), down_fly=once(7, "afloat crouch stand"))
