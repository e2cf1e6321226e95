using System.Collections;
using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>The badge of a card that comes from a garment in that place.</summary>
public sealed record AppearEntry(CharacterSlotType type, Sprite sprite);

/// <summary>Brings an ability's card on the screen: over the board, on the plate, or beside a win's reward.</summary>
public sealed partial class PowerupAppearUI : Component
{
    const string IdleClip = "BoosterIdle", PlateClip = "BoosterIconPlateMove";
    const int PawOrder = 105;

    /// <summary>Seconds until a card that the paw brings appears: by then the paw has arrived.</summary>
    public float spawnDelay { get; init; } = 0.3f;

    public required Node artRoot { get; init; }
    public required Node container { get; init; }
    public required Node effectsContainer { get; init; }
    public required Image containerIcon { get; init; }
    public required Image containerBg { get; init; }
    public List<AppearEntry> entries { get; init; } = [];
    public ClipPlayer? anim { get; init; }

    public Ability? Ability { get; set; }

    /// <summary>The card has landed on the plate.</summary>
    public event Action? OnFoodAddCallback;

    /// <summary>A new one at a place of the screen; it shows nothing yet.</summary>
    public static PowerupAppearUI Create(Ability ability, Vector2 position)
    {
        var view = Helpers.CreateInstance<PowerupAppearUI>(Footprint.PowerupAppearAnimation)!;
        view.Node.Position = position;
        view.SetupSlotType(ability);
        return view;
    }

    /// <summary>Pops up among sparks; the pet's paw puts it there if asked.</summary>
    public void Setup(Ability ability, bool showPaw)
    {
        float delay = showPaw ? spawnDelay : 0;
        artRoot.PopIn(delay);
        effectsContainer.Active = true;
        Tweens.After(delay, () => PowerupUI.Create(ability, artRoot), Clock.Unscaled).LivingWith(this);
        if (showPaw && Node.ActiveInHierarchy) StartRoutine(ShowPaw());
    }

    public void SetupSlotType(Ability ability)
    {
        SetupContainer(CharacterSlotType.Head);
        Ability = ability;
    }

    public void SetupContainer(CharacterSlotType slotType)
    {
        containerIcon.Node.LocalScale = containerBg.Node.LocalScale = new Vector2(0.5f);
        containerIcon.Alpha = containerBg.Alpha = 0;
        if (entries.Find(entry => entry.type == slotType) is not { } found) return;
        containerIcon.Sprite = found.sprite;
        container.Active = true;
    }

    /// <summary>An ability that fills the plate dives into it; see <see cref="OnFoodAddCallback"/>.</summary>
    public IEnumerator PlayFishPlateAnimation()
    {
        ShowCard();
        yield return Wait.Seconds(0.2f);
        if (Ability?.Type is AbilityType.BowlFillOnStart or AbilityType.BowlFillSpeed) anim?.Queue(PlateClip);
        AudioAssistant.Shot("IconFlip");
        while (anim is { IsPlaying: true }) yield return null;
    }

    public IEnumerator ShowWithoutAnimation(float waitTime)
    {
        var card = ShowCard();
        card.StartRoutine(card.AnimatedShowWithGlow());
        yield return Wait.Seconds(waitTime);
    }

    /// <summary>Flies to the cell that gets the ability's chip, and bursts there.</summary>
    public IEnumerator MoveToTargetSlotRoutine(Vector2 target, float waitTime)
    {
        Node.MoveTo(target, 0.3f).WithEase(Ease.InOutSine);
        Tweens.After(0.4f, () =>
        {
            effectsContainer.Active = true;
            if (artRoot.GetBelow<PowerupUI>() is { } card) card.StartRoutine(card.ShowAbility());
            container.PopOut();
        }, Clock.Unscaled).LivingWith(this);
        yield return Wait.Seconds(waitTime);
    }

    /// <summary>Lets the card turn its face up, act and disappear.</summary>
    public IEnumerator FlipPowerUpRoutine()
    {
        var card = ShowCard();
        card.Node.LocalScale = Vector2.UnitY;
        AudioAssistant.Shot("IconFlip");
        yield return card.Node.ScaleTo(1, Theme.Motion.Slow).WithEase(Theme.Motion.Come);
        yield return card.ShowAbility();
    }

    public void OnFoodAddToPlate() => OnFoodAddCallback.SafeInvoke();

    public void OnAnimationEnd() => Node.Destroy();

    PowerupUI ShowCard()
    {
        var card = PowerupUI.Create(Ability, artRoot);
        // Its badge lies on it.
        card.Node.MoveFirst();
        anim?.Enabled = true;
        anim?.Play(IdleClip);
        return card;
    }

    IEnumerator ShowPaw()
    {
        if (Core.GetOrDefault<ILevelScreen>()?.Pet == null) yield break;
        var borrowed = Node.Add(new BorrowedPaw());
        yield return borrowed.Load();
        if (borrowed.Paw is not { } paw || Core.Get<CameraManager>() is not { } cameras) yield break;
        Helpers.SetRendererLayerAndOrder(paw.Node, DrawLayers.Popup, PawOrder);
        yield return paw.PlayPowerupAnim(cameras.main.CameraToCameraPoint(cameras.board, artRoot.Position));
        borrowed.Destroy();
    }
}
