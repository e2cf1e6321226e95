using System.Collections;

namespace Purlpaws;

/// <summary>
/// A row that has no quest and leads to an event. While it is in view it counts down to that event's end.
/// </summary>
public abstract class EventQuestCellLayout : QuestCellLayout
{
    Routine? _updateRoutine;

    protected EventQuestCellLayout(QuestCellParts parts, string picture, string titleKey) : base(parts)
    {
        parts._questImageParentLarge.AddOrnament("Picture", picture, new(QuestTargetView.Size)).KeepsShape = true;
        parts._header.text = GetLocalizedValue(titleKey);
        parts._loadingRoot.Active = parts._progressRoot.Active = parts._rewardRoot.Active = false;
        parts.AddNote("About", $"{titleKey}/about").Fill(new Edges(0, 90, 0, 0));
        parts._letsGoButton.Node.SetParent(parts._contentRoot, keepWorld: false);
        parts._letsGoButton.At(QuestCellParts.RewardX, 42);
        parts._timerParent.At(Anchor.Bottom, QuestCellParts.RewardX - 50, 68).Scaled(0.72f);
    }

    /// <summary>The end of the event by the server's clock; null while none runs.</summary>
    protected abstract DateTime? End { get; }

    public override void Setup(
        int openingLevel, bool isActive, bool isNew, bool isMet, OverrideData overrideData, bool updateSize)
    {
    }

    protected override void UiOnPlayClick() => OnIconClick();

    protected override void ContentOnBecameVisible() => _updateRoutine ??= StartRoutine(CountDown());

    protected override void ContentOnBecameInvisible()
    {
        _updateRoutine?.Stop();
        _updateRoutine = null;
    }

    IEnumerator CountDown()
    {
        if (_timer == null && End is { } end) CreateTimer(end, BaseTimer.TimerTimeType.ServerTime);
        // At least one frame: the list that has just told this row is still going through its rows.
        do yield return null;
        while (UnbiasedTime.ServerTime <= End);
        onAutoDestroy?.Invoke();
    }
}

public sealed class FashionWeekQuestCellLayout(QuestCellParts parts)
    : EventQuestCellLayout(parts, "contest/icon", "quest/tab/contest")
{
    internal static IFashionWeekData? Week => Core.GetOrDefault<IFashionWeekController>()?.ActiveFashionWeek;

    protected override DateTime? End => Week?.End;

    public override void Setup(
        int openingLevel, bool isActive, bool isNew, bool isMet, OverrideData overrideData, bool updateSize)
    {
        if (Week is { } week) Parts._header.text = week.Title.value;
    }

    protected override void OnIconClick() => UiOnFashionWeekClick();
}

public sealed class GoldenFishesQuestCellLayout(QuestCellParts parts)
    : EventQuestCellLayout(parts, "board/chips/golden_fish", "quest/tab/golden_fishes")
{
    protected override DateTime? End => Core.GetOrDefault<GoldenFishesController>()?.ActiveGoldenFishes?.End;

    protected override void OnIconClick() => Core.GetOrDefault<GoldenFishesController>()?.ShowGoldenFishesLeaderboard();
}
