namespace Purlpaws;

/// <summary>What the things on the map are built from, and what lies over what.</summary>
static class MapParts
{
    /// <summary>The object layer that the map camera shows.</summary>
    public const string Layer = "Map";

    /// <summary>The tag of objects that are called with "OnClick" when they are tapped.</summary>
    public const string ButtonTag = "LevelButton";

    // Within the default sorting layer, where the scenery is at -1.
    public const int PropOrder = 50, ButtonOrder = 100, StandOrder = 140, RewardOrder = 200;

    // Within the sorting layer "Map", over all that stands. A craft flies over the clouds.
    public const int AvatarOrder = 300, CloudsOrder = 400, CraftOrder = 500;

    public static Node Root(string name) => new(name) { Layer = Layer };

    public static SpriteRenderer AddMapPicture(
        this Node parent, string name, string? art, int order, float x = 0, float y = 0) =>
        new Node(name, parent) { LocalPosition = new Vector2(x, y) }
            .Add(new SpriteRenderer { Sprite = art == null ? null : Art.Get($"map/{art}"), SortingOrder = order });

    /// <summary>The pointer goes through it to the map.</summary>
    public static TextProxy AddMapText(
        this Node parent, string name, TextStyle style, Vector2 size, int order, float x = 0, float y = 0)
    {
        var text = parent.AddText(name, "", style, size).At(x, y);
        text.SetRaycastTarget(false);
        text.Label?.SortingOrder = order;
        return text;
    }

    /// <summary>Adds an area for taps: from now on the map calls the object with "OnClick".</summary>
    public static BoxCollider AddTapArea(this Node node, Vector2 size, float y = 0)
    {
        node.Tag = ButtonTag;
        return node.Add(new BoxCollider { Size = size, Offset = new Vector2(0, y) });
    }

    /// <summary>Lets a glow turn slowly as long as it is shown.</summary>
    public static ClipPlayer AddTurning(this Node glow) => glow.Add(new ClipPlayer
    {
        Clips = { new Clip("Turn", 14) { Loops = true }.Turn(glow, (0, 0), (14, -360)).WithEase(Ease.Linear) },
    });
}
