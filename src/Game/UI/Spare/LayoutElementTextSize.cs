namespace Purlpaws;

/// <summary>Gives long numbers more room in their row.</summary>
public sealed class LayoutElementTextSize : Component
{
    public required TextProxy _text { get; init; }

    // Named for the digits of a price, which stand after a sign.
    public int _threeDigitWidth { get; init; } = 260;
    public int _fourDigitWidth { get; init; } = 300;
    public int _fiveDigitWidth { get; init; } = 330;

    protected override void OnStart()
    {
        int width = _text.text.Length switch
        {
            4 => _threeDigitWidth,
            5 => _fourDigitWidth,
            6 => _fiveDigitWidth,
            _ => 0,
        };
        if (width > 0 && Node.Get<LayoutElement>() is { } element) element.MinWidth = width;
    }
}
