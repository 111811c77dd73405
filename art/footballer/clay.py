"""Modelling in clay. A shape is a function from points (an n x 3 array) to their distance from its surface,
negative inside; shapes blend into each other, and sculpt() turns the result into a mesh."""
import numpy as np

from .meshkit import Part


def length(v):
    return np.sqrt(np.einsum("ij,ij->i", v, v))


def ease(a, b, x):
    """0 at a, 1 at b, smooth between."""
    t = np.clip((x - a) / (b - a), 0, 1)
    return t * t * (3 - 2 * t)


def ball(centre, radii):
    """A sphere, or with three radii an ellipsoid."""
    centre, radii = np.array(centre, "f4"), np.array(radii, "f4") * np.ones(3, "f4")

    def distance(p):
        q = (p - centre) / radii
        k = length(q)
        return k * (k - 1) / np.maximum(length(q / radii), 1e-6)
    return distance


def limb(*joints):
    """A rounded rod through joints (x, y, z, radius)."""
    joints = np.array(joints, "f4")

    def distance(p):
        nearest = np.full(len(p), 9, "f4")
        for a, b in zip(joints, joints[1:]):
            along, q = b[:3] - a[:3], p - a[:3]
            t = np.clip(np.einsum("ij,j->i", q, along) / along.dot(along), 0, 1)
            nearest = np.minimum(nearest, length(q - t[:, None] * along) - a[3] - (b[3] - a[3]) * t)
        return nearest
    return distance


def soft_min(a, b, softness):
    h = np.maximum(softness - np.abs(a - b), 0) / softness
    return np.minimum(a, b) - h * h * softness / 4


def soft_max(a, b, softness):
    return -soft_min(-a, -b, softness)


def blend(softness, *shapes):
    """All shapes as one, with fillets about as wide as softness."""
    def distance(p):
        d = shapes[0](p)
        for shape in shapes[1:]:
            d = soft_min(d, shape(p), softness)
        return d
    return distance


def carve(softness, shape, hollow):
    return lambda p: soft_max(shape(p), -hollow(p), softness)


def both_sides(shape):
    """The left half, and its mirror image."""
    return lambda p: shape(np.column_stack((np.abs(p[:, 0]), p[:, 1:])))


def outline(points):
    """Distance from a closed polygon in a plane, negative inside; its corners are rounded off."""
    corners = np.array(points, "f4")
    for _ in range(2):
        following = np.roll(corners, -1, 0)
        corners = np.stack((.75 * corners + .25 * following, .25 * corners + .75 * following), 1).reshape(-1, 2)

    def distance(u, v):
        nearest, inside = np.full(len(u), 9, "f4"), np.zeros(len(u), bool)
        for a, b in zip(corners, np.roll(corners, -1, 0)):
            e, du, dv = b - a, u - a[0], v - a[1]
            t = np.clip((du * e[0] + dv * e[1]) / max(e.dot(e), 1e-12), 0, 1)
            nearest = np.minimum(nearest, np.hypot(du - t * e[0], dv - t * e[1]))
            inside ^= ((a[1] > v) != (b[1] > v)) & ((du * e[1] < dv * e[0]) == (e[1] > 0))
        return np.where(inside, -nearest, nearest)
    return distance


def normals(shape, points, reach=.0015):
    slope = np.column_stack([shape(points + step) - shape(points - step) for step in np.eye(3, dtype="f4") * reach])
    return slope / np.maximum(length(slope), 1e-9)[:, None]


def _sample(shape, low, high, cell, block=4):
    """The shape on a grid; exactly only near its surface."""
    blocks = np.ceil((high - low) / cell / block).astype(int)
    middles = low + (np.indices(blocks).reshape(3, -1).T * block + (block - 1) / 2) * cell
    grid = shape(middles.astype("f4")).reshape(blocks)
    for axis in range(3):
        grid = grid.repeat(block, axis)
    near = np.argwhere(np.abs(grid) < 1.25 * block * cell)
    grid[tuple(near.T)] = shape((low + near * cell).astype("f4"))
    return grid


def sculpt(name, material, shape, low, high, cell, hidden=None):
    """The surface inside a box, with one vertex in every cell that it crosses. hidden: where faces are left out."""
    low = np.array(low)
    grid = _sample(shape, low, np.array(high), cell)
    inside, steps = grid < 0, np.eye(3, dtype=int)
    cells, crossings = [], []
    for axis in range(3):
        edges = np.argwhere(np.diff(inside, axis=axis))
        edges = edges[((edges > 0) & (edges < np.array(grid.shape) - 1)).all(1)]
        a, b = grid[tuple(edges.T)], grid[tuple((edges + steps[axis]).T)]
        u, v = steps[(axis + 1) % 3], steps[(axis + 2) % 3]
        around = np.stack([np.ravel_multi_index((edges - o).T, grid.shape) for o in (u + v, v, 0, u)], 1)
        cells.append(np.where((a < 0)[:, None], around, around[:, ::-1]))
        crossings.append(low + (edges + steps[axis] * (a / (a - b))[:, None]) * cell)
    cells, crossings = np.concatenate(cells), np.concatenate(crossings)
    if hidden:
        seen = ~hidden(crossings.astype("f4"))
        cells, crossings = cells[seen], crossings[seen]
    _, corners = np.unique(cells.ravel(), return_inverse=True)
    points = np.column_stack([np.bincount(corners, crossings[:, k].repeat(4)) for k in range(3)]) / np.bincount(corners)[:, None]
    part = Part(name, material)
    part.add(points.tolist())
    part.faces = corners.reshape(-1, 4).tolist()
    part.shape = shape
    return part
