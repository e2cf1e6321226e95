using Purlpaws.Tools;

// Looks at the game from outside: pictures of what a player sees, and a player without any sense.
string folder = args.Length > 1 ? args[1] : "gallery";
switch (args.FirstOrDefault())
{
    case "popups":
        PopupPictures.Draw(folder, args.Length > 2 ? args[2..] : ["English"]);
        break;
    case "specials":
        SpecialStrips.Draw(folder, args.Length > 2 ? args[2..] : []);
        break;
    case "boards":
        BoardPictures.Draw(folder, args.Length > 2 ? args[2..] : BoardPictures.TestBoards());
        break;
    case "hud":
        HintPictures.Draw(folder);
        HudPictures.Draw(folder, args.Length > 2 ? args[2..] : ["English"]);
        LevelStrips.Draw(folder, args.Length > 2 ? args[2..] : ["English"]);
        break;
    case "moves":
        MoveStrips.Draw(folder, args.Length > 2 ? args[2..] : []);
        break;
    case "level" when args.Length == 7:
        Playthrough.Draw(args[1], args[2], args[3] == "well", double.Parse(args[4]), double.Parse(args[5]),
            double.Parse(args[6]));
        break;
    case "ways":
        ScreenStrips.Draw(folder, args.Length > 2 ? args[2..] : ["English"]);
        break;
    case "window":
        WindowPictures.Draw(args.Length > 1 ? args[1] : "content/art");
        break;
    case "taps" or "play":
        int actions = args.Length > 1 ? int.Parse(args[1]) : 10_000, seed = args.Length > 2 ? int.Parse(args[2]) : 1;
        string wrong = args[0] == "taps" ? new RandomTaps(seed).Play(actions) : WildPlayer.Play(actions, seed);
        Console.WriteLine(wrong == "" ? $"{actions} random actions, and all is well" : wrong);
        return wrong == "" ? 0 : 1;
    default:
        Console.WriteLine("Gallery popups [FOLDER [LANGUAGE …]]");
        Console.WriteLine("Gallery specials [FOLDER [NAME …]]");
        Console.WriteLine("Gallery boards [FOLDER [LEVEL …]]");
        Console.WriteLine("Gallery hud [FOLDER [LANGUAGE …]]");
        Console.WriteLine("Gallery moves [FOLDER [NAME …]]");
        Console.WriteLine("Gallery level FILE LEVEL well|badly FIRST LAST EACH    a game of it, in seconds");
        Console.WriteLine("Gallery ways [FOLDER [LANGUAGE …]]");
        Console.WriteLine("Gallery window [FOLDER]");
        Console.WriteLine("Gallery taps [COUNT [SEED]]    on screens made for it");
        Console.WriteLine("Gallery play [COUNT [SEED]]    in the game itself");
        return 1;
}
return 0;
