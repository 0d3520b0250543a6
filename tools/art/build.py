"""Writes every registered sprite to assets/art/<atlas>, and the shared recipes to light.svg for hand-written files."""
import sys, os, importlib
here = os.path.dirname(os.path.abspath(__file__)); sys.path.insert(0, here)
import kit
for m in sorted(f[:-3] for f in os.listdir(here) if f.endswith('.py')):
    if m not in ('kit','build','sheet','mock'): importlib.import_module(m)
ART = os.path.normpath(f'{here}/../../assets/art')
ATLASES = dict(effects=('fx_','m3_explosion','m3_light_beam'), board=('chip_','bonus_','item_','cell_','shadow_','m3_','snail','bird','letter','butterfly','caterpillar','firefly','dragon','switch','m_switch','portal','sand_castle','flower','beet','candy_jar','boat','shell','lump','altar'), backgrounds=('bg_',), photos=('album_',))   # others: interface
def atlas(n): return next((a for a,p in ATLASES.items() if n.startswith(p)), 'interface')
def path(n): return f'{ART}/{atlas(n)}/{n}.svg'
def write(p, t):
    if os.path.exists(p) and open(p).read()==t: return
    os.makedirs(os.path.dirname(p), exist_ok=True); open(p,'w').write(t)
# Finished by hand since: their files are the originals. Delete one to have it made anew.
BY_HAND = {'dragon_metal', 'item_stone', *(f'level_task_icon_{n}' for n in ('ColorBox', 'ice', 'metal_dragon', 'soap_bubble', 'stone', 'web'))}
for n,(w,h,b,d,base) in kit.SPRITES.items():
    if not (n in BY_HAND and os.path.exists(path(n))): write(path(n), kit.svg(w,h,b,d,base))
write(f'{here}/light.svg', f'<svg xmlns="http://www.w3.org/2000/svg"><defs>{kit.BASE}{kit.LEAF}{kit.WOOD}</defs></svg>\n')
