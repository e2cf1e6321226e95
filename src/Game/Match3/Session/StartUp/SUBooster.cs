using System.Collections;
using Purlpaws.Pooling;
using Sorrel.Utils;

namespace Purlpaws;

/// <summary>A start-up booster at work: it acts in rounds, spread evenly over the level's moves or time.</summary>
public abstract class SUBooster(string id, int rounds) : Component
{
    public const string Bombs = "bombs", Rainbow = "rainbow", Ladybird = "ladybird";

    const float QuietTime = 0.3f;

    internal static void Register()
    {
        Templates.Register("SUBoosterBombs", static () => new Node("SUBoosterBombs"));
        Add<SUBoosterRainbow>();
        Add<SUBoosterLadybird>();

        static void Add<T>() where T : SUBooster, new() =>
            Templates.Register(typeof(T).Name, static () => new Node(typeof(T).Name).Add<T>().Node);
    }

    protected override void OnStart()
    {
        // The profile has no stock of these boosters to take one from.
        GameLogger.Error("Core.Get<ProfileAssistant>().userProfile[\"{0}\"]--;", id);
        SUBoosterButton.bag.Remove(id);
        if (Core.Get<SessionAssistant>() is { } session) StartRoutine(Work(session));
    }

    protected virtual void Act(SessionAssistant session) { }

    IEnumerator Work(SessionAssistant session)
    {
        for (int left = rounds - 1; left >= 0; left--)
        {
            yield return Utils.WaitFor(session.CanIWait, QuietTime);
            Act(session);
            while (rounds * session.GetResource() >= left) yield return null;
        }
        Node.Destroy();
    }
}

/// <summary>The rainbow booster: uses up the player's choice, and places nothing.</summary>
public sealed class SUBoosterRainbow() : SUBooster(Rainbow, rounds: 4);

/// <summary>Sends ten birds down on the board, one by one.</summary>
public sealed class SUBoosterLadybird() : SUBooster(Ladybird, rounds: 10)
{
    /// <summary>How many cells above the board's top edge the birds start.</summary>
    const int StartHeight = 2;

    protected override void Act(SessionAssistant session)
    {
        if (LevelInPlay.Profile is not { } level) return;
        var color = level.GetNextOnUpdateConfig(ChipType.SimpleChip, canSpawnChips: true).color;
        if (PoolManager.GetChip(ChipType.Bird, color) is not { } flier) return;
        flier.SetDynamicColor(color);
        flier.Node.Position = ProjectParameters.SlotOffset
            * new Vector2(RandomSource.Shared.Range(-0.5f, 0.5f) * level.width, level.height * 0.5f + StartHeight);
        // A special survives the board event that has made it.
        session.EventCounter();
        flier.DestroyChip();
    }
}
