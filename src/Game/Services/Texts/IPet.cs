namespace Purlpaws;

/// <summary>What texts and prices have to know of the player's pet.</summary>
public interface IPet
{
    /// <summary>Stands for the pet's name in texts.</summary>
    const string NameToken = "%CAT_NAME%";

    /// <summary>Its name until the player gives it one.</summary>
    const string ProvisionalName = "Cat";

    UserStats currentStats { get; }
    string GetCurrentCatName();
    string FormatStringWithCurrentCatName(string text);
}
