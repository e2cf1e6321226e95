namespace Purlpaws;

/// <summary>A text of the game, by its key.</summary>
public sealed partial class LocalizedString
{
    public string localizationKey = "";
}
