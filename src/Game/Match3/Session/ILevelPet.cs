namespace Purlpaws;

/// <summary>What the board has to know of the pet beside it, which waits for its plate and lends its paw.</summary>
public interface ILevelPet : IHasNode
{
    /// <summary>The pet's figure; null until it is loaded.</summary>
    CatSpineView? catSpineView { get; }

    void PlayEmoji(CatEmoji emotion, bool force = false, Action? done = null);
    void Meow();
    void LookAtBowl(bool looks);
    void BowlIsFull();
}
