using System.Collections;

namespace Purlpaws;

/// <summary>One booster's place on the <see cref="CollectBoosterUI"/>.</summary>
/// <param name="iconTransformAnchor">Where the booster flies to, and how large it arrives.</param>
public sealed record BoosterUIEntry(string guid, Node iconTransform, Node iconTransformAnchor, Node backgroundTransform,
    Image ribbon, Image overlay, Skeleton icon, TextProxy counter, Image lockImg);

/// <summary>A tray of boosters that slides in to catch new ones. It only shows: they have been given before.</summary>
public sealed partial class CollectBoosterUI : AnimatedUI
{
    const int DefaultOrder = 25;
    const float Swing = -0.15f, CountedAt = 0.8f, PopTime = 0.2f, PopSize = 1.35f, DentSize = 0.8f;

    /// <summary>The amounts that are shown until the new boosters have landed, by item GUID.</summary>
    readonly Dictionary<string, int> _initialQuantityDict = new();

    public required IReadOnlyList<BoosterUIEntry> boosters { get; init; }
    public required TransformAnimator boostersPanelAnimator { get; init; }
    public required LocalizedString levelStr { get; init; }
    public Material? _disabledMaterial { get; init; }
    public Color _disabledColor { get; init; } = Color.White;

    /// <summary>The tray comes, but the booster waits.</summary>
    public bool paused { get; set; }

    public bool IsAnimating => boostersPanelAnimator.isAnimating;

    protected override bool IsUpdateOverlayOnShow => false;
    protected override bool IsUpdateOverlayOnHide => false;

    Canvas Sheet => Node.Get<Canvas>()!;

    public static void Format(TextProxy text, int count) => ItemCounter.Show(text, count);

    /// <summary>
    /// Sets how many of a booster there were before. Of several calls for one booster before the tray starts, the first
    /// counts.
    /// </summary>
    public void SetupInitialQuantity(string guid, int quantity)
    {
        _initialQuantityDict.TryAdd(guid, quantity);
        if (GetText(guid) is { } text) Format(text, quantity);
    }

    public void SetupInitialQuantity(Item item, int quantity) => SetupInitialQuantity(item.guid, quantity);

    public void Prepare(string sortingLayer) => Sheet.SortingLayer = sortingLayer;

    /// <summary>The tray takes the place of a panel's buttons, rather than coming from the screen's edge.</summary>
    public void StandIn(Node buttons)
    {
        foreach (var button in buttons.Children) button.GetOrAdd<CanvasGroup>().FadeTo(0, Theme.Motion.Quick);
        var tray = boostersPanelAnimator.Node;
        tray.SetParent(buttons, keepWorld: false);
        tray.Get<Image>()!.Sprite = Art.Get("ui/panel_inset");
        foreach (var part in (Node[])[tray, boostersPanelAnimator.start, boostersPanelAnimator.destination])
            part.Rect!.Pinned(Anchor.Center);
        Panel.SetRoom(buttons, traySize.Y, Theme.Motion.Normal);
        tray.PopIn(Theme.Motion.Quick);
    }

    /// <summary>Slides in, and lets the view fly to its place; the view is destroyed there.</summary>
    /// <param name="count">What the counter shows then.</param>
    /// <param name="autoDestroy">The tray leaves afterwards, and is destroyed.</param>
    public void Store(ItemView stored, int count, Action? onComplete, bool autoDestroy)
    {
        Show();
        StartRoutine(StoreCor(stored, count, onComplete, null, withAnim: true, autoDestroy));
    }

    /// <param name="withAnim">It has yet to slide in; <paramref name="onPanelShown"/> is told when it has.</param>
    /// <param name="setPanelOrder">The tray is drawn just behind the booster meanwhile.</param>
    /// <param name="ct">Takes everything to its end at once.</param>
    public IEnumerator StoreCor(ItemView stored, int count, Action? onComplete, Action? onPanelShown, bool withAnim,
        bool autoDestroy, string layer = DrawLayers.Popup, int sortingOrder = DefaultOrder, bool setPanelOrder = false,
        CancellationToken ct = default)
    {
        var sheet = Sheet;
        var usualOrder = (sheet.SortingLayer, sheet.SortingOrder);
        if (setPanelOrder) (sheet.SortingLayer, sheet.SortingOrder) = (layer, sortingOrder - 1);
        Fill(stored);
        if (withAnim) yield return boostersPanelAnimator.PlayCoroutine(onPanelShown, ct);
        while (paused) yield return null;

        yield return Fly(stored, layer, sortingOrder, ct);
        yield return Count(stored, count, layer, sortingOrder, ct);
        stored.Node.Destroy();
        if (autoDestroy)
        {
            yield return boostersPanelAnimator.PlayBackCoroutine(null, ct);
            HideAndDestroy(onComplete);
        }
        else
        {
            onComplete.SafeInvoke();
        }
        if (setPanelOrder) (sheet.SortingLayer, sheet.SortingOrder) = usualOrder;
        yield return null;
    }

    /// <summary>The tray's own object for anything that has no place on it.</summary>
    public Node GetAnchor(ItemView item, bool background) => Find(item.itemModelGuid) is not { } entry ? Node
        : background ? entry.backgroundTransform : entry.iconTransformAnchor;

    public void Fill(ItemView item) => Find(item.itemModelGuid)?.iconTransform.Active = true;

    public TextProxy? GetText(string guid) => Find(guid)?.counter;
    public TextProxy? GetText(ItemView item) => GetText(item.itemModelGuid);

    protected override void OnStart()
    {
        foreach (var entry in boosters) ShowAvailability(entry);
    }

    BoosterUIEntry? Find(string guid) => boosters.FirstOrDefault(entry => entry.guid == guid);

    void ShowAvailability(BoosterUIEntry entry)
    {
        int restriction = 0;
        bool isOpen = Core.Get<ItemDB>()?.IsItemAvailable(entry.guid, out restriction) ?? false;
        entry.ribbon.Node.Active = entry.lockImg.Node.Active = entry.overlay.Node.Active = !isOpen;
        entry.counter.Node.Parent!.Active = isOpen;
        if (!isOpen)
        {
            entry.ribbon.Node.GetAllBelow<TextProxy>().ForEach(
                text => text.Say(levelStr.localizationKey, restriction + 1));
            (entry.icon.Material, entry.icon.Color) = (_disabledMaterial, _disabledColor);
        }
        if (!_initialQuantityDict.TryGetValue(entry.guid, out int quantity) && Core.Get<Inventory>() is { } owned)
            quantity = owned.GetBoostersCount(owned.GetBoosterType(entry.guid));
        Format(entry.counter, quantity);
    }

    IEnumerator Fly(ItemView stored, string layer, int order, CancellationToken ct)
    {
        var (look, item, target) = (UIConfig.BoosterGenericFlyAnim, stored.Node, GetAnchor(stored, background: false));
        SortingLayers.MoveAll(item, layer);
        SortingLayers.ShiftOrderOfAll(item, order);
        if (PoolManager.GetParticles("fx-moves-fly", item.Position) is { } trail)
        {
            Raise(trail.Node, layer, order - 1);
            Carry(trail.Node);
        }
        Carry(item).Completed(() => item.Active = false);
        new Sequence()
            .Append(item.ScaleTo(look.scale_02, look.scaleDuration_01).WithEase(look.scaleEase_01))
            .Append(item.ScaleTo(target.LocalScale.X, look.duration - look.scaleDuration_01)
                .WithEase(look.scaleEase_02))
            .LivingWith(item).WithCancellation(ct);
        yield return new WaitForSecondsCts(CountedAt * look.duration, ct);

        Tween Carry(Node node) =>
            node.DOParabola(target.Position, Swing, look.duration).WithEase(look.ease).WithCancellation(ct);
    }

    IEnumerator Count(ItemView stored, int count, string layer, int order, CancellationToken ct)
    {
        if (Find(stored.itemModelGuid) is not { } entry) yield break;
        Format(entry.counter, count);
        var popping = Pop(entry.counter.Node.Parent!, PopSize);
        if (PoolManager.GetParticles("fx-target-hit", entry.backgroundTransform.Position) is { } burst)
        {
            Raise(burst.Node, layer, order);
            Pop(entry.iconTransformAnchor.Parent!, DentSize).Completed(burst.Release);
            yield return new WaitForSecondsCts(0.6f * (burst.Node.Get<Particles>()?.Duration ?? PopTime), ct);
        }
        yield return popping;

        Tween Pop(Node node, float size) => node.ScaleTo(size, PopTime).Loops(2, yoyo: true).WithCancellation(ct);
    }

    static void Raise(Node effect, string layer, int order)
    {
        SortingLayers.MoveAll(effect, layer);
        SortingLayers.SetOrderOfAll(effect, order);
    }
}
