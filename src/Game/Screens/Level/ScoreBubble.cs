namespace Purlpaws;

/// <summary>The number that rises where points are made.</summary>
public static partial class ScoreBubble
{
    /// <summary>Shows points at a place of the board.</summary>
    public static void Bubbling(int score, Vector2 position, ChipColor color = ChipColor.None)
    {
        if (score != 0) Core.Map<ILevelScreen>(screen => screen.ShowScore(score, position, color));
    }
}
