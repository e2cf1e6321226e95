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

    /// <param name="names">Of dress codes, such as "cosy"; none for all.</param>
    public static void Draw(string folder, string[] names)
    {
        using var stage = new Stage(level: "1");
        AwaitTurn();
        var sheet = new ContactSheet(GarmentSheets.Tile, InRow);
        using var never = new CancellationTokenSource();
        foreach (var (name, code) in codes.Where(it => names.Length == 0 || names.Contains(it.Key)))
        {
            for (int i = 0; i < InRow; i++)
            {
                var showing = Show(code, isDog: i == 0);
                StepUntil(() => showing.IsCompleted);
                Play(0.5);
                sheet.Add(name, GarmentSheets.Take(showing.Result.Node, GarmentSheets.AroundPet));
                showing.Result.Node.DestroyNow();
            }
        }
        sheet.Save(Path.Combine(folder, "looks.png"));

        async Task<CatView> Show(FwCondition code, bool isDog)
        {
            var look = (await CatLookMaker.Create([code], never.Token, isDog))!;
            var view = (await CatView.GetAndSetupNew(look.CatGuid!, never))!;
            await view.DressCat(look, never);
            return view;
        }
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
