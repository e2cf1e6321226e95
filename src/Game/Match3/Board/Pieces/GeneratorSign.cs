/*
 * Shows at a cell's border which special chips a generator makes, and builds the sign for the
 * pool. The template makes two patches with empty pictures; Show then places the sign and fills as
 * many as there are kinds to show. Use makes the sign pop, and OnGet undoes any scale that this
 * left. The patch builder also serves the marks where toys leave.
 */
namespace Purlpaws;

/// <summary>Hangs where a generator's chips come in, and shows what it makes besides plain ones.</summary>
sealed class GeneratorSign : Component, IPoolObject
{
    public const string Template = "SlotGeneratorIcon";

    /// <summary>
    /// Equals the number of patches that the template builds; kinds beyond it in the list are not
    /// shown.
    /// </summary>
    const int MostPictures = 2;

    public required SpriteRenderer[] Pictures { get; init; }

    /// <param name="side">The side of the cell where they come in.</param>
    public void Show(List<ChipType> makes, Side side)
    {
        Node.LocalPosition = ProjectParameters.SlotOffset / 2 * side.Step();
        int count = Math.Min(makes.Count, MostPictures);
        for (int i = 0; i < Pictures.Length; i++)
        {
            // The patch is a child of the picture's node, so it is switched off along with the
            // picture.
            Pictures[i].Node.Active = i < count;
            if (i < count) Pictures[i].Sprite = Art.Get(PictureOf(makes[i]));
            // Centres the row: a single picture stands at 0, two stand at -40 and 40.
            Pictures[i].Node.LocalPosition = new Vector2((i - (count - 1) / 2f) * 80, 0);
        }
    }

    /// <summary>Plays the sign's animation, because something special comes out.</summary>
    public void Use()
    {
        AudioAssistant.Shot("generator_generate");
        Node.LocalScale = new Vector2(1.25f);
        Node.ScaleTo(1, 0.35f).WithEase(Ease.OutBack);
    }

    public void OnGet() => Node.LocalScale = Vector2.One;

    public void Release() => PoolManager.ReleaseOrDestroy(this);

    /// <summary>
    /// Types without a picture of their own get the duck. Sugar looks like the level's toy, or the
    /// first toy if no level is in play.
    /// </summary>
    static string PictureOf(ChipType type) => type switch
    {
        ChipType.SimpleBomb => "board/flower@purple",
        ChipType.CrossBomb => "board/button@darkblue",
        ChipType.HorBomb => "board/line_h@darkblue",
        ChipType.VertBomb => "board/line_v@darkblue",
        ChipType.MultiColorBomb => "board/rainbow",
        ChipType.Bird => "board/bird@lemon",
        ChipType.Thimble => "board/thimble",
        ChipType.Sugar => "board/toy_" + ToyDropTemplates.ToyOf(LevelInPlay.Profile?.sugarTypeIndex ?? 0),
        _ => "board/duck",
    };
}

static class GeneratorSignTemplates
{
    public static void Register() => Templates.Register(GeneratorSign.Template, static () =>
    {
        var sign = new Node(GeneratorSign.Template) { Layer = Match3Scene.Layer };
        sign.Add(new SpriteRenderer { Sprite = Art.Get("board/generator"), SortingLayer = DrawLayers.SlotFront });
        sign.Add(new GeneratorSign { Pictures = [AddPatch(sign, picture: null), AddPatch(sign, picture: null)] });
        return sign;
    });

    /// <summary>A small picture on a patch of its own, which keeps it apart from the chips around it.</summary>
    public static SpriteRenderer AddPatch(Node sign, Sprite? picture)
    {
        var place = new Node("Picture", sign) { LocalScale = new Vector2(0.36f) };
        new Node("Patch", place) { LocalScale = new Vector2(2.4f) }.Add(new SpriteRenderer
        {
            Sprite = Art.Get("board/sign_patch"), SortingLayer = DrawLayers.SlotFront, SortingOrder = 1,
        });
        // The caller gets the picture, not the patch, so that it can change the sprite later. Its
        // higher order keeps it above the patch.
        return place.Add(new SpriteRenderer
        {
            Sprite = picture, SortingLayer = DrawLayers.SlotFront, SortingOrder = 2,
        });
    }
}
