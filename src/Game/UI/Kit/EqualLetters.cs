namespace Purlpaws;

/// <summary>Gives all buttons below it letters of one size: the largest at which the words of each fit.</summary>
sealed class EqualLetters : Component
{
    readonly List<KitButton> buttons = [];
    float share = 1;

    protected override void OnFrame()
    {
        // Measuring at another size may round differently, and letters must not tremble.
        const float noticed = 0.005f;
        buttons.Clear();
        Node.CollectBelow(buttons);
        if (buttons.Count == 0) return;

        float fits = 1;
        foreach (var button in buttons) fits = MathF.Min(fits, button.LettersThatFit);
        if (MathF.Abs(fits - share) > noticed) share = fits;
        foreach (var button in buttons) button.SetLetters(share);
    }
}

public static partial class Kit
{
    /// <summary>
    /// For buttons on cards that stand side by side; those that are themselves in a row have it already.
    /// </summary>
    public static T WithEqualLetters<T>(this T row) where T : IHasNode
    {
        row.Node.GetOrAdd<EqualLetters>();
        return row;
    }
}
