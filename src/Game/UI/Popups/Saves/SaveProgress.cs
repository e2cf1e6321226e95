namespace Purlpaws;

/// <summary>The tags on a save's card that tell how far it has come.</summary>
static class SaveProgress
{
    public static void AddLevelTag(this Stack parent)
    {
        var level = parent.AddTag("Level", "star_on", "save/level");
        level.Spacing = Theme.Space.Tiny;
        level.AddNumber("txt-currentLevel");
    }

    public static void AddWealthTags(this Stack parent)
    {
        parent.AddTag("Coins", "coin").AddNumber("txt-coinCount");
        parent.AddTag("Diamonds", "diamond").AddNumber("txt-gemCount");
    }

    static void AddNumber(this Stack tag, string key) => tag.AddText(key, "", Theme.Number).BindTo(key);
}
