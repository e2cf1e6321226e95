namespace Sorrel;

/// <summary>What things are worth on one level, see <see cref="Match3PotentialsMap"/>.</summary>
public readonly record struct Potential(int target, int chip, int fish, int bomb, int bird, int multicolor, int thimble,
    int duck, int extraMoves, int stone, int blockLevel, int beadboxColor, int basketSpawnMultiplier,
    int pinCushionColor, int sidePillow, int SideHiddenObject)
{
    /// <summary>Two specials together are worth more than each by itself.</summary>
    public const int MixMultiplier = 3;

    public int cross => target;
}
