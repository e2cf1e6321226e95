namespace Purlpaws;

/// <summary>One requirement of a quest, measured as a progress toward a target.</summary>
public interface ICondition
{
    /// <summary>Raised after every change of the progress, also while the condition is stopped.</summary>
    event Action<ICondition>? onUpdate;

    /// <summary>Raised after <see cref="onUpdate"/>, if the condition is met then.</summary>
    event Action<ICondition>? onComplete;

    void Start();

    /// <param name="ignoreReset">Keeps the progress in spite of <see cref="resetOnStop"/>.</param>
    void Stop(bool ignoreReset = false);

    /// <summary>Sets the progress back to 0; true if that changed anything.</summary>
    bool Reset();

    /// <summary>Resets the quests that the condition names; true if that changed anything.</summary>
    bool ResetChildren();

    /// <summary>Prepares the progress for the next round of a repeating quest.</summary>
    void Repeat();

    /// <summary>Takes over a saved progress as it is, without raising events.</summary>
    void LoadProgress(int progress);

    bool isMet { get; }
    int currentProgress { get; set; }
    int targetProgress { get; set; }
    bool resetOnStop { get; set; }

    /// <summary>Reads the game's state again.</summary>
    void ForceCheck();

    /// <summary>The other one asks for the same thing, however far each is.</summary>
    bool LogicalEquals(ICondition? c);
}
