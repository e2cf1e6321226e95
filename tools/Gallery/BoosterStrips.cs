/*
 * Films boosters and the plate on one shared board, twelve pictures to a strip. For each chosen
 * scene Draw makes a stage, waits for the player's turn, runs the scene's action and has SaveStrip
 * take pictures between the scene's first and last second. The actions work through BoosterPlay or
 * through taps and swipes in the window, and some play on for a while themselves; the scene's
 * times count from when the action returns.
 */
using Purlpaws.Abilities;
using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>Film strips: every booster, and all that the plate does, on the same small board.</summary>
static class BoosterStrips
{
    const int Width = 480, Height = 640, InRow = 6, Pictures = 12;

    /// <summary>
    /// Rows are written from the top, but cells count from the bottom left: (2, 4) is the multi,
    /// (2, 3) the row-blue and (5, 5) the moth.
    /// </summary>
    const string Board = """
        goal boxes | moves 30 | colours red green blue yellow fish | stars 4000 7000 9000
        r g y r g y r
        y r g b r moth(g) b
        g y multi b g y r
        r g row-blue y f r g
        box3 box2 box3 g box2 box3 y
        y f g f y b g
        f r f y f g r
        """;

    /// <summary>What is drawn, with the seconds of the first picture and of the last.</summary>
    static readonly (string Name, Action Act, double First, double Last)[] scenes =
    [
        ("pin", () => Use("Pin", new(3, 3)), 0.05, 1.15),
        ("cross", () => Use("Cross", new(3, 3)), 0.05, 1.7),
        ("basket", () => Use("Basket", new(3, 3)), 0.1, 2.3),
        ("basket-on-special", () => Use("Basket", new(2, 3)), 0.3, 2.5),
        ("basket-on-multi", () => Use("Basket", new(2, 4)), 0.05, 1.7),
        ("paw", SwapWithPaw, 0, 0.55),
        ("clock", () => BoosterPlay.TakeUp("Clock"), 0, 0.55),
        ("moves", () => BoosterPlay.TakeUp("ExtraMoves"), 0, 0.55),
        ("finger", () => Use("Finger", new(3, 3)), 0.1, 2.85),
        ("aerosol", () => Use("Aerosol", new(5, 5)), 0.1, 2.85),
        ("fish", () => Swipe(new int2(3, 1), new int2(3, 0)), 0.1, 1.2),
        ("big-fish", CatchFour, 0.1, 1.75),
        ("plate-hungry", () => Tap(BoosterPlay.LayPlate(isAutomatic: false)), 0.05, 1.15),
        ("plate-tap", TapFullPlate, 0.15, 1.25),
        .. FishBowlAuto.SupportedAbilities.Skip(1).Select(static ability =>
            ($"plate-{ability}", (Action)(() => Serve(isAutomatic: true, ability)), 1.4, 2.5)),
        ("plate-BowlFillOnStart", () => BoosterPlay.LayPlate(true, AbilityType.BowlFillOnStart).TryPlayPlateAbility(),
            0.1, 2.3),
    ];

    public static void Draw(string folder, string[] names)
    {
        foreach (var (name, act, first, last) in scenes.Where(scene => names.Length == 0 || names.Contains(scene.Name)))
        {
            using var stage = new Stage(Width, Height);
            Splash.ChosenLevel = new LevelProfileAsset(6, "", LevelText.Read(Board));
            AwaitTurn();
            Core.Get<SessionAssistant>()!.BlockHint = true;
            Play(1);
            act();
            // Both ends are included, so twelve pictures make eleven steps: from 0.05 to 1.15 they
            // are 0.1 seconds apart.
            double[] moments =
                [.. Enumerable.Range(0, Pictures).Select(i => first + (last - first) * i / (Pictures - 1))];
            stage.SaveStrip(Path.Combine(folder, name + ".png"), moments, InRow, new SKRect(0, 0, Width, Height));
        }
    }

    static void Use(string booster, int2 cell)
    {
        BoosterPlay.TakeUp(booster);
        Play(0.25);
        TapAt(PlaceOfCell(cell));
    }

    static void SwapWithPaw()
    {
        BoosterPlay.TakeUp("PawBooster");
        BoosterPlay.TapCell(new(3, 3));
        // The first cell is given to BoosterPlay directly; only the second is tapped in the
        // window.
        TapAt(PlaceOfCell(new(4, 3)));
    }

    static void CatchFour()
    {
        // The bottom row is f r f y f g r. A fish in place of the g at x = 5, and the one swiped
        // down to x = 3, make four in a row from x = 2 to 5; without the new one, the "fish" scene
        // gets three.
        var cell = Slot.GetSlot(5, 0)!;
        cell.chip!.Release();
        Core.Get<FieldAssistant>()!.GetNewSimpleChip(cell.coord, cell.Node.Position, ChipColor.Fish, notify: false);
        Play(0.5);
        Swipe(new int2(3, 1), new int2(3, 0));
    }

    static void TapFullPlate()
    {
        var plate = Serve(isAutomatic: false, AbilityType.None);
        Play(1);
        Tap(plate);
    }

    static FishBowl Serve(bool isAutomatic, AbilityType ability)
    {
        var plate = BoosterPlay.LayPlate(isAutomatic, ability);
        Play(1);
        // Filling it up to its capacity returns a full plate, which TapFullPlate then taps.
        plate.CollectFish(plate.Capacity, animated: true);
        return plate;
    }
}
