namespace Purlpaws;

/// <summary>Levels as text that looks like the board; content/levels/README.md explains the format.</summary>
public static class LevelText
{
    /// <summary>Fails with the line and what is wrong there.</summary>
    public static LevelProfile Read(string text) => throw new NotImplementedException();
}
