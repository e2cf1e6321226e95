namespace Purlpaws;

/// <summary>Chooses a booster that acts by itself once the level has begun.</summary>
public sealed class SUBoosterButton : Component
{
    static readonly Dictionary<string, string> templates = new()
    {
        [SUBooster.Bombs] = "SUBoosterBombs",
        [SUBooster.Rainbow] = nameof(SUBoosterRainbow),
        [SUBooster.Ladybird] = nameof(SUBoosterLadybird),
    };

    static SUBoosterButton() => Statics.OnReset(static () => bag.Clear());

    /// <summary>The ids of the chosen boosters. They aren't saved.</summary>
    public static List<string> bag { get; } = [];

    public required string boosterItemId { get; init; }
    public required Node selected { get; init; }
    public required Node unselected { get; init; }
    public AMask? limitationMask { get; init; }

    public bool equiped
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            (selected.Active, unselected.Active) = (value, !value);
            if (!value) bag.Remove(boosterItemId);
            else if (!bag.Contains(boosterItemId)) bag.Add(boosterItemId);
        }
    }

    /// <summary>Makes the object of each chosen booster; they go with their parent.</summary>
    public static void Generate(Node? parent)
    {
        foreach (string id in bag.ToArray())
            if (templates.TryGetValue(id, out string? template)) ContentAssistant.GetItem(template, parent);
    }

    /// <summary>The profile has no stock of these boosters to choose from, and the log says so.</summary>
    public void OnClick() => GameLogger.Error("Core.Get<ProfileAssistant>().userProfile[{0}]", boosterItemId);

    protected override void OnCreate()
    {
        Node.Call("BoosterInitialize");
        foreach (var counter in Node.GetAllBelow<ItemCounter>(inactive: true)) counter.Refresh();
        foreach (var mask in Node.GetAllBelow<AMask>()) mask.Refresh();
        Node.Get<Button>()?.Clicked += OnClick;
    }

    protected override void OnEnable() => equiped = bag.Contains(boosterItemId);
}

/// <summary>Keeps the <see cref="SUBoosterButton"/> beside it shut in the first levels.</summary>
public sealed class SUBoosterLocker : Component
{
    Image? icon;
    Sprite? unlockedIcon;
    int _levelNumber;

    /// <summary>The first level in which the booster can be used.</summary>
    public int unlockFrom { get; init; } = 5;

    public Sprite? lockedIcon { get; init; } = Art.Get("ui/icon_lock");

    protected override void OnStart()
    {
        _levelNumber = LevelInPlay.Number;
        icon = Node.Find("Icon")?.Get<Image>();
        unlockedIcon = icon?.Sprite;
        OnEnable();
    }

    protected override void OnEnable()
    {
        if (icon == null || Node.Get<SUBoosterButton>() is not { } sub || Node.Get<Button>() is not { } button) return;
        bool isLocked = _levelNumber < unlockFrom, isChosen = SUBoosterButton.bag.Contains(sub.boosterItemId);
        icon.Sprite = isLocked ? lockedIcon : unlockedIcon;
        if (isLocked && isChosen) button.Click();
        button.Enabled = !isLocked;
        sub.selected.Active = !isLocked && isChosen;
        sub.unselected.Active = !isLocked && !isChosen;
    }
}

public static partial class Kit
{
    /// <summary>A tile that shows whether a start-up booster is chosen.</summary>
    public static SUBoosterButton AddStartUpBooster(this IHasNode parent, string id, string art)
    {
        var size = new Vector2(240);
        var tile = parent.AddElement(id, size, new TouchArea()).Node;
        var selected = tile.AddOrnament("Selected", "ui/tile_checked", size).Node;
        selected.Active = false;
        var unselected = tile.AddOrnament("Unselected", "ui/tile", size).Node;
        tile.AddOrnament("Icon", art, size * 0.75f);
        tile.Add(new Button());
        var selector =
            tile.Add(new SUBoosterButton { boosterItemId = id, selected = selected, unselected = unselected });
        tile.Add(new SUBoosterLocker());
        return selector;
    }
}
