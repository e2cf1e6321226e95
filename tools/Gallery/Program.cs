using Purlpaws.Tools;

// Pictures of what a player sees, to look at them: Gallery TOPIC [FOLDER [LANGUAGE …]]
string folder = args.Length > 1 ? args[1] : "gallery";
switch (args.FirstOrDefault())
{
    case "popups":
        PopupPictures.Draw(folder, args.Length > 2 ? args[2..] : ["English"]);
        break;
    default:
        Console.WriteLine("Gallery popups [FOLDER [LANGUAGE …]]");
        return 1;
}
return 0;
