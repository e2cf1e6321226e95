/*
 * Gives knitting tests a common start: Start launches the game, goes to the map, sets the layer
 * costs, adopts a cat and stocks yarn, coins and patterns. The static properties ask Core on each
 * read, so they keep no object from before a restart. A test that restarts the game must call
 * SetCosts again, because the costs live in the loaded garment data.
 */
using Purlpaws.SaveData;

namespace Purlpaws.Tests.Knitting;

/// <summary>A player about to knit. Scarf and jumper take 5 + 4 coils each, and the jumper ten minutes.</summary>
public abstract class KnittingTest : GameTest
{
    protected const string Scarf = Outfitter.Scarf, Jumper = Outfitter.Jumper, Hearts = "pattern_hearts";

    protected static Inventory Owned => Core.Get<Inventory>()!;
    protected static PersistedData Saved => Core.Get<ProfileAssistant>()!.userProfile.persistedData;
    protected static string? Shown => Core.Get<SceneManager>()!.CurrentScene?.SceneName;
    protected static int AllYarn => Owned.GetColorYarnsCount() + Owned.GetPatternYarnsCount();

    protected static List<InventoryItem> Copies(string garment) =>
        Owned.GetInventoryItemsByBaseGUID(Dresser.Kind(garment).guid).FindAll(static copy => copy.IsKnitted);

    /// <summary>The yarn that a garment takes.</summary>
    protected static int CostOf(string garment) =>
        Dresser.Kind(garment).knittingSettings.values.Sum(static layer => layer.layerCost);

    /// <summary>
    /// Single throws unless exactly one part bears the layer's name, so a wrong layer number fails
    /// here.
    /// </summary>
    protected static ChipColor ColorOf(InventoryItem piece, int layer) =>
        piece.itemViewParams.partParams.Single(part => part.itemPartName == $"layer_{layer}").color;

    protected Stage Start(int yarn, int coins = 0, params string[] patterns)
    {
        var stage = StartGame();
        stage.SkipToMap();
        SetCosts();
        Outfitter.Adopt("cat_red");
        Knitter.Stock(yarn, coins, patterns);
        return stage;
    }

    /// <summary>Every start reads the garments anew.</summary>
    protected static void SetCosts()
    {
        foreach (string garment in (string[])[Scarf, Jumper])
        {
            // Only the first two layers are set; a further one would keep its own cost and count
            // in CostOf.
            var layers = Dresser.Kind(garment).knittingSettings.values;
            (layers[0].layerCost, layers[1].layerCost) = (5, 4);
        }
    }
}
