namespace Purlpaws;

/// <summary>The tags on a save's card that tell how far it has come.</summary>
static class SaveProgress
{
    /// <summary>Level, coins and diamonds.</summary>
    public static Stack AddProgress(this Stack tags)
    {
        var level = tags.AddTag("Level", "star_on");
        level.Spacing = Theme.Space.Tiny;
        level.AddPhrase("Word", "save/level", Theme.Number);
        level.AddNumber("txt-currentLevel");
        tags.AddTag("Coins", "coin").AddNumber("txt-coinCount");
        tags.AddTag("Diamonds", "diamond").AddNumber("txt-gemCount");
        return tags;
    }

    static void AddNumber(this Stack tag, string key) => tag.AddText(key, "", Theme.Number).BindTo(key);
}
