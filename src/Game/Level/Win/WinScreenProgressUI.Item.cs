using System.Collections;

namespace Purlpaws;

// The thing to win, at the end of the bar: it wags, tries on colours while it is not knitted, and is handed over.
public sealed partial class WinScreenProgressUI
{
    const float ItemSize = 290, YarnScale = 0.8f;

    static readonly string[] _colorSlotNames = ["layer_1", "layer_2", "layer_3"];

    Item? _item;
    ItemView? _view;
    bool isShown;

    /// <summary>The item's knitted layers, each with the slot that gives it its colour.</summary>
    List<(SpriteRenderer Layer, SkeletonSlot Slot)> tinted = [];

    public required Node _clothParent { get; init; }

    /// <summary>An invisible figure, whose slots have the tints for the garment's layers.</summary>
    public required Skeleton _clothesAnim { get; init; }

    /// <summary>Dims all but the item while that is handed over.</summary>
    public required CanvasGroup _backgroundFader { get; init; }

    public Vector2? ClothItemWorldPosition => _view.Alive()?.Node.Position;

    /// <summary>A garment comes to the middle, for the pet to put on; anything else drops away.</summary>
    public IEnumerator PlayClaimAnimation()
    {
        Tweens.Kill(_progressGroup);
        if (_view == null)
        {
            yield return _progressGroup.FadeTo(0, 0.3f);
        }
        else if (_item is { clothesType: not ClothesType.NotClothes })
        {
            _clothParent.ScaleTo(ItemPlacements.Chest.X / ItemSize, 0.3f).WithEase(Ease.OutBack);
            _clothParent.MoveTo(Vector2.Zero, 0.4f).WithEase(Ease.InOutQuad);
            (_backgroundFader.Alpha, _backgroundFader.Node.Active) = (0, true);
            _backgroundFader.FadeTo(1, 0.3f);
            _progressGroup.FadeTo(0, 0.4f);
            yield return Wait.Seconds(0.3f);
        }
        else
        {
            _progressGroup.FadeTo(0, 0.4f).After(0.2f);
            yield return HelpersUI.TossAway(
                _clothParent, 1.3f, _clothParent.Position - new Vector2(0, Screen.Height + 1000));
        }
    }

    public void HideMilestoneRewardFader() =>
        _backgroundFader.FadeTo(0, 0.5f).Completed(() => _backgroundFader.Node.Active = false);

    protected override void OnFrame()
    {
        if (_isFading) return;
        foreach (var (layer, slot) in tinted) layer.Color = slot.Tint;
    }

    async Task CreateClothItem()
    {
        _item = RewardPictures.Find(_clothGuid);
        if (_isMilestoneTarget && _item?.itemTag is ItemTag.CoilItem or ItemTag.PatternItem)
            _clothParent.LocalScale = new Vector2(YarnScale);
        _view = await PlaceItem(_item);
        if (_view != null && _milestoneRewardCount.Node.Active)
        {
            // Both have to fit into the medallion.
            _view.Node.LocalPosition = new Vector2(0, 42);
            _view.Node.LocalScale *= 0.68f;
        }
        // A tap may have brought the panel before its item.
        if (isShown && this.IsAlive()) PresentItem();
    }

    Task<ItemView?> PlaceItem(Item? item, InventoryItem? owned = null) => RewardPictures.Place(
        item, EItemPartViewMode.VictoryScreen, _clothParent, ItemSize, DestroyToken, owned);

    void PresentItem()
    {
        if (_view is not { Node: var item } view) return;
        Tweens.After(1.1f, static () => AudioAssistant.Shot("EffectRainbow"), Clock.Unscaled).LivingWith(this);
        var scale = item.LocalScale;
        new Sequence()
            .Append(Swing(item.TurnLocalTo(7, 0.2f))).Append(Swing(item.TurnLocalTo(-4, 0.4f)))
            .Append(Swing(item.TurnLocalTo(0, 0.1f)))
            .Insert(0, Swing(item.ScaleTo(scale * 1.05f, 0.6f))).Insert(0.6f, Swing(item.ScaleTo(scale, 0.3f)))
            .After(1.1f).LivingWith(item);
        if (_item?.knittingSettings.values is [_, ..] layers) TryOnColours(view, layers);

        static Tween Swing(Tween tween) => tween.WithEase(Ease.InOutSine);
    }

    void TryOnColours(ItemView view, List<KnittingSettings.Entry> layers)
    {
        _clothesAnim.Node.Active = true;
        var parts = layers.Select(layer => view.GetItemPart(layer.LayerNameTrimmed)).OfType<ItemPartView>().ToList();
        // Any yarn will do: without one, a layer is drawn pale.
        foreach (var part in parts)
            part.SetColor(ChipColor.Purple, forceBackLayer: false, animate: false, isPreviewMode: false);
        var pictures = parts.Select(static part => part.partRenderer).OfType<SpriteRenderer>().ToList();
        tinted = [.. pictures.Zip(_colorSlotNames.Select(_clothesAnim.Slot).OfType<SkeletonSlot>())];
        if (_isOneLeft) _clothParent.AddRect("Shine").Node.Add(new Particles(_shineParticles));
    }
}
