namespace Purlpaws;

/// <summary>Builds the view of a pet's item: a still picture for cells and shops, and the figure for a view.</summary>
static class PetBody
{
    public const string PicturePart = PartNames.Main, FigurePart = nameof(CatSpineView);

    const float FadeTime = 0.3f;

    /// <summary>The rig's paws and sleeves for poses in which they lie before the face.</summary>
    public static readonly string[] PawsInFront =
        ["front_paw_left", "front_sleeve_left", "front_paw_right", "front_sleeve_right"];

    /// <summary>The rig's head and what is on it. It lies before whatever hangs at the neck.</summary>
    public static readonly string[] HeadInFront =
    [
        "ear_left", "ear_right", "head", "mouth", "eyes", "look", "lids", "whiskers_left", "whiskers_right", "hat",
        "ladybird", "toy",
    ];

    static readonly string[] paws = ["paw_left", "sleeve_left", "paw_right", "sleeve_right"];

    public static Func<Node> Read(Row row, Item pet)
    {
        string figure = row.Text("figure");
        row.Picture(ItemLooks.PictureOf(pet));
        return () => Build(pet.guid, pet.name, figure);
    }

    /// <summary>Keeps a player company who has no pet yet. It needs no database, as at the very start.</summary>
    public static ItemView CreateStandIn() =>
        Templates.Build(static () => Build(GuidHelper.TABBY_CAT_GUID, "cat_tabby", "pets/bramble")).Get<ItemView>()!;

    static Node Build(string guid, string name, string figure)
    {
        var body = new Node(name);
        var portrait = Art.Get($"items/{name}");
        ItemPartView.Add(body, PicturePart, ~EItemPartViewMode.CatView, portrait);

        var part = new Node(FigurePart, body) { Active = false };
        var skeleton = part.Add(new Skeleton { Data = SkeletonData.Get(figure) });
        part.Add(new ItemPartView { partMode = EItemPartViewMode.CatView });
        part.Add(new FadeSkeletonInOut { skeleton = skeleton, fadeTime = FadeTime });
        part.Add(new CatSpineView
        {
            anim = skeleton,
            paw = Offer($"{figure}/paw", () => CatPaw.Build(figure)),
            targetPopup = new(Cutout("front", isPaws: true), Cutout("back", isPaws: false)),
            winLosePopup = new(Posing("win", "MOOD_DELIGHTED"), Posing("lose", "MOOD_WORRIED")),
            questPopup = new(Posing("quest", "idle")),
            dailyRewardPopup = new(Posing("reward", "idle")),
            quitPopup = Posing("quit", "MOOD_WORRIED"),
            zeppelin = Posing("zeppelin", "idle"),
            elevator = Posing("elevator", "idle"),
        });

        ItemPlacements.Fit(body.Add(new ItemView { itemModelGuid = guid }), portrait.Size);
        body.SetLayerRecursively("UI");
        return body;

        AssetReference Posing(string use, string clip) =>
            Offer($"{figure}/{use}", () => BuildFigure(figure, clip).Node);

        // The paws alone, or all but the paws: a panel's edge goes between the two.
        AssetReference Cutout(string use, bool isPaws) => Offer($"{figure}/{use}", () =>
        {
            var cutout = BuildFigure(figure, "idle");
            foreach (var slot in cutout.Slots) slot.IsHidden = paws.Contains(slot.Name) != isPaws;
            return cutout.Node;
        });
    }

    static Skeleton BuildFigure(string figure, string clip)
    {
        var pet = new Node(Path.GetFileName(figure)) { Layer = "UI" }
            .Add(new Skeleton { Data = SkeletonData.Get(figure), StartClip = clip });
        pet.Node.Add(new FigureClothes { Figure = pet });
        return pet;
    }

    static AssetReference Offer(string key, Func<Node> build)
    {
        if (Assets.Locate(key, typeof(Template)) is []) Assets.Offer(key, () => new Template(key, build));
        return new AssetReference(key);
    }
}
