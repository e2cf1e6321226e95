namespace Purlpaws.Levels;

/// <summary>A level on a designer's sheet of levels. The game has no use for one, and removes it.</summary>
public sealed class Level : Component
{
    /// <summary>The levels by their numbers, from 1.</summary>
    public static readonly Dictionary<int, LevelProfile> all = new();

    static Level() => Statics.OnReset(all.Clear);

    /// <summary>A designer's tool has made it.</summary>
    public bool IsInEditor { get; init; }

    public LevelProfile? profile { get; private set; }

    public void Setup(LevelProfile level)
    {
        profile = level;
        all.TryAdd(Node.SiblingIndex + 1, level);
    }

    /// <summary>Offers a level of the sheet; nothing while a panel moves.</summary>
    public static void LoadLevel(int key)
    {
        if (CPanel.uiAnimation > 0 || !all.TryGetValue(key, out var level)) return;
        (LevelInPlay.Profile, LevelInPlay.Number) = (level, key);
        Core.Get<UIAssistant>()?.ShowPage("LevelSelectedPopup");
    }

    protected override void OnCreate()
    {
        if (!IsInEditor) Node.Destroy();
    }
}
