using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>
/// Celebrates a new garment's fashion power, and then presents each ability that it has opened. Call one of the two
/// <c>Show…Hint…</c>; at its callback call <see cref="HideFashionPowerHint"/> and, if abilities have opened,
/// <see cref="ShowAbility"/> in the same frame.
/// </summary>
public sealed class AbilityHintController : SingleCoreController
{
    const float IdleTime = 4;

    /// <summary>A discount's tag is there after so many seconds, and its number with it.</summary>
    const float PercentageDelay = 2.5f;

    /// <summary>The player has watched an ability for a while.</summary>
    public event Action? OnIdleTime;

    public IReadOnlyList<AbilityHintModel> abilityModels { get; init; } = AbilityHintModel.All;

    public AbilityHintView? View { get => field.Alive(); private set; }

    /// <param name="unlockAbilities">Changes nothing.</param>
    /// <param name="coinView">Borrowed to count the gain, and handed back switched off; null for the usual one.</param>
    /// <param name="onComplete">The player has tapped.</param>
    public void ShowFashionPowerHint(int fashionPower, string caption, bool unlockAbilities, CoinView? coinView,
        bool showDoubleFP, AbilityViewParams? viewParams, Action? onComplete, CancellationToken skip = default)
    {
        AudioAssistant.Shot("ability_burst");
        var view = SpawnView();
        view.Setup(fashionPower, caption, viewParams);
        view.PlayFPAppearSequence(onComplete, coinView ?? CoinView.Current ?? CoinView.Prefab.Instantiate(view.Node),
            showDoubleFP, skip);
    }

    public void ShowHintWithoutFashionPowerGain(string caption, AbilityViewParams? viewParams, Action? onComplete)
    {
        var view = SpawnView();
        view.SetupWithoutFp(caption, viewParams);
        view.PlayNoFPAppearSequence(onComplete);
    }

    /// <param name="hasAbility">The view stays for <see cref="ShowAbility"/>.</param>
    public void HideFashionPowerHint(Action? onComplete, bool hasAbility)
    {
        if (View is { } view) view.PlayFPDisappearSequence(onComplete, hasAbility);
        else onComplete.SafeInvoke();
    }

    public void ShowAbility(IReadOnlyList<Ability> abilities, int previousFashionPower, Action? onComplete)
    {
        if (View is { } view) view.PlayAbilityAppearSequence(abilities, previousFashionPower, onComplete);
        else onComplete.SafeInvoke();
    }

    public AbilityHintModel? GetAbilityModel(Ability ability) =>
        ability.Level > 0 ? abilityModels.FirstOrDefault(model => model.type == ability.Type) : null;

    public void OnAnimationEvent(string eventName)
    {
        if (eventName == AbilityEventName.IconTransform && View is { } view)
        {
            view.ShowIconTransformFX();
            Tweens.After(IdleTime, () => OnIdleTime.SafeInvoke()).LivingWith(view);
        }
        string? sound = AbilityEventName.SoundOf(eventName);
        if (sound == null) GameLogger.Error("Event not supported yet: {0}", eventName);
        else if (sound != "") AudioAssistant.Shot(sound);
    }

    /// <summary>Writes a discount's percentage on the tag of its figure.</summary>
    public void OnAbilityAnimationCreated(Ability ability)
    {
        if (View?.anim?.Node.GetBelow<TextProxy>() is not { } label) return;
        label.Say(PriceTag.DISCOUNT_KEY, UserStats.GetAbilityModifier(ability));
        var (bone, scale) = ability.Type == AbilityType.ExtraMovesDiscount ? ("moves_txt", 1.2f) : ("off", 1.1f);
        SetViewAnimationFollower(label.Node, bone, scale, PercentageDelay);
    }

    /// <summary>Lets a canvas ride on a bone of the ability's figure, and fade with the slot of that name.</summary>
    public void SetViewAnimationFollower(Node rider, string bone, float scaleFactor, float activationDelay)
    {
        if (View?.anim is not { SortingLayer: { } layer } figure) return;
        Helpers.SetCanvasLayerAndOrder(rider, layer, figure.SortingOrder + 1);
        var follower = rider.Add(new BoneFollower
        {
            Skeleton = figure, Bone = bone, AlphaSlot = bone, ScaleFactor = scaleFactor, Enabled = activationDelay <= 0,
        });
        if (follower.Enabled) return;
        rider.LocalScale = Vector2.Zero;
        Tweens.After(activationDelay, () => (follower.Enabled, rider.LocalScale) = (true, Vector2.One), Clock.Unscaled)
            .LivingWith(rider);
    }

    AbilityHintView SpawnView()
    {
        View?.DestroyView();
        var view = Helpers.CreateInstance<AbilityHintView>(AbilityHintView.Template)!;
        view.OnAnimationEvent += OnAnimationEvent;
        AudioAssistant.Shot("ability_appear");
        return View = view;
    }
}
