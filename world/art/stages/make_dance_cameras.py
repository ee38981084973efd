"""The camera timeline for songs that have none of their own."""
from cameras import write_timeline

MOVES = [("front", "near", 6), ("left", "slight_right", 6), ("crane", "front", 6), ("half", "portrait", 4), ("right", "slight_left", 6),
         ("low_left", "low_right", 5), ("near", "wide", 6), ("portrait", "near", 4), ("slight_right", "front", 5)]

write_timeline("default1", MOVES, "Loop")
