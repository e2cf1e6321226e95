using System.Collections;

namespace Purlpaws;

/// <summary>
/// The garment that a level is about, on a stand or on a pillow beside its button. It has the player's own yarns once
/// it is knitted, and those of the stand's figure before. Once its pattern is there, a tap leads to knitting.
/// </summary>
public sealed partial class MapClothes : Component
{
    const string _itemSlotName = "clothes";

    /// <summary>The slots of the animation whose tints colour the garment's layers, in order.</summary>
    static readonly string[] _colorSlotNames = ["color_0", "color_1", "color_2"];

    int _activeSortOrder = 150, _passiveSortOrder = 170, _level;
    bool _withMovement, _active;
    Item? _item;

    /// <summary>A figure without pictures, which only moves the garment and colours it.</summary>
    public required Skeleton _animation { get; init; }

    public required Skeleton _backAnimation { get; init; }
    public required Drawable _spokesRenderer { get; init; }
    public required Node _itemContainer { get; init; }

    public void OverrideOrder(int newActiveOrder, int newPassiveOrder) =>
        (_activeSortOrder, _passiveSortOrder) = (newActiveOrder, newPassiveOrder);

    /// <param name="active">The level is won, or the pattern is there; only then does it answer taps.</param>
    /// <param name="right">It stands right of its button.</param>
    /// <param name="withMovement">It hangs on the stand; otherwise it lies on a pillow.</param>
    public Task Init(Item? item, bool active, bool right, int level, bool withMovement)
    {
        string clip = $"clothes_{(active ? "active" : "passive")}_{(right ? "right" : "left")}";
        foreach (var figure in (Skeleton[])[_animation, _backAnimation])
        {
            figure.StartClip = clip;
            figure.Initialize();
        }
        _backAnimation.Node.Active = _spokesRenderer.Node.Active = withMovement;
        Node.Get<Collider>()?.Enabled = withMovement;
        (_item, _level, _active, _withMovement) = (item, level, active, withMovement);
        FollowStand();
        return LoadItem();
    }

    internal static Node Build()
    {
        var root = MapParts.Root("MapClothes");
        root.AddTapArea(new Vector2(300, 380), y: 190);
        var (stand, motion) = (AddFigure("Stand"), AddFigure("Motion"));
        motion.Slot("stand")?.IsHidden = true;
        var needles = new Node("Needles", root).Add(new BoneFollower { Skeleton = stand, Bone = "needles" });
        return root.Add(new MapClothes
        {
            _animation = motion,
            _backAnimation = stand,
            _spokesRenderer = needles.Node.AddMapPicture("Picture", "stand_needles", MapParts.RewardOrder - 1, 0, -130),
            _itemContainer = new Node("Garment", root) { LocalScale = new Vector2(0.56f) },
        }).Node;

        Skeleton AddFigure(string name) => new Node(name, root)
            .Add(new Skeleton { Data = SkeletonData.Get("map/stand"), SortingOrder = MapParts.StandOrder });
    }

    protected override void OnCall(string operation, object? with)
    {
        if (operation == MapView.ClickCall) OnClick();
    }

    async Task LoadItem()
    {
        if (_item is not { } item || await LoadView(item) is not { } view) return;
        view.Node.SetParent(_itemContainer, keepWorld: false);
        view.Setup(item, item.itemTag == ItemTag.KnittingItem ? EItemPartViewMode.MapView : EItemPartViewMode.CatView);
        Helpers.SetRendererLayerAndOrder(view.Node, DrawLayers.Default, _active ? _activeSortOrder : _passiveSortOrder);
        view.Node.SetLayerRecursively(MapParts.Layer);

        if (Core.GetOrDefault<Inventory>()?.GetItemWithParamsByBaseGUID(item.guid) is { } knitted)
        {
            _animation.Enabled = false;
            await view.SetupViewParams(knitted.itemViewParams);
            return;
        }
        var layers = item.knittingSettings.GetLayerNames().Select(name => view.GetItemPart(name)).ToList();
        var colors = _colorSlotNames.Select(_animation.Slot).OfType<SkeletonSlot>().ToList();
        foreach (var spare in colors.Skip(layers.Count)) spare.Empty();
        StartRoutine(Animate(layers, colors));
    }

    /// <summary>The copy gives the item's asset back when it is destroyed.</summary>
    async Task<ItemView?> LoadView(Item item)
    {
        try
        {
            if (await ItemLease.Load(item, DestroyToken) is { } view) return view;
        }
        catch (OperationCanceledException)
        {
            return null;
        }
        catch (InvalidOperationException error)
        {
            EngineLog.Exception(error, this);
        }
        EngineLog.Error("Unable to load prefab");
        return null;
    }

    IEnumerator Animate(List<ItemPartView?> layers, List<SkeletonSlot> colors)
    {
        while (true)
        {
            FollowStand();
            for (int i = 0; i < layers.Count && i < colors.Count; i++) layers[i]?.SetColor(colors[i].Tint);
            yield return null;
        }
    }

    void FollowStand()
    {
        if (_withMovement && _animation.Slot(_itemSlotName)?.Bone is { } hanger)
            (_itemContainer.Position, _itemContainer.LocalRotation) = (hanger.Position, hanger.Turn);
    }
}
