"""Photographs the stages from any place."""
import runpy

import studio  # first, since it makes the stages' modules known
import bake
import kit
import made
import preview


class _Taken(Exception):
    pass


def stage(script, step="", view=None, size=(512, 288)):
    """A picture of a stage: runs its script up to the point where its preview is drawn. The view is an eye, a target and a field of view."""
    found = []

    def scene(number, kind, names, its_view, *more):
        found.append(its_view)
        raise _Taken

    before = made.STEP, bake.write, bake.scene, preview.SIZE
    with studio.aside():
        made.STEP, bake.write, bake.scene, preview.SIZE = step, lambda *_: bake.bake(kit.current()), scene, size
        try:
            runpy.run_path(str(made.ROOT / "world/art/stages" / script))
        except _Taken:
            return preview.draw(kit.current(), *(view or found[0]))
        finally:
            made.STEP, bake.write, bake.scene, preview.SIZE = before
    raise ValueError(f"{script} has no scene")
