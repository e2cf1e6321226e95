namespace Purlpaws;

// A level can't be resumed. What was paid for it and not played yet is the player's again when the level is left, or
// the window closes.
public sealed partial class Game
{
    Action? undoPurchase;
    int scoreAtPurchase;

    protected override void OnEnable() => Device.Quitting += ReturnUnplayed;
    protected override void OnDisable() => Device.Quitting -= ReturnUnplayed;

    void NotePurchase(Action undo) => (undoPurchase, scoreAtPurchase) = (undo, Session.score);

    internal void ReturnUnplayed()
    {
        // Whatever the player does on the board brings points.
        if (Core.GetOrDefault<SessionAssistant>() is { IsTargetRoutineOver: false } session
            && session.score == scoreAtPurchase)
            undoPurchase?.Invoke();
        undoPurchase = null;
    }
}
