using System.Collections;
using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>One chip of an ability's first time: its card appears over the pet, and flies to the cell.</summary>
/// <param name="target">On the board.</param>
/// <param name="skipShow">An earlier chip has shown that card.</param>
public sealed class FirstTimeAbilityExtraChips(CatView? pet, Ability ability, Vector2 target, bool skipShow)
{
    const float AboveHead = 330;

    PowerupAppearUI? card;

    public Ability Ability => ability;
    public bool SkipShow => skipShow;

    // Seconds that each of the three takes. The card bursts over the cell just as the chip comes.
    public float ShowTime => 1.6f;
    public float AcivationTime => 1.3f;
    public float WithoutShowTime => 0.8f;

    public IEnumerator AnimateShow()
    {
        card = PowerupAppearUI.Create(ability,
            pet == null ? Vector2.Zero : pet.headPowerUpAnchor.Position + new Vector2(0, AboveHead));
        yield return card.ShowWithoutAnimation(ShowTime);
    }

    public IEnumerator PlayActivation()
    {
        if (card == null) yield break;
        yield return card.MoveToTargetSlotRoutine(CameraHelper.OverBoard(target), AcivationTime);
        card.Node.Destroy();
    }

    public IEnumerator ShowWithoutMove()
    {
        var threads = Helpers.CreateInstance(Footprint.FxThreads);
        threads?.Position = target;
        yield return Wait.Seconds(WithoutShowTime);
        threads?.Destroy();
    }
}
