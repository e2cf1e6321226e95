using TimerTimeType = Purlpaws.BaseTimer.TimerTimeType;

namespace Purlpaws;

/// <summary>
/// The way to a timed event from a screen's edge: a round badge with its time left below, and a mark for a reward. Its
/// title comes out when the pointer is on it.
/// </summary>
public class EventRibbonView : Component, IPointerEnter, IPointerExit
{
    /// <summary>The badge's width. It is as high, and its time reaches a little lower.</summary>
    internal const float Size = 148;

    const float TimeOverhang = 34;

    /// <summary>The middle of the badge's face, from its upper edge.</summary>
    protected const float IconY = -72;

    protected const float IconSize = 108;

    bool _showFinishTextOnExpire = true;
    BaseTimer? _timerInstance;
    string ownTitle = "";
    Image plate = null!;

    public event Action? OnRibbonClick;

    public Button _button { get; private set; } = null!;
    public Badge _badge { get; private set; } = null!;
    public LocalizedText _titleText { get; private set; } = null!;

    /// <summary>The place of the countdown; null on a ribbon whose event has no end.</summary>
    public Node? _timerAnchor { get; private set; }

    public LocalizedString _timerFinishedText { get; init; } = new() { localizationKey = "ui/fw_timer/finished_label" };

    /// <param name="endTime">Null for an event that is over.</param>
    public void SetRibbonVisible(bool isVisible, DateTime? endTime, TimerTimeType timeType = TimerTimeType.Now,
        bool showFinishTextOnExpire = true)
    {
        _showFinishTextOnExpire = showFinishTextOnExpire;
        Node.Active = isVisible;
        if (isVisible) SetUpCountdown(endTime, timeType);
    }

    /// <summary>Sets the title; null brings back the ribbon's own.</summary>
    public void SetTitle(LocalizedString? titleKey)
    {
        _titleText.localizationKey = titleKey is { value.Length: > 0 } ? titleKey.localizationKey : ownTitle;
        _titleText.Refresh();
    }

    /// <summary>An event that is only announced can't be opened yet.</summary>
    public virtual void SetAnnounce(bool isAnnounce) => _button.Interactable = !isAnnounce;

    public void ShowBadge() => _badge.Show("!");
    public void HideBadge() => _badge.Show("");

    public void OnPointerEnter(PointerEvent pointer) => ShowTitle();

    public void OnPointerExit(PointerEvent pointer) => plate.PopOut();

    internal void ShowTitle()
    {
        plate.Node.Active = true;
        plate.PopIn();
    }

    /// <summary>Hidden until <see cref="SetRibbonVisible"/>.</summary>
    /// <param name="color">A palette of the art, for the rim.</param>
    internal static EventRibbonView Add(IHasNode parent, string name, string title, string icon, string color) =>
        Add(new EventRibbonView(), parent, name, title, icon, color, hasTimer: true);

    /// <summary>Builds the parts that every kind of ribbon has.</summary>
    protected static T Add<T>(
        T ribbon, IHasNode parent, string name, string title, string icon, string color, bool hasTimer)
        where T : EventRibbonView
    {
        var badge = parent.AddElement(name, new(Size, Size + (hasTimer ? TimeOverhang : 0)), new Button());
        badge.Face = badge.AddImage("Badge", Art.Get($"ui/event@{color}")).WithPivot(Anchor.Top).At(Anchor.Top);
        // The ribbon of an event that is only announced has to be readable, too, over whatever lies on the map.
        badge.Look = Kit.FeltLook;
        badge.Node.Active = false;
        badge.AddOrnament("Icon", icon.Contains('/') ? icon : $"ui/icon_{icon}", new(IconSize))
            .At(Anchor.Top, 0, IconY);
        if (hasTimer) ribbon._timerAnchor = badge.AddRect("Timer").At(Anchor.Bottom, 0, 28).Node;

        var plate = badge.AddOrnament("Plate", "ui/tag").WithPivot(Anchor.Left).At(Anchor.TopRight, 10, IconY);
        var words = plate.MakeStack(Axis.Down, 0, new Edges(Theme.Space.Normal, Theme.Space.Normal, 10, 14));
        ribbon._titleText = words.AddPhrase("Title", title, Theme.Number with { Size = 48 }).Node.Get<LocalizedText>()!;
        ribbon._titleText.Node.Get<Label>()!.Wraps = false;
        ribbon.plate = plate.Off();

        (ribbon._button, ribbon.ownTitle) = (badge, title);
        ribbon._badge = badge.AddBadge();
        ribbon._badge.At(Anchor.TopRight, 14, -24);
        badge.Node.Add(new ButtonClickSound());
        badge.Clicked += () => ribbon.OnRibbonClick?.Invoke();
        return badge.Node.Add(ribbon);
    }

    protected virtual void OnTimeExpired()
    {
        if (_showFinishTextOnExpire) _timerInstance?.Setup(_timerFinishedText);
    }

    void SetUpCountdown(DateTime? endTime, TimerTimeType timeType)
    {
        if (!UnbiasedTime.Synced || _timerAnchor == null) return;
        if (_timerInstance == null)
        {
            _timerInstance = _timerAnchor.AddBriefCountdown("Time");
            _timerInstance.OnTimeExpired += OnTimeExpired;
        }

        var now = timeType == TimerTimeType.ServerTime ? UnbiasedTime.ServerTime : UnbiasedTime.Now;
        if (endTime >= now) _timerInstance.Setup(endTime.Value, type: timeType);
        else _timerInstance.Setup(_timerFinishedText);
    }
}

/// <summary>The ribbon of a survey. It has no countdown, and shows a box if the answers are paid.</summary>
public sealed class EventRibbonViewSurvey : EventRibbonView
{
    public Node? prizeBox { get; private set; }

    public void SetPrizeBoxVisible(bool visible) => prizeBox?.Active = visible;

    /// <inheritdoc cref="EventRibbonView.Add(IHasNode, string, string, string, string)"/>
    internal static new EventRibbonViewSurvey Add(IHasNode parent, string name, string title, string icon, string color)
    {
        var ribbon = Add(new EventRibbonViewSurvey(), parent, name, title, icon, color, hasTimer: false);
        ribbon.prizeBox = ribbon.AddIcon("Prize", "coin", 68).At(Anchor.BottomRight, -26, 26).Node;
        return ribbon;
    }
}
