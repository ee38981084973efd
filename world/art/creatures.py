"""The spirits and the guide as figures in pictures."""
import studio  # first, since it makes the stages' modules known
import guide_fox
import spirits


def spirit(name, growth=1, by=(0, 0, 0), yaw=0, scale=1.0):
    """The meshes of a spirit. It grows from 1 to 3."""
    return studio.turned_by(studio.model(spirits.build, spirits.by_name[name], growth - 1), yaw, 0, 0, by, 1.6 * scale)


def guide(mood="hello", by=(0, 0, 0), yaw=0, scale=1.0):
    return studio.turned_by(studio.model(guide_fox.guide_fox, mood), yaw, 0, 0, by, .42 * scale)
