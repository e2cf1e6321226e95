namespace Purlpaws.Tools;

/// <summary>Gives the player of a running game pets and clothes, by the names of their items.</summary>
public static class Outfitter
{
    public const string Hat = "hat_beret", Scarf = "scarf_opinions", Jumper = "jumper_sunday_stripes";
    public const string Glasses = "accessory_reading_glasses";

    static readonly ChipColor[] yarn =
        [ChipColor.Red, ChipColor.Yellow, ChipColor.Blue, ChipColor.Green, ChipColor.Pink];

    static Character Pet => Core.Get<Character>()!;

    /// <summary>Gives the player a new garment; if it is knitted, in plain yarn.</summary>
    /// <param name="shade">Pieces with different numbers get different colours.</param>
    public static InventoryItem Give(string name, int shade = 0)
    {
        var piece = Make(name, shade);
        Core.Get<Inventory>()!.AddInventoryItem(piece, 1, forceSave: true);
        return piece;
    }

    /// <summary>Makes a garment that the player doesn't own, such as for another player's pet.</summary>
    public static InventoryItem Make(string name, int shade = 0)
    {
        var piece = new InventoryItem(Core.Get<ItemDB>()!.GetItemByName(name)!) { quantity = 1 };
        if (piece.item!.itemTag == ItemTag.KnittingItem) piece.itemViewParams.partParams = Layers(piece.item, shade);
        return piece;
    }

    /// <summary>A garment that is done in that many minutes.</summary>
    public static InventoryItem PutOnNeedles(string name, double minutes)
    {
        var piece = Give(name, shade: 3);
        PlayerSave.Character.timeKnittingItems.Add(new()
        {
            itemRefGuid = piece.referenceGUID,
            finishKnitTime = UnbiasedTime.Now.Later(TimeSpan.FromMinutes(minutes)),
        });
        return piece;
    }

    /// <summary>Gives the player a new pet, and makes it the current one. Open views go on showing the last.</summary>
    public static InventoryItem Adopt(string name)
    {
        var pet = Give(name);
        Pet.SetCat(pet.baseGUID, default, needUpdateView: false);
        return pet;
    }

    /// <summary>A pet with a name, as every player has from the tenth level on.</summary>
    public static void AdoptBramble()
    {
        Adopt("cat_tabby");
        Pet.SetCurrentCatName("Bramble");
    }

    public static void DressUp()
    {
        int shade = 0;
        foreach (string name in (string[])[Hat, Scarf, Jumper, Glasses]) Pet.DressItem(Give(name, shade++), false);
    }

    /// <summary>All pets on a screen of their own, each dressed in other colours.</summary>
    public static List<CatView> Parade()
    {
        var screen = Kit.NewScreen("Parade");
        screen.AddImage("Room", Art.Get(Backdrops.Home));
        var pets = Core.Get<ItemDB>()!.dataList.Where(static it => it.item.itemTag == ItemTag.CatItem);
        return [.. pets.Select((pet, i) => Show(pet.guid, i))];

        CatView Show(string pet, int i)
        {
            var view = CatView.GetAndSetupNew(pet, new());
            StepUntil(() => view.IsCompleted);
            view.Result!.Node.SetParent(screen.AddRect("Pet").At(i % 3 * 490 - 510, 500 - i / 3 * 490).Node, false);
            var look = new CatLook("", pet, "", i % 4 == 0 ? [Give(Glasses).baseGUID] : [],
                Give(Hat, i), Give(Jumper, i + 1), Give(Scarf, i + 3));
            var dressing = view.Result.DressCat(look, new());
            StepUntil(() => dressing.IsCompleted);
            return view.Result;
        }
    }

    static List<ItemPartParams> Layers(Item garment, int shade) =>
    [
        .. garment.knittingSettings.values.Select((knitted, layer) => new ItemPartParams
        {
            itemPartName = knitted.layerName, color = yarn[(shade + 2 * layer) % yarn.Length],
        }),
    ];
}
