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

    /// <summary>The key of the text that a player with this pet reads: some differ for a dog.</summary>
    string GetTextKey(string key);
}
