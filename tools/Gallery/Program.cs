using Purlpaws.Tools;

// Looks at the game from outside: pictures of what a player sees, and players without any sense.
(string Name, string Names, string Shows, Action<string, string[]> Draw)[] pictures =
[
    ("art", "PART", "all art, a sheet for each of its folders", ArtSheets.Draw),
    ("figures", "FIGURE", "every figure: its skins, and a film strip of each clip", FigureStrips.Draw),
    ("templates", "TEMPLATE", "every object template, screens in a narrow and a wide window", TemplateSheets.Draw),
    ("popups", "LANGUAGE", "every popup", Spoken(PopupPictures.Draw)),
    ("hud", "LANGUAGE", "what surrounds the board", Spoken(static (folder, languages) =>
    {
        HintPictures.Draw(folder);
        HudPictures.Draw(folder, languages);
        LevelStrips.Draw(folder, languages);
    })),
    ("boards", "LEVEL", "levels as they begin; by default the test boards", static (folder, levels) =>
        BoardPictures.Draw(folder, levels.Length > 0 ? levels : BoardPictures.TestBoards())),
    ("moves", "MOVE", "film strips of single moves", MoveStrips.Draw),
    ("specials", "SPECIAL", "film strips of every special and every pair", SpecialStrips.Draw),
    ("ways", "LANGUAGE", "film strips of the ways between screens", Spoken(ScreenStrips.Draw)),
    ("window", "", "the window's first picture and icon, made anew in content/art",
        static (folder, _) => WindowPictures.Draw(folder)),
];

var (name, _, _, draw) = Array.Find(pictures, topic => topic.Name == args.FirstOrDefault());
if (draw != null)
{
    draw(args.Length > 1 ? args[1] : name == "window" ? "content/art" : "gallery", args.Length > 2 ? args[2..] : []);
    return 0;
}

switch (args)
{
    case ["level", var file, var level, var skill, var first, var last, var each]:
        Playthrough.Draw(file, level, skill == "well", double.Parse(first), double.Parse(last), double.Parse(each));
        return 0;
    case ["taps" or "play", ..]:
        int actions = args.Length > 1 ? int.Parse(args[1]) : 10_000, seed = args.Length > 2 ? int.Parse(args[2]) : 1;
        string wrong = args[0] == "taps" ? new RandomTaps(seed).Play(actions) : WildPlayer.Play(actions, seed);
        Console.WriteLine(wrong == "" ? $"{actions} random actions, and all is well" : wrong);
        return wrong == "" ? 0 : 1;
}

Console.WriteLine("dotnet run -c Release --project tools/Gallery -- TOPIC [FOLDER [NAME ...]]");
foreach (var topic in pictures) Console.WriteLine($"  {topic.Name,-10} {topic.Names,-9} {topic.Shows}");
Console.WriteLine("""
      level FILE LEVEL well|badly FIRST LAST EACH    film strip of a game, in seconds
      taps [COUNT [SEED]]    random taps on screens made for it
      play [COUNT [SEED]]    random taps in the game itself
    """);
return 1;

static Action<string, string[]> Spoken(Action<string, string[]> draw) =>
    (folder, languages) => draw(folder, languages.Length > 0 ? languages : ["English"]);
