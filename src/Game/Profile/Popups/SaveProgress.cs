namespace Purlpaws;

/// <summary>The rows of a save's card that tell how far it has come.</summary>
static class SaveProgress
{
    const float Width = 420, RowHeight = 84;

    /// <summary>Level, coins and diamonds, one below the other.</summary>
    public static UIRect AddProgress(this IHasNode parent)
    {
        var rows = parent.AddRect("Progress", new(Width, 3 * RowHeight));
        rows.AddPhrase("Level", "save/level", Theme.Text, new(Width / 2 - 20, RowHeight))
            .At(-Width / 4 - 10, RowHeight);
        rows.AddNumber("txt-currentLevel", RowHeight);
        rows.AddIcon("Coins", "coin", 76).At(-Width / 4, 0);
        rows.AddNumber("txt-coinCount", 0);
        rows.AddIcon("Diamonds", "diamond", 76).At(-Width / 4, -RowHeight);
        rows.AddNumber("txt-gemCount", -RowHeight);
        return rows;
    }

    static void AddNumber(this UIRect rows, string key, float y) =>
        rows.AddText(key, "", Theme.Heading, new(Width / 2 - 20, RowHeight)).At(Width / 4 - 10, y).BindTo(key);
}
