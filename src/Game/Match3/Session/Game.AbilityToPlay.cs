using Purlpaws.Abilities;

namespace Purlpaws;

public sealed partial class Game
{
    /// <summary>A special that an ability is about to put on a cell, for the screen to present.</summary>
    public sealed record AbilityToPlay(Ability Ability, Slot slot, ChipType chipType = ChipType.None)
    {
        /// <summary>On the board, a little above the cell.</summary>
        public Vector2 TargetPosition { get; init; } = slot.Node.Position + new Vector2(0, 50);
    }
}
