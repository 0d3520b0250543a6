"""Writes every registered sprite to assets/art/<atlas>, and the shared recipes to light.svg for hand-written files.
Prints what it changed; on a fresh clone that is nothing, and the build server looks."""
import sys, os, importlib
here = os.path.dirname(os.path.abspath(__file__)); sys.path.insert(0, here)
import kit
for m in sorted(f[:-3] for f in os.listdir(here) if f.endswith('.py')):
    if m not in ('kit','build'): importlib.import_module(m)
ART = os.path.normpath(f'{here}/../../assets/art')
ATLASES = dict(effects=('fx_','m3_explosion','m3_light_beam'), board=('chip_','bonus_','item_','cell_','shadow_','m3_','snail','bird','letter','butterfly','caterpillar','firefly','dragon','switch','m_switch','portal','sand_castle','flower','beet','candy_jar','boat','shell','lump','altar','tutorial_board','tutorial_rim'), backgrounds=('bg_','logo','event_prize','event_rainbow_bow','event_row_last'), photos=('album_',))   # others: interface. Backgrounds have a texture each, which goes when nobody sees it: so do large pictures that are seen seldom
def atlas(n): return next((a for a,p in ATLASES.items() if n.startswith(p)), 'interface')
def path(n): return f'{ART}/{atlas(n)}/{n}.svg'
def write(p, t):
    if os.path.exists(p) and open(p).read()==t: return
    os.makedirs(os.path.dirname(p), exist_ok=True); open(p,'w').write(t); print(os.path.relpath(p, f'{here}/../..'))
for n,(w,h,b,d,base) in kit.SPRITES.items():
    if not n.startswith('_'): write(path(n), kit.svg(w,h,b,d,base))   # those are only parts of others
write(f'{here}/light.svg', f'<svg xmlns="http://www.w3.org/2000/svg"><defs>{kit.BASE}{kit.LEAF}{kit.WOOD}</defs></svg>\n')
