/*
 * Stages the knitting table in its various states. Each sample pairs a screen and a title with a
 * setup that fills the inventory, opens the table for a garment and then acts on it. Most of the
 * setups go through Visit, and Knit adds the tap on "Ready" to it; "first" and "full-wheel" do
 * without, because they need other stocks.
 */
using static Purlpaws.Tools.Knitter;

namespace Purlpaws;

/// <summary>The table from the first yarn to the pet in its new garment.</summary>
sealed class KnittingSamples : SampleSet
{
    const string Cosy = "hat_teapot_cosy", Hearts = "pattern_hearts";

    protected override Sample[] Samples =>
    [
        new(SceneName.Knitting, "first", static () =>
        {
            Core.Get<Inventory>()!.IncCoil(ChipColor.Purple, 5);
            SitDown(Outfitter.Hat);
        }),
        new(Footprint.Knitting, "suggested", static () => Visit(Cosy)),
        new(Footprint.Knitting, "full-wheel", static () =>
        {
            Stock(yarn: 12, coins: 0, AllPatterns);
            SitDown(Outfitter.Scarf);
            Wind("pattern_ladybird_census", 0);
            Wind(Hearts, 1);
        }),
        new(Footprint.Knitting, "dragging", static () =>
        {
            Visit(Outfitter.Jumper);
            KnittingCommandHolder.DefaultCommand.Apply(Layer(1), default).Forget();
            Hold(ChipColor.Red, PlaceOf(0) + new Vector2(-420, -60));
        }),
        new(Footprint.Knitting, "short-of-yarn", static () =>
        {
            // Two yarn instead of the usual 14 bring about the shortage.
            Visit(Outfitter.Jumper, yarn: 2);
            Drag(ChipColor.Blue, 1);
            Swipe(TurnTo(Hearts), PlaceOf(0));
        }) { Seconds = 0.4 },
        new(Footprint.Knitting, "needles", static () => Knit(Cosy)) { Seconds = 0.75 },
        new(Footprint.Knitting, "rising", static () => Knit(Cosy)) { Seconds = 2.6 },
        new(Footprint.Knitting, "worn", static () => Knit(Cosy)) { Seconds = 6 },
        new(Footprint.Knitting, "worn-again", static () =>
        {
            // The jumper is given before Knit, so the player already owns one when the second is
            // made.
            Core.Get<Inventory>()!.AddFashionPower(Outfitter.Give(Outfitter.Jumper).item);
            Knit(Outfitter.Jumper);
            Play(3);
            // The clock jumps past the knitting time, and the short play after it lets the table
            // react before "Collect" is tapped.
            MoveClock(TimeSpan.FromHours(1));
            Play(1);
            Tap("Collect");
        }) { Seconds = 6 },
        new(Footprint.Knitting, "timed", static () => Knit(Outfitter.Jumper)) { Seconds = 3 },
        new(Footprint.Knitting, "done", static () =>
        {
            Knit(Outfitter.Jumper);
            Play(3);
            MoveClock(TimeSpan.FromHours(1));
        }),
    ];

    /// <summary>
    /// Stocks come before SitDown, so the table opens with yarn, coins and diamonds in place.
    /// </summary>
    static void Visit(string garment, int yarn = 14)
    {
        Outfitter.Adopt("cat_red");
        Stock(yarn, coins: 500, Hearts);
        Set(Core.Get<Inventory>()!.DiamondsItem, 20);
        SitDown(garment);
    }

    /// <summary>
    /// Applies the pattern by command, without a drag, and does not wait for the result.
    /// </summary>
    static void Wind(string pattern, int layer) =>
        new PatternCommand(Dresser.Kind(pattern).guid).Apply(Layer(layer), default).Forget();

    static void Knit(string garment)
    {
        Visit(garment);
        Tap("Ready");
    }
}
