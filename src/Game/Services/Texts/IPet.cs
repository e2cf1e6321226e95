namespace Purlpaws;

/// <summary>What texts have to know of the player's pet.</summary>
public interface IPet
{
    /// <summary>Stands for the pet's name in texts.</summary>
    const string NameToken = "%CAT_NAME%";

    /// <summary>Its name until the player gives it one.</summary>
    const string ProvisionalName = "Cat";

    string GetCurrentCatName();
    string FormatStringWithCurrentCatName(string text);

    /// <summary>The key of the text for this player: some differ for those with dogs, or if the pet is one.</summary>
    string GetTextKey(string key);
}
