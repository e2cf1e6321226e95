namespace Purlpaws;

public sealed partial class FieldAssistant
{
    /// <summary>The cells of the level with the chips that they start with.</summary>
    public Field? field { get; private set; }

    /// <summary>The board is ready, the session not yet begun.</summary>
    public event Action? onFieldCreated;

    /// <summary>Builds <see cref="Game.CurrentLevel"/> and starts its session; nothing while it does so already.</summary>
    public void StartLevel()
    {
        onFieldCreated?.Invoke();
        throw new NotImplementedException();
    }

    /// <summary>Lets the next thing out of a cell's list: an obstacle gets the rest of the list as what it holds.
    /// The list is changed; false if nothing came.</summary>
    /// <param name="notify">Tell the level of a new chip.</param>
    public bool Spawn(int2 coord, List<LevelSpawnIdentity> spawnList, bool notify) => throw new NotImplementedException();

    /// <summary>Gives the whole board back to the pools.</summary>
    public void ReleaseField() => throw new NotImplementedException();
}
