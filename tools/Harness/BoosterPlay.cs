using Purlpaws.Abilities;

namespace Purlpaws.Tools;

/// <summary>Boosters and plates for tests, pictures and players that own none, also on a board without a screen.
/// </summary>
public static class BoosterPlay
{
    /// <summary>Puts a booster into the player's hand for free.</summary>
    /// <param name="name">A <see cref="BoosterType"/>, "Finger" or "Aerosol".</param>
    public static IBoosterLogic TakeUp(string name)
    {
        var logic = IBoosterLogic.Create(name) ?? throw new ArgumentException($"There is no booster '{name}'");
        logic.InTutorial = true;
        logic.Enable();
        Core.Get<SessionAssistant>()!.ChangeState(SessionAssistant.State.Booster);
        return logic;
    }

    /// <summary>Taps a cell, and leaves a booster the time to get ready for the next one.</summary>
    public static void TapCell(int2 cell)
    {
        TapAt(PlaceOfCell(cell));
        Play(0.25);
    }

    /// <summary>A plate of that kind in place of the level's own, if it has one.</summary>
    public static FishBowl LayPlate(bool isAutomatic, AbilityType ability = AbilityType.None)
    {
        var old = Core.GetOrDefault<FishBowl>()?.Node;
        var (parent, place) = (old?.Parent ?? Kit.NewScreen("Foot", DrawLayers.GameUI).Node, old?.Position);
        var scale = old?.LocalScale ?? Vector2.One;
        old?.DestroyNow();
        var plate = FishBowl.AddTo(parent, isAutomatic);
        plate.Node.Position = place ?? new Vector2(0, -Screen.Height / 2);
        plate.Node.LocalScale = scale;

        var chosen = ability == AbilityType.None ? null : new Ability { Type = ability, Level = 1 };
        UserStats.Current.SelectedActiveAbility = chosen;
        if (isAutomatic) plate.SetupAbility(chosen);
        return plate;
    }
}
