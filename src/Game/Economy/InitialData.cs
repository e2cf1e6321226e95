/*
 * Holds a new player's starting amounts as plain fields. Each count starts at 0 and the item list
 * starts empty, so an instance left as made stands for a player with nothing.
 */
namespace Purlpaws;

/// <summary>What a new player has.</summary>
public sealed class InitialData
{
    public InitialInventoryParams inventory = new();
}

public sealed class InitialInventoryParams
{
    public int coins, coinsAlternative;
    public int gems, gemsAlternative;
    public int pinPoosters, basketBoosters, crossBoosters, pawBoosters;
    public int redCoils, greenCoils, blueCoils, yellowCoils, purpleCoils, pinkCoils;
    public int lemonCoils, darkBlueCoils, darkGreenCoils;
    public List<InitialEntry> initialItems = [];
}

public sealed class InitialEntry
{
    public string item = "";
    public int count;
}
