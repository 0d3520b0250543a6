"""Shared parts of clips and particle effects. build.py writes what is registered here as JSON."""
import copy

COLORS = {0: '#FFFFFF', 1: '#FF5A60', 2: '#FFE13A', 3: '#9BE83F', 4: '#55BBFF', 5: '#CC6CFA'}
NAMES = {1: 'red', 2: 'yellow', 3: 'green', 4: 'blue', 5: 'purple'}
CHIPS = {1: 'chip_1_red', 2: 'chip_2_yellow', 3: 'chip_3_green', 4: 'chip_4_blue', 5: 'chip_5_purple'}
WHITE = '#FFFFFF'

PARTICLES, CLIPS = {}, {}

# ---- particles

def span(v): return list(v) if isinstance(v, (list, tuple)) else [v, v]

def system(sprites, count=0, life=.5, order=0, at=None, grow=None, fade=None, **fields):
    """One emitter. count bursts at the start; grow and fade are [(time, value) …] over a particle's life.
    Everything else is a field of the engine's Particles component, with ranges as (from, to)."""
    s = {'Sprites': [sprites] if isinstance(sprites, str) else sprites, 'Life': span(life), 'Duration': fields.pop('Duration', .1)}
    if count: s['Bursts'] = [{'Count': span(count)}]
    if order: s['Order'] = order
    if grow: s['ScaleOverLife'] = [list(p) for p in grow]
    if fade: s['AlphaOverLife'] = [list(p) for p in fade]
    for k, v in fields.items(): s[k] = list(v) if isinstance(v, tuple) else v
    for k in ('Scale', 'Turn', 'Spin', 'Velocity', 'Direction'):
        if k in s: s[k] = span(s[k])
    if isinstance(s.get('Size'), (int, float)): s['Size'] = [s['Size']] * 2
    # No more memory than it can ever use.
    most = max(span(count)) + s.get('Rate', 0) * max(s['Life']) * 1.3 + s.get('RatePerLength', 0) * 20   # a flight across the whole screen
    for b in fields.get('Bursts', []): most += max(b['Count'])
    s['Limit'] = int(most) + 2
    return (s, at)

def effect(name, *systems, at=None):
    """The first system is the root; play and stop reach the others through it. The root lasts until all are gone."""
    s = [copy.deepcopy(x) for x in systems]
    loops = any(x[0].get('Loops') for x in s)
    if not loops:
        end = max(x[0].get('Delay', 0) + max([x[0]['Duration'] if x[0].get('Rate') else 0] + [b.get('Time', 0) for b in x[0].get('Bursts', [])]) + max(x[0]['Life']) for x in s)
        s[0][0]['Duration'] = round(end - s[0][0].get('Delay', 0), 3)
        # The root mustn't go on emitting for all that time.
        if s[0][0].get('Rate'): raise ValueError(f'{name}: put an emitter with a rate second')
    t = {'Particles': s[0][0]}
    if at: t['at'] = list(at)
    if len(s) > 1: t['children'] = [dict({'name': f'{i}'}, **({'at': list(x[1])} if x[1] else {}), Particles=x[0]) for i, x in enumerate(s[1:], 1)]
    PARTICLES[name] = t

SHRINK = [(0, .7), (.12, 1), (.62, 1), (1, 0)]
PUFF = dict(grow=[(0, .45), (.25, 1), (.5, .95), (1, 0)])   # dust shrinks away: half transparent it would leave grey patches
POP = [(0, .3), (.15, 1), (.6, 1), (1, 0)]
OUT = [(0, 1), (1, 0)]

def flash(size=1.2, color=WHITE, life=.18, alpha=.8, **f):
    """Light that opens and goes."""
    return system('fx_glow', 1, life, Scale=size, grow=[(0, .5), (.35, 1), (1, 1.15)], fade=[(0, alpha), (.35, alpha), (1, 0)], Colors=[color], Additive=f.pop('Additive', .7), **f)

def popped(sprite, size=1, life=.12, **f):
    """The thing itself for its last moment: it swells and is gone. Put it last, so that its debris comes out from behind it."""
    return system(sprite, 1, life, Scale=size, grow=[(0, 1), (.35, 1.16), (1, 0)], **f)

def ring(size=1, color=WHITE, life=.3, alpha=.8, sprite='fx_ring', start=.2, **f):
    """A wave that runs outwards; size 1 reaches one cell."""
    return system(sprite, 1, life, Scale=size * .5, grow=[(0, start), (.25, max(start, .62)), (.6, .9), (1, 1)], fade=[(0, alpha), (.4, alpha), (1, 0)], Colors=[color], Additive=f.pop('Additive', .4), **f)

def debris(sprites, count=(5, 7), speed=(180, 420), life=(.4, .65), scale=(.6, 1), **f):
    """Pieces thrown about that fall and shrink away."""
    f = dict(dict(Shape='Circle', Size=50, Outwards=True, Evenly=True, Direction=(-12, 12), Gravity=950, Drag=1.2, Turn=(0, 360), Spin=(-420, 420)), **f)
    return system(sprites, count, life, Scale=tuple(round(v * 1.4, 2) for v in span(scale)), Velocity=speed, grow=SHRINK, **f)

def sparks(count=6, speed=(120, 330), life=(.25, .5), scale=(.35, .75), color=None, **f):
    f = dict(dict(Shape='Ring', Size=40, Outwards=True, Evenly=True, Direction=(-14, 14), Drag=3, Spin=(-200, 200), Additive=.6), **f)
    if color: f['Colors'] = color if isinstance(color, list) else [color]
    return system('fx_spark', count, life, Scale=scale, Velocity=speed, grow=POP, **f)

def rays(count, speed, life, scale, **f):
    """Sparks drawn out along their way."""
    return sparks(count, speed, life, scale, ['#FFFFFF', '#FFE27A', '#FFC24A'], Turn=0, Spin=0, FacesFlight=True, Stretch=4, **f)

def puffs(count=4, color='#FFFFFF', speed=(50, 130), life=(.35, .6), scale=(.55, .95), alpha=.9, **f):
    f = dict(dict(Shape='Circle', Size=50, Outwards=True, Drag=2.5, Turn=(0, 360), Spin=(-60, 60)), **f)
    return system('fx_puff', count, life, Scale=scale, Velocity=speed, fade=[(0, alpha), (1, alpha)], Colors=[color] if isinstance(color, str) else color, **PUFF, **f)

# ---- clips

def part(name=None, sprite=None, parent=None, **tracks):
    """A part of a clip. Tracks are numbers or keys [(frame, value, ease) …]; see the engine's Clip."""
    p = {}
    if name: p['Name'] = name
    if parent: p['Parent'] = parent
    if sprite: p['Sprite' if isinstance(sprite, str) else 'Sprites'] = sprite
    for k, v in tracks.items():
        if isinstance(v, list) and v and isinstance(v[0], tuple): v = [list(x) for x in v]
        p[k] = v
    return p

def clip(name, frames, *parts, rate=30, markers=None):
    c = {'Rate': rate, 'Frames': frames}
    if markers: c['Markers'] = markers
    flat = []
    for p in parts: flat += p if isinstance(p, list) else [p]
    c['Parts'] = flat
    CLIPS[name] = c
