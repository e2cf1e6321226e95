using Purlpaws.Abilities;

namespace Purlpaws.Tools;

// The pet's plate and ability, and boosters.
public sealed partial class LevelPlayer
{
    /// <summary>With boosters, one turn of so many uses one, and one of so many begins with a full plate.</summary>
    const int BoosterTurns = 4, MealTurns = 6;

    /// <summary>The most boosters in a level. Some bring moves, so without a limit a level might never end.</summary>
    const int MostBoosters = 6;

    const int MostTaps = 5;

    static readonly BoosterType[] boosters = [.. Enum.GetValues<BoosterType>().Except([BoosterType.None])];

    int boostersTaken;

    bool HasBoosters { get; init; }
    AbilityType Ability { get; init; }

    void LayPlate(LevelProfile level)
    {
        if (HasBoosters && level.GetCurrentFoodColor() == ChipColor.None)
            level.initialGenConfigs.Add(new GenConfig(ChipColor.Fish, ChipType.SimpleChip, 1));
        if (level.GetCurrentFoodColor() == ChipColor.None) return;

        var abilities = FishBowlAuto.SupportedAbilities;
        if (!HasBoosters) BoosterPlay.LayPlate(isAutomatic: true, Ability);
        else if (dice.Range(0, 3) == 0) BoosterPlay.LayPlate(isAutomatic: false);
        else BoosterPlay.LayPlate(isAutomatic: true, abilities[dice.Range(0, abilities.Count)]);
    }

    /// <summary>
    /// Adds the specials that the pet's ability brings at the start, as the level's screen does, but without the show.
    /// </summary>
    void AddStartSpecials()
    {
        var stats = new UserStats { SelectedActiveAbility = new Ability { Type = Ability, Level = 1 } };
        if (!stats.HasExtraChipsOnStart) return;
        var taken = new List<Slot>();
        for (int i = AveragePlayer.StrengthOf(Ability); i > 0 && BonusGenerator.GetRandSlot(taken) is { } slot; i--)
        {
            BonusGenerator.Generate(slot.coord, stats.StartChip);
            taken.Add(slot);
        }
    }

    /// <summary>Uses the pet's plate; true if the pet has taken the board.</summary>
    bool UsePlate()
    {
        if (FishBowl.InPlay is not { } plate) return false;
        if (HasBoosters && dice.Range(0, MealTurns) == 0) plate.CollectFish(plate.Capacity, animated: true);
        if (!plate.isFull) return false;
        plate.OnClick();
        Step();
        return plate.IsInUse;
    }

    /// <summary>A board that still slides into view would carry a cell away from under the finger.</summary>
    void WaitForBoard()
    {
        var view = Core.Get<GameCamera>()!.Node;
        for (var before = new Vector2(float.NaN); before != view.Position; Step()) before = view.Position;
    }

    /// <summary>Taps around with one, and puts it back if that comes to nothing.</summary>
    bool UseBooster()
    {
        if (!HasBoosters || boostersTaken >= MostBoosters || dice.Range(0, BoosterTurns) != 0) return false;
        if (!Session.IsPlayersTurn) return true;
        WaitForBoard();
        boostersTaken++;
        var logic = BoosterPlay.TakeUp($"{boosters[dice.Range(0, boosters.Length)]}");
        var cell = new int2(dice.Range(0, Slot.AllWidth), dice.Range(0, Slot.AllHeight));
        for (int taps = 0; taps < MostTaps && WantsTap(); taps++)
        {
            if (Slot.GetSlot(cell) != null) BoosterPlay.TapCell(cell);
            cell += Utils.straightSides[dice.Range(0, 4)];
        }
        if (WantsTap()) logic.Cancel();
        return true;

        bool WantsTap() => logic.IsAlive() && (!logic.isInUse || logic is BoosterPaw);
    }
}
