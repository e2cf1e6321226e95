namespace Purlpaws;

/// <summary>One piece's hold on the gravity of the whole board. It counts once, however often it is taken.</summary>
public struct GravityHold
{
    bool isTaken;

    public void Take()
    {
        if (isTaken || Core.GetOrDefault<SessionAssistant>() is not { } session) return;
        isTaken = true;
        session.BlockGravity();
    }

    public void LetGo()
    {
        if (!isTaken) return;
        isTaken = false;
        Core.Map<SessionAssistant>(static session => session.AllowGravity());
    }
}
