"""Odd values in sound records, for the fuzzers."""
import copy

ODD = (0, -1, 1, 3, 0.5, 2**31 - 1, -(2**31), 2**63 - 1, -(2**63), 1e38, 1e308, "", "x", "-5", "9" * 40, None, True, False, [], {}, [[]], {"a": {}})


def places(node):
    """Each value of a record, as the thing that holds it and its key."""
    for key in list(node) if isinstance(node, dict) else range(len(node)):
        yield node, key
        if isinstance(node[key], (dict, list)):
            yield from places(node[key])


def damage_values(record, rng, most):
    """Takes some values away and replaces others."""
    for _ in range(rng.choice((1, 1, 2, 5, most))):
        if all_places := list(places(record)):
            holder, key = rng.choice(all_places)
            if rng.random() < 0.2:
                del holder[key]
            else:
                holder[key] = copy.copy(rng.choice(ODD))


def damage_bytes(raw, rng):
    raw = bytearray(raw)
    for _ in range(rng.randint(1, 9) if raw else 0):
        raw[rng.randrange(len(raw))] = rng.randrange(256)
    return bytes(raw[:rng.randrange(len(raw) + 1)] if rng.random() < 0.3 else raw)
