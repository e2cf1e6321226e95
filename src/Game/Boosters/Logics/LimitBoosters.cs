using System.Collections;

namespace Purlpaws;

/// <summary>A booster that lets the level last longer, as soon as the board is quiet.</summary>
public abstract class LimitBooster : IBoosterLogic
{
    protected abstract void Extend();

    protected override IEnumerator Logic()
    {
        yield return Session.WaitChipsStableTime(QuietTime);
        Session.EventCounter();
        Extend();
        UIEvents.Select(null);
        Session.ChangeState(SessionAssistant.State.Field);
        Session.EventCounter();
    }
}

public sealed class BoosterClock : LimitBooster
{
    /// <summary>The added time, in seconds.</summary>
    public float timeBonus { get; init; } = 15;

    public override BoosterType boosterType => BoosterType.Clock;

    protected override void Extend() => Session.timeLeft += timeBonus;
}

public sealed class BoosterMoves : LimitBooster
{
    public int movesBonus { get; init; } = 15;

    public override BoosterType boosterType => BoosterType.ExtraMoves;

    protected override void Extend() => Session.movesCount += movesBonus;
}
