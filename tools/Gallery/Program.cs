/*
 * Command line of the gallery: each subcommand reads its arguments and hands them to the Draw
 * method of one class, or of two for the HUD. Most commands come from Named, which passes a folder
 * and a choice of names, or Spoken, which passes a folder and languages. Screens, Level and Window
 * build commands that need other arguments or an exit code. The result of Invoke is the exit code
 * of the program.
 */
using System.CommandLine;
using Purlpaws;

// The same folder and language objects are added to several commands, so their defaults and checks
// are alike everywhere.
var folder = new Argument<string>("FOLDER") { Description = "For the pictures", DefaultValueFactory = _ => "gallery" };
var languages = new Option<string[]>("--language")
{
    Description = "Can be given more than once",
    DefaultValueFactory = _ => [LocalizationAssistant.DEFAULT_LANGUAGE],
};
// Any other language is refused while parsing, before a command starts to draw.
languages.AcceptOnlyFromAmong([.. new LocalizationAssistant().languages]);

return new RootCommand("Draws what a player sees into PNG files.")
{
    Screens(),
    Named("art", "PART", "All art, a sheet for each of its folders", ArtSheets.Draw),
    Named("figures", "FIGURE", "Every figure: its skins, and a film strip of each clip", FigureStrips.Draw),
    Named("pets", "PET", "A dressed pet in each of its clips", PetStrips.Draw),
    Named("garments", "GARMENT", "Every garment on the needles and on every pet; all items", GarmentSheets.Draw),
    Named("looks", "CODE", "Looks that the game makes up, eight for each of a few dress codes", LookSheet.Draw),
    Named("templates", "TEMPLATE", "Pieces and effects on one sheet", TemplateSheets.Draw),
    Named("map", "LOCATION", "Every location of the map, with a player halfway through it", MapPictures.Draw),
    Named("boards", "LEVEL", "Levels as they begin; by default the test boards", BoardPictures.Draw),
    Named("eyes", "LEVEL", "A board as colour-blind players see it: plain, corrected, with shapes", EyesSheet.Draw),
    Named("moves", "MOVE", "Film strips of single moves", MoveStrips.Draw),
    Named("specials", "SPECIAL", "Film strips of every special and every pair", SpecialStrips.Draw),
    Named("boosters", "BOOSTER", "Film strips of every booster, and of all that the plate does", BoosterStrips.Draw),
    Named("blockers", "BLOCKER", "Film strips of the obstacles that have a show of their own", BlockerStrips.Draw),
    Spoken("hud", "Film strips of what surrounds the board: the pet's thoughts, praise, win and loss", DrawHud),
    Spoken("ways", "Film strips of the ways between screens", ScreenStrips.Draw),
    Level(),
    Window(),
}.Parse(args).Invoke();

// Takes names as well as languages, and turns the result of Draw into the exit code, so a script
// can tell whether a screen has a fault.
Command Screens()
{
    var names = Names("NAME");
    var command = new Command("screens", "Samples of all screens at 3:4 and 9:16; ends with 1 if one has a fault")
    {
        folder, names, languages,
    };
    command.SetAction(given =>
        ScreenPictures.Draw(given.GetValue(folder)!, given.GetValue(names)!, given.GetValue(languages)!) ? 0 : 1);
    return command;
}

// The folder comes before the names, so choosing a name means giving the folder too: "looks
// gallery cosy" draws one dress code, while "looks cosy" would draw all of them into a folder
// called cosy.
Command Named(string topic, string kind, string shows, Action<string, string[]> draw)
{
    var names = Names(kind);
    var command = new Command(topic, shows) { folder, names };
    command.SetAction(given => draw(given.GetValue(folder)!, given.GetValue(names)!));
    return command;
}

// Without --language only the default language is drawn; each further one has to be asked for.
Command Spoken(string topic, string shows, Action<string, string[]> draw)
{
    var command = new Command(topic, shows) { folder, languages };
    command.SetAction(given => draw(given.GetValue(folder)!, given.GetValue(languages)!));
    return command;
}

// Writes a single file, so it has a FILE of its own instead of the shared folder. With the
// defaults a film covers the first 60 seconds at one picture a second, about 60 pictures in six
// rows of ten.
static Command Level()
{
    var (file, level) = (new Argument<string>("FILE"), new Argument<string>("LEVEL"));
    var badly = new Option<bool>("--badly") { Description = "Takes the worst moves, not the best" };
    var first = new Option<double>("--first") { Description = "When the film begins, in seconds" };
    var last = new Option<double>("--last") { Description = "When it ends", DefaultValueFactory = _ => 60 };
    var each = new Option<double>("--each") { Description = "Seconds between pictures", DefaultValueFactory = _ => 1 };
    var command = new Command("level", "A film strip of a whole game") { file, level, badly, first, last, each };
    // The option asks for bad play and Draw for good play, hence the negation.
    command.SetAction(given => Playthrough.Draw(given.GetValue(file)!, given.GetValue(level)!, !given.GetValue(badly),
        given.GetValue(first), given.GetValue(last), given.GetValue(each)));
    return command;
}

// Its defaults point into the project's own folders instead of the gallery, and they are relative,
// so it is meant to be run from the root of the project.
static Command Window()
{
    var art = new Argument<string>("FOLDER") { DefaultValueFactory = _ => "content/art" };
    var program = new Argument<string>("PROGRAM") { DefaultValueFactory = _ => "src/Desktop" };
    var command =
        new Command("window", "Makes the window's first picture and the program's icons anew") { art, program };
    command.SetAction(given => WindowPictures.Draw(given.GetValue(art)!, given.GetValue(program)!));
    return command;
}

// With no names given the value is an empty array, which the Draw methods take as a wish for
// everything or for their usual choice.
static Argument<string[]> Names(string kind) => new(kind) { Description = "None for all" };

// The languages reach only the level strips; the hint strips are drawn once, whatever was chosen.
static void DrawHud(string folder, string[] languages)
{
    HintPictures.Draw(folder);
    LevelStrips.Draw(folder, languages);
}
