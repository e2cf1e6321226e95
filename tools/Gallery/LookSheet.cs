using Purlpaws.Tags;
using static Purlpaws.FashionClothesType;

namespace Purlpaws.Tools;

/// <summary>Made-up looks, a row for each dress code: would somebody have chosen them?</summary>
static class LookSheet
{
    const int InRow = 8;

    static readonly Dictionary<string, FwCondition> codes = new()
    {
        ["red-hat"] = Code(Hat, ClothColor.Red, ClothTags.Everything & ~ClothTags.Patterned),
        ["cosy"] = Code(Sweater | Scarf, ClothColor.Everything, ClothTags.Cozy),
        ["elegant"] = Code(Hat | Sweater | Scarf, ClothColor.Everything, ClothTags.Elegant),
        ["blue-print"] = Code(Sweater, ClothColor.Blue, ClothTags.Patterned),
    };

    /// <summary>The contest's themes whose made-up entrants are drawn too.</summary>
    static readonly string[] themes = ["sunday_best", "rainbow_yarn"];

    /// <param name="names">Of dress codes, such as "cosy", or of a theme; none for all.</param>
    public static void Draw(string folder, string[] names)
    {
        using var stage = new Stage(level: "1");
        AwaitTurn();
        var sheet = new ContactSheet(GarmentSheets.Tile, InRow);
        using var never = new CancellationTokenSource();
        foreach (var (name, code) in codes.Where(it => names.Length == 0 || names.Contains(it.Key)))
        {
            for (int i = 0; i < InRow; i++) Add(name, Show(code, isDog: i == 0));
        }
        foreach (string theme in themes.Where(theme => names.Length == 0 || names.Contains(theme)))
        {
            foreach (string look in Entrants(theme).Take(2 * InRow)) Add(theme, Dress(CatLook.ParseFrom(look)));
        }
        sheet.Save(Path.Combine(folder, "looks.png"));

        void Add(string name, Task<CatView> showing)
        {
            StepUntil(() => showing.IsCompleted);
            Play(0.5);
            sheet.Add(name, GarmentSheets.Take(showing.Result.Node, GarmentSheets.AroundPet));
            showing.Result.Node.DestroyNow();
        }

        async Task<CatView> Show(FwCondition code, bool isDog) =>
            await Dress((await CatLookMaker.Create([code], never.Token, isDog))!);

        async Task<CatView> Dress(CatLook look)
        {
            var view = (await CatView.GetAndSetupNew(look.CatGuid!, never))!;
            await view.DressCat(look, never);
            return view;
        }
    }

    /// <summary>The entrants that the local backend makes up for a theme, the first to join first.</summary>
    static IEnumerable<string> Entrants(string theme)
    {
        // Within half a year each theme has its turn.
        IFashionWeekData week = Enumerable.Range(0, 3)
            .SelectMany(static part => ContestRounds.Read(Device.UtcNow.AddDays(70 * part))!.fashionWeeks!)
            .First(week => week.id.StartsWith(theme, StringComparison.Ordinal));
        return LocalContest.Open(week.Id, week.Start).Entries.Select(static entry => entry.Look);
    }

    static FwCondition Code(FashionClothesType type, ClothColor color, long tag) => new()
    {
        mainCondition = new()
        {
            typeOption = new() { type = type },
            tagOption = new() { tag = tag },
            colorOption = new() { color = color, amount = color == ClothColor.Everything ? -1 : 0 },
        },
    };
}
