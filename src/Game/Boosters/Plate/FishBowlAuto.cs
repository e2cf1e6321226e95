using System.Collections;
using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>
/// The plate that sets off the pet's chosen ability by itself, when it is full and the board rests. Without such an
/// ability it waits for a tap, like the plain one.
/// </summary>
public sealed class FishBowlAuto : FishBowl
{
    const string BowlSparkSoundB = "BowlSpark_b";
    const float CardDelay = 0.45f, CardTime = 0.5f, CardStartSize = 0.2f, CardSize = 0.36f;

    /// <summary>How long the pet enjoys the full plate before it leaves.</summary>
    const float JoyTime = 1.3f;

    /// <summary>The ground of the cells from when the pet takes the board until it reaches into it.</summary>
    static readonly Color taken = Color.Parse("#C4AACD");

    /// <summary>The plate shakes when at most so many fish are missing.</summary>
    const int Nearly = 3;

    public static IReadOnlyList<AbilityType> SupportedAbilities { get; } =
    [
        AbilityType.None, AbilityType.BirdOnBowl, AbilityType.FlowerOnBowl, AbilityType.ButtonOnBowl,
        AbilityType.LuckyOnBowl, AbilityType.PawOnBowl, AbilityType.TailOnBowl,
    ];

    public FishBowlAuto(IHasNode place) : base(place) => _abilityHolder = AddCardPlace();

    /// <summary>Where the ability's card stands.</summary>
    public Node _abilityHolder { get; }

    public override void SetupAbility(Ability? ability)
    {
        if (!IsEnabled) return;
        base.SetupAbility(ability);
        Tweens.Kill(_abilityHolder);
        _abilityHolder.GetBelow<PowerupUI>()?.Node.Destroy();
        if (ability == null) return;
        _abilityHolder.Parent!.Active = true;
        Tweens.After(CardDelay, () => ShowCard(ability), Clock.Unscaled).Id(_abilityHolder).LivingWith(this);
    }

    public override void ActivateBowlAbility(AbilityType type)
    {
        if (BlockedByTutorial || !IsAllowed) return;
        TakeBoard();
        Shaking(false);
        PetView?.BowlIsFull();
        animator.Trigger(UseAnimTrigger);
        PlaySound(BowlSparkSound);
        PlaySound(BowlSparkSoundB);
        if (BowlUseFx.Node.Active) BowlUseFx.Play();
        else BowlUseFx.Node.Active = true;
        float wait = (JoyTime + LeaveTime) / Speeds.BowlTimeScale;
        foreach (var slot in Slot.GetAll()) slot.look?.LightUp(taken, Theme.Motion.Quick, wait - Theme.Motion.Quick);
        Run(DelayedCall(type));
    }

    public override void CheckIfNeedShaking() => Shaking(Capacity - Fill <= Nearly);

    protected override void OnBowlFilled()
    {
        if (!IsAutoactivated) base.OnBowlFilled();
    }

    IEnumerator DelayedCall(AbilityType type)
    {
        yield return Wait.Seconds(JoyTime / Speeds.BowlTimeScale);
        base.ActivateBowlAbility(type);
    }

    void ShowCard(Ability ability)
    {
        var card = PowerupUI.Create(ability, _abilityHolder).Node;
        card.LocalScale = new Vector2(CardStartSize);
        card.ScaleTo(CardSize, CardTime).WithEase(Theme.Motion.Come);
    }
}
