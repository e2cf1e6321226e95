/*
 * Plays 150 random steps from a seed and checks after each that coins, diamonds, yarn and garments
 * still add up to the expected worth. A step waits for a scene, returns to the table, restarts the
 * game or acts at the table through Act and Press. Those local functions share the dice, the list
 * of earlier actions and the expected worth, which Press lowers when something is truly used up.
 */
using static Purlpaws.Tools.Knitter;

namespace Purlpaws.Tests.Knitting;

/// <summary>A player who does anything in any order, and whose game is closed or dies at any moment.</summary>
public class RandomKnittingTests : KnittingTest
{
    const int Steps = 150;

    /// <summary>
    /// Yarn is valued at its shop price, so buying it moves worth from coins to the basket without
    /// changing the sum.
    /// </summary>
    static int CoilPrice => Shopper.PriceOf("yarn_refill");
    static int PatternPrice => Shopper.PriceOf(Hearts);

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void Stock_coins_and_garments_add_up(int seed)
    {
        var stage = Start(yarn: 6, coins: 20000, Hearts);
        Set(Owned.DiamondsItem, 200);
        DropPrizes();
        var dice = new RandomSource(seed);
        // Puts the starting stock in a save before the first step can crash the game.
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: true);
        var (worth, earlier) = (Worth(), new List<string>());

        for (int step = 0; step < Steps; step++)
        {
            // Order matters here: a loading scene gets time first, and only a player at the table
            // can restart, at 1 roll in 25.
            if (!Core.Get<SceneManager>()!.IsSceneFullyLoaded) Play(1);
            else if (Shown != SceneName.Knitting) Return();
            else if (dice.Range(0, 25) == 0) Restart();
            else Act();
            // A third of the steps get no time, so the next input can arrive while the last one is
            // still playing out.
            Play(dice.Range(0, 3) == 0 ? 0 : dice.Range(0, 1.5f));
            Assert.True(worth == Worth(), $"{Worth() - worth} out of nothing after {string.Join(", ", earlier)}");
            Assert.InRange(Copies(Jumper).Count, 0, 1);
            Assert.All(Saved.characterData.timeKnittingItems,
                static entry => Assert.NotNull(Owned.GetInventoryItemByGUID(entry.itemRefGuid)));
        }
        // A run that never knitted, bought or restarted would prove little, so these names must
        // turn up.
        Assert.Superset(new HashSet<string> { "Ready", "Buy", "restart" }, earlier.ToHashSet());

        void Return()
        {
            // Work on the needles always leads back to the jumper; otherwise two rolls in three
            // choose it.
            bool isTimed = TimeKnittingManager.IsKnittingNow() || dice.Range(0, 3) > 0;
            SitDown(isTimed ? Jumper : Scarf);
        }

        void Restart()
        {
            earlier.Add("restart");
            if (dice.Range(0, 2) == 0) stage.Crash();
            else stage.Restart();
            // A restart loads quests and garments anew, so rewards are emptied and costs set again
            // before worth is next summed.
            DropPrizes();
            StepUntil(static () => Core.GetOrDefault<SceneManager>() is { IsSceneFullyLoaded: true }
                && Shown is SceneName.Map or SceneName.Knitting);
            SetCosts();
        }

        void Act()
        {
            var buttons = Nodes.All<Button>().Where(static button => button.Interactable && CanTap(button.Node)
                && button.Node.GetAbove<CoinView>() == null).ToList();
            if (Table.AllowKnitting && CanTap(View.readyButton.Node) && dice.Range(0, 3) == 0)
            {
                earlier.Add("colour");
                Drag(dice.Range(0, 3) == 0 ? Hearts : ChipColor.Red, dice.Range(0, 2));
            }
            else if (buttons.Count == 0 || dice.Range(0, 12) == 0)
            {
                earlier.Add("back");
                PressBack();
                TapAt(new Vector2(40, Screen.Height / 2));
            }
            else
            {
                // Ready wins three times in four when it can be tapped; otherwise any button is
                // drawn, Ready included.
                Press(buttons.Find(button => button == View.readyButton && dice.Range(0, 4) > 0)
                    ?? buttons[dice.Range(0, buttons.Count)]);
            }
        }

        void Press(Button button)
        {
            earlier.Add(button.Node.Name);
            // Entry, place and price are read before the taps, which may change all three. A hurry
            // that can't be paid leaves the knitting running, and then worth stays as it was.
            var older = TimeKnittingManager.GetFirstTimeKnitItem();
            var place = ScreenAreaOf(button.Node).Center;
            bool hurries = button == View.accelerateButton, collects = button == View.collectButton;
            int price = (int)TimeKnittingManager.GetPriceForItem(older?.itemRefGuid).amount;
            for (int taps = dice.Range(1, 3); taps > 0; taps--) TapAt(place);
            // Time that was bought and a copy that was knitted over are gone for good.
            if ((hurries || collects) && older != null && !TimeKnittingManager.IsKnittingNow())
                worth -= price + (older.replacedCopy is { } copy ? Worth(new InventoryItem(copy)) : 0);
        }
    }

    /// <summary>Removes the quests' rewards, which would blur the sum.</summary>
    static void DropPrizes()
    {
        StepUntil(static () => Core.GetOrDefault<QuestDB>() is { dataList.Count: > 0 });
        foreach (var quest in Core.Get<QuestDB>()!.dataList) quest.rewards = [];
    }

    /// <summary>
    /// The value of what the player has: coins, diamonds, the basket, and the yarn in every garment.
    /// </summary>
    static int Worth() => Owned.CoinsItem.quantity + Owned.DiamondsItem.quantity
        + Owned.GetColorYarnsCount() * CoilPrice + Owned.GetPatternYarnsCount() * PatternPrice
        + Copies(Scarf).Concat(Copies(Jumper)).Sum(Worth)
        + Saved.characterData.timeKnittingItems.Sum(static entry =>
            entry.replacedCopy is { } older ? Worth(new InventoryItem(older)) : 0);

    /// <summary>
    /// A plain layer of 5 and a hearts layer of 4 give 5 * CoilPrice + 4 * PatternPrice. Parts
    /// without a knitting setting count as 0.
    /// </summary>
    static int Worth(InventoryItem garment) => garment.itemViewParams.partParams.Sum(part =>
        (garment.item!.knittingSettings.Find(part.itemPartName)?.layerCost ?? 0)
        * (string.IsNullOrEmpty(part.patternGUID) ? CoilPrice : PatternPrice));
}
