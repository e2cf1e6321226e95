using TimerTimeType = Purlpaws.BaseTimer.TimerTimeType;

namespace Purlpaws;

/// <summary>The way to a timed event from a screen's edge: its title, its time left, a badge for a reward.</summary>
public class EventRibbonView : Component
{
    bool _showFinishTextOnExpire = true;
    BaseTimer? _timerInstance;
    string ownTitle = "";

    public event Action? OnRibbonClick;

    public Button _button { get; private set; } = null!;
    public Badge _badge { get; private set; } = null!;
    public LocalizedText _titleText { get; private set; } = null!;

    /// <summary>Null on a ribbon whose event has no end.</summary>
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

    /// <summary>Without a phrase, the ribbon's own title comes back.</summary>
    public void SetTitle(LocalizedString? titleKey)
    {
        _titleText.localizationKey = titleKey is { value.Length: > 0 } ? titleKey.localizationKey : ownTitle;
        _titleText.Refresh();
    }

    /// <summary>An event that is only announced can't be opened yet.</summary>
    public virtual void SetAnnounce(bool isAnnounce) => _button.Interactable = !isAnnounce;

    public void ShowBadge() => _badge.Show("!");
    public void HideBadge() => _badge.Show("");

    /// <summary>Hidden until <see cref="SetRibbonVisible"/>.</summary>
    internal static EventRibbonView Add(IHasNode parent, string name, string title, string icon) =>
        Add(new EventRibbonView(), parent, name, title, icon, hasTimer: true);

    /// <summary>Builds the parts that every kind of ribbon has.</summary>
    protected static T Add<T>(T ribbon, IHasNode parent, string name, string title, string icon, bool hasTimer)
        where T : EventRibbonView
    {
        var tile = parent.AddButton(name, Art.Get("ui/tile"), new(440, hasTimer ? 200 : 136));
        // One that is only announced is still to be read, over whatever lies on the map.
        tile.Look = Kit.FeltLook;
        tile.Node.Active = false;
        float titleY = hasTimer ? 38 : 4;
        tile.AddOrnament("Icon", icon.Contains('/') ? icon : $"ui/icon_{icon}", new(100)).At(-132, titleY);
        ribbon._titleText = tile.AddPhrase("Title", title, Theme.Tab with { Size = 44 }, new(262, 104)).At(52, titleY)
            .Node.Get<LocalizedText>()!;
        ribbon._timerAnchor = hasTimer ? tile.AddRect("Timer").At(0, -50).Node : null;
        ribbon._timerAnchor?.LocalScale = new Vector2(0.8f);
        (ribbon._button, ribbon._badge, ribbon.ownTitle) = (tile, tile.AddBadge(), title);
        tile.Node.Add(new ButtonClickSound());
        tile.Clicked += () => ribbon.OnRibbonClick?.Invoke();
        return tile.Node.Add(ribbon);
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
            _timerInstance = _timerAnchor.AddCountdown("Time");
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

    /// <inheritdoc cref="EventRibbonView.Add(IHasNode, string, string, string)"/>
    internal static new EventRibbonViewSurvey Add(IHasNode parent, string name, string title, string icon)
    {
        var ribbon = Add(new EventRibbonViewSurvey(), parent, name, title, icon, hasTimer: false);
        ribbon.prizeBox = ribbon.AddIcon("Prize", "coin", 88).At(190, -48).Node;
        return ribbon;
    }
}

/// <summary>A small sign that tells which event it shows.</summary>
public sealed class EventSignUI : Component
{
    public required TextProxy text { get; init; }

    public string eventName => text.Node.Get<LocalizedText>() is { } phrase
        ? Core.Get<LocalizationAssistant>()?[phrase.localizationKey] ?? "" : "";

    public Image? icon => Node.Get<Image>();
}

public static partial class Kit
{
    /// <summary>An event's name and picture as the map's ribbon has them, for a screen that is titled by its theme.
    /// </summary>
    public static EventSignUI AddEventSign(this IHasNode parent, string title, string icon)
    {
        const float iconSize = 84;
        var sign = parent.AddOrnament("Event", "ui/tag");
        var row = sign.MakeStack(Axis.Across, 0, new Edges(iconSize, Theme.Space.Normal, 0, 2))
            .WithMirroredPadding();
        row.AddOrnament("Icon", icon, new(iconSize)).Pinned(Anchor.Left, iconSize / 2 - 6).Mirrored();
        return sign.Node.Add(
            new EventSignUI { text = row.AddPhrase("Name", title, Theme.Number with { Size = 46 }) });
    }
}
