"""Writes binary glTF files."""
import collections
import io
import json
import struct

import numpy as np

VERTICES, INDICES = 34962, 34963  # targets of a buffer view
CLAMP, REPEAT = 33071, 10497


def _plain(value):
    return value.tolist()  # numpy's numbers and arrays


class File:
    def __init__(self):
        self.data = bytearray()
        self.json = collections.defaultdict(list, asset=dict(version="2.0"), scene=0, scenes=[dict(nodes=[])])

    def add(self, kind, **entry):
        """Adds an entry to one of the file's lists ("nodes", "materials") and returns its index."""
        self.json[kind].append(entry)
        return len(self.json[kind]) - 1

    def add_root(self, **node):
        self.json["scenes"][0]["nodes"].append(self.add("nodes", **node))
        return len(self.json["nodes"]) - 1

    def view(self, data, **more):
        start = len(self.data)
        self.data += data + bytes(-len(data) % 4)
        return self.add("bufferViews", buffer=0, byteOffset=start, byteLength=len(data), **more)

    def accessor(self, values, kind="<f4", target=None, sparse=False, **more):
        values = np.asarray(values).astype(kind).reshape(len(values), -1)
        if sparse:
            rows = np.union1d(np.flatnonzero(values.any(1)), [0]).astype("<u2")
            more["sparse"] = dict(count=len(rows), indices=dict(bufferView=self.view(rows.tobytes()), componentType=5123),
                                  values=dict(bufferView=self.view(values[rows].tobytes())))
        else:
            more["bufferView"] = self.view(values.tobytes(), **({"target": target} if target else {}))
        if kind == "<f4" and values.shape[1] in (1, 3):
            more |= dict(min=values.min(0).tolist(), max=values.max(0).tolist())
        return self.add("accessors", componentType={"<f4": 5126, "<u4": 5125, "<u2": 5123, "u1": 5121}[kind], count=len(values),
                        type={1: "SCALAR", 16: "MAT4"}.get(values.shape[1], f"VEC{values.shape[1]}"), **more)

    def texture(self, picture, wrap=CLAMP):
        """Embeds a Pillow image, or names a file in the same folder."""
        if isinstance(picture, str):
            image = self.add("images", uri=picture)
        else:
            png = io.BytesIO()
            picture.save(png, "png")
            image = self.add("images", mimeType="image/png", bufferView=self.view(png.getvalue()))
        return self.add("textures", sampler=self.add("samplers", wrapS=wrap, wrapT=wrap), source=image)

    def write(self, path):
        if self.data:
            self.json["buffers"] = [dict(byteLength=len(self.data))]
        filled = {key: value for key, value in self.json.items() if value != []}
        text = json.dumps(filled, separators=(",", ":"), default=_plain).encode()
        chunks = [(b"JSON", text + b" " * (-len(text) % 4)), (b"BIN\0", self.data)]
        body = b"".join(struct.pack("<I", len(data)) + kind + data for kind, data in chunks if data)
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_bytes(b"glTF" + struct.pack("<II", 2, 12 + len(body)) + body)
