namespace Purlpaws;

/// <summary>What texts and prices have to know of the player's pet.</summary>
public interface IPet
{
    /// <summary>Stands for the pet's name in texts.</summary>
    const string NameToken = "%CAT_NAME%";

    UserStats currentStats { get; }
    string FormatStringWithCurrentCatName(string text);
}
