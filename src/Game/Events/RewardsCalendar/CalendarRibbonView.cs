/*
 * Shows the calendar's badge on the map. Show reads the logic's state, hides the badge if there is
 * nothing to show, and otherwise sets the countdown, the announced or active look, the picture and
 * the skin. The picture loads in the background while a loader stands in its place, and its handle
 * is kept until another picture replaces it or the badge is destroyed. When the countdown ends,
 * the calendar's logic is told to refresh. Badges have to come from Add, which fills the node
 * fields that the other methods rely on.
 */
using Purlpaws.DLC;

namespace Purlpaws.RewardsCalendar;

/// <summary>The calendar's badge on the map, with the bow and the picture that the calendar names.</summary>
public sealed class CalendarRibbonView : EventRibbonView
{
    internal const string Icon = "RewardsCalendarIcon";

    const string _announceAnimation = "announce", _activeAnimation = "active";

    /// <summary>
    /// Cancelled in OnDestroy, so that a load still running ends with the badge.
    /// </summary>
    readonly CancellationTokenSource _cts = new();

    Node _announceText = null!, _loader = null!, _iconObj = null!;
    Skeleton _ribbon = null!;
    AssetHandle<Template>? _iconLoadHandle;
    /// <summary>
    /// The key last asked for, not the picture on screen: it is set before the load starts, so
    /// calling Show again with the same key meanwhile doesn't load it twice.
    /// </summary>
    string? shownIcon;

    /// <summary>Counts down to the calendar's end, or to its start while it is only announced.</summary>
    public void Show(RewardsCalendarLogic logic)
    {
        // Besides a calendar that may be shown, its content has to be ready; a missing Resolver
        // counts as not ready.
        if (logic.state is not { model: { } model, isAnnouce: var isAnnounced } || !logic.CanShowRibbon()
            || Core.GetOrDefault<Resolver>() is not { IsCalendarContentReady: true })
        {
            SetRibbonVisible(false, null);
            return;
        }
        var until = isAnnounced ? model.StartTime : model.EndTime;
        // At the very moment of the start or the end the badge is already hidden, since the
        // comparison is strict.
        SetRibbonVisible(UnbiasedTime.Now < until, until);
        SetAnnounce(isAnnounced);
        // Not awaited: the skin is set while the picture is still on its way.
        LoadIcon(model.mapRibbonRef).Forget();
        SetSkin(model.ribbonSkinName);
    }

    public override void SetAnnounce(bool isAnnounce)
    {
        base.SetAnnounce(isAnnounce);
        _announceText.Active = isAnnounce;
        _iconObj.GetOrAdd<CanvasGroup>().Alpha = isAnnounce ? 0.5f : 1;
        string clip = isAnnounce ? _announceAnimation : _activeAnimation;
        if (_ribbon.Play(clip, loop: true) == null)
            GameLogger.Warn("[RewardsCalendar] Ribbon - Can't set animation {0}", clip);
    }

    public void SwitchLoading(bool isLoading) => (_loader.Active, _iconObj.Active) = (isLoading, !isLoading);

    public async Task LoadIcon(string? iconRef)
    {
        if (iconRef == shownIcon) return;
        shownIcon = iconRef;
        SwitchLoading(true);
        var (handle, icon) = await AddressableHelper.LoadComponent<UIRect>(iconRef, _cts);
        // The badge may have been destroyed during the load, and its nodes must not be touched
        // then.
        if (!this.IsAlive()) return;
        // Has to come before the new picture is attached, because it destroys all children of the
        // picture's node. The old handle is released here as well, before the field takes the new
        // one.
        ReleaseIcon();
        _iconLoadHandle = handle;
        icon?.Node.SetParent(_iconObj, keepWorld: false);
        SwitchLoading(false);
    }

    public void SetSkin(string? skinName)
    {
        // Here a result other than null means failure, while for Play in SetAnnounce null does.
        if (_ribbon.TrySetSkin(skinName ?? "") != null)
            GameLogger.Warn("[RewardsCalendar] Ribbon - Can't set skin {0}", skinName);
    }

    /// <inheritdoc cref="EventRibbonView.Add(IHasNode, string, string, string, string)"/>
    internal static CalendarRibbonView Add(IHasNode parent, string name)
    {
        var ribbon =
            Add(new CalendarRibbonView(), parent, name, "map/ribbon_calendar", "clock", "purple", hasTimer: true);
        // The badge's ordinary icon serves as the loader, and SwitchLoading shows either it or the
        // picture's node.
        ribbon._loader = ribbon.Part<Image>("Icon").Node;
        ribbon._iconObj = ribbon.AddRect("Picture").Off().At(Anchor.Top, 0, IconY).Node;
        ribbon._ribbon = ribbon.AddRect("Bow").At(Anchor.Top, 0, -12).Node
            .Add(new Skeleton { Data = SkeletonData.Get("calendar/bow") });
        ribbon._ribbon.Scaled(0.3f);
        // On the badge: without it, the countdown would be taken for the time that is left.
        ribbon._announceText = ribbon
            .AddPhrase("Soon", "calendar/soon", Theme.Number with { Size = 36 }, new(Size + 10, 60))
            .At(Anchor.Top, 0, IconY).Off().Node;
        return ribbon;
    }

    /// <summary>
    /// The node carries a UIRect because LoadIcon asks for that component. CalendarRounds writes
    /// the same Icon key into each calendar's mapRibbonRef.
    /// </summary>
    internal static Node BuildIcon() => new Node(Icon).Add(new UIRect { Size = new(100) }).Node
        .Add(new Image { Sprite = Art.Get("calendar/icon") }).Node;

    protected override void OnTimeExpired()
    {
        base.OnTimeExpired();
        // The countdown may have run to the start and not the end, so the logic has to find out
        // what state comes next.
        Core.GetOrDefault<RewardsCalendarLogic>()?.Refresh();
    }

    protected override void OnDestroy()
    {
        _cts.Cancel();
        ReleaseIcon();
    }

    void ReleaseIcon()
    {
        if (_iconLoadHandle is { IsValid: true }) _iconLoadHandle.Release();
        // When the badge is destroyed, the picture's node may already be gone.
        if (_iconObj.IsAlive()) Helpers.DestroyTransformChilds(_iconObj);
    }
}
