"""Writes all clips to assets/clips and all particle effects to assets/particles. Run it after changing anything here.
Prints what it changed; on a fresh clone that is nothing, and the build server looks.
Others may lie there too: what is no longer made is deleted by hand."""
import importlib, json, os, sys
here = os.path.dirname(os.path.abspath(__file__)); sys.path.insert(0, here)
import kit
for m in sorted(f[:-3] for f in os.listdir(here) if f.endswith('.py')):
    if m not in ('kit', 'build'): importlib.import_module(m)

def text(v, indent=0):
    """Objects of one line where they fit into 130 letters."""
    line = json.dumps(v, ensure_ascii=False)
    if len(line) + indent <= 130 or not isinstance(v, (dict, list)): return line
    pad = ' ' * (indent + 2)
    rows = [f'{pad}{json.dumps(k)}: {text(x, indent + 2)}' for k, x in v.items()] if isinstance(v, dict) else [pad + text(x, indent + 2) for x in v]
    return ('{\n' if isinstance(v, dict) else '[\n') + ',\n'.join(rows) + '\n' + ' ' * indent + ('}' if isinstance(v, dict) else ']')

def write(folder, things):
    folder = os.path.normpath(f'{here}/../../assets/{folder}')
    os.makedirs(folder, exist_ok=True)
    for name, thing in things.items():
        p, t = f'{folder}/{name}.json', text(thing) + '\n'
        if os.path.exists(p) and open(p).read() == t: continue
        open(p, 'w').write(t); print(os.path.relpath(p, f'{here}/../..'))

write('particles', kit.PARTICLES)
write('clips', kit.CLIPS)
