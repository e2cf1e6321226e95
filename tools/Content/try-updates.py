#!/usr/bin/env python3
"""Updates an installed game over a plain web server, and lets that server fail in every way that is known.

From the project's root, with Release builds of src/Desktop, tools/Content and tools/Player, and with xvfb-run:
    tools/Content/try-updates.py out/updates
Each line tells what a player of level 28 has after a start of the real program. Look at the pictures, too.
"""
import functools, http.server, json, pathlib, re, shutil, subprocess, sys, threading, time

out = pathlib.Path(sys.argv[1]).resolve()
game, designed, web, player = (out / name for name in ("game", "content", "web", "player"))


class Server(http.server.SimpleHTTPRequestHandler):
    """Serves files, as any web server does; "pause" seconds pass before each piece of them."""
    pause = 0

    def copyfile(self, source, target):
        while piece := source.read(4096):
            time.sleep(Server.pause)
            target.write(piece)

    def log_message(self, *_):
        pass


def listen(port=0):
    handler = functools.partial(Server, directory=web)
    server = http.server.ThreadingHTTPServer(("127.0.0.1", port), handler)
    # The game hangs up on a slow answer.
    server.handle_error = lambda *_: None
    threading.Thread(target=server.serve_forever, daemon=True).start()
    return server


def tool(name, *args):
    program = f"tools/{name}/bin/Release/net10.0/{name}.dll"
    subprocess.run(["dotnet", program, *map(str, args)], check=True, stdout=subprocess.DEVNULL)


def change(path, sound, new):
    text, count = re.subn(sound, new, (designed / path).read_text(), count=1)
    assert count == 1, f"{path} has no {sound}"
    (designed / path).write_text(text)


def publish(version):
    change("contentVersion.json", r"\d{4}[\d.]+", version)
    tool("Content", "host", web, designed)


def start(name):
    """Plays for a while, and prints what the player has then."""
    end = subprocess.run(["xvfb-run", "-a", "-s", "-screen 0 1280x1400x24", "dotnet", game / "Purlpaws.dll",
        "--size", "540x720", "--data", player, "--seed", "1", "--screenshot", out / f"{name}.png", "--after", "15"],
        capture_output=True, text=True)
    save = json.loads((player / "saves/PlayerProgress.json").read_text())
    known = re.findall(r'"server":"1\.([^"]*)"', (player / "analytics.jsonl").read_text())
    things = sum(item["quantity"] for item in save["importantData"]["inventoryData"])
    faults = [line for line in end.stderr.splitlines() if not line.startswith("ALSA")]
    print(f"{name:12} ended with {end.returncode}, level {save['importantData']['currentLevel']}, {things} things, "
        f"content {known[-1]}, {len(faults)} faults told", *faults[:4], sep="\n    ", flush=True)


shutil.rmtree(out, ignore_errors=True)
shutil.copytree("src/Desktop/bin/Release/net10.0", game)
shutil.copytree("content", designed)
tool("Player", "journey", "--to", 28, "--data", player)

server = listen()
port = server.server_port
host = f"http://127.0.0.1:{port}"
addresses = game / "content/settings/services/ServerApi.json"
addresses.write_text(addresses.read_text().replace('"content:/', f'"{host}/')
    .replace('"BundlesFolder"', f'"DlcUrl": "{host}", "LocalizationUrl": "{host}/texts", "BundlesFolder"'))

tool("Content", "host", web, designed)
start("released")

older = out / "older"
shutil.copytree(web, older)
change("levels/028.txt", r"moves \d+", "moves 41")
change("quests/dailies.json", r'(easy_levels.*"count": )\d+', r"\g<1>1")
change("quests/dailies.json", r'(medium_birds.*"count": )\d+', r"\g<1>17")
change("events/calendar.json", r'"quantity": \d+', '"quantity": 444')
change("shop/packs.json", r'"discount": \d+', '"discount": 33')
shutil.copy(designed / "art/garments/hat_egg_timer.svg", designed / "art/garments/hat_new.svg")
with open(designed / "items/garments.csv", "a") as table: table.write("item/hat_new,hat,5,10,Cap Jolly,Yellow\n")
change("settings/wardrobe/CatLookMakerWhitelist.json", r'"item/hat_egg_timer"', r'\g<0>, "item/hat_new"')
with open(designed / "items/look-numbers.csv", "a") as table: table.write("item,9999,item/hat_new\n")
with open(designed / "shop/clothes.csv", "a") as table: table.write("package/hat_new,item/hat_new,100,coins\n")
for texts in (designed / "texts").glob("*/items.xml"):
    change(texts.relative_to(designed), "</language>", '<phrase key="item/hat_new/name" text="New" />'
        '<phrase key="item/hat_new/description" text="New" /></language>')
publish("2031.1.1.1")
start("newer")

server.shutdown(), server.server_close()
start("gone")

server = listen(port)
Server.pause = 2
start("slow")
Server.pause = 0

newer = out / "newer"
shutil.copytree(web, newer)
change("levels/028.txt", r"moves \d+", "moves 42")
change("items/coils.csv", r"red,\d+", "red,5")
change("shop/packs.json", r'"discount": \d+', '"discount": 34')
publish("2031.1.1.2")
whole = {}
for bundle in web.glob("android/bundles/*/*.bundle"):
    if not (newer / bundle.relative_to(web)).exists():
        whole[bundle] = bundle.read_bytes()
        bundle.write_bytes(whole[bundle][:len(whole[bundle]) // 2])
start("half-copied")

shutil.rmtree(web)
shutil.copytree(older, web)
start("older")

shutil.rmtree(web)
publish("2031.1.1.3")
start("whole-again")
server.shutdown()
