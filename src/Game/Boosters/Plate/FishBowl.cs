using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>
/// The pet's plate. Fish that leave the board fill it; when the player taps a full one, the pet reaches into the board.
/// <c>FishBowl.Looks</c> and <c>.Pet</c> show that, <c>.Abilities</c> plays it, and <c>.Targets</c> and <c>.Rows</c>
/// choose where.
/// </summary>
public partial class FishBowl : Component, ICustomMask, IPlate
{
    const int DEFAULT_CAPACITY = 15;

    /// <summary>Seconds for each fish that the display gains or loses.</summary>
    const float FillSpeed = 0.05f;

    const string ActivateSound = "BowlAutoActivate";
    protected const string BowlSparkSound = "BowlSpark";
    const string DebugCategory = "Match3", FillCheat = "Fill FishBowl", AlmostFillCheat = "Almost Fill Fish Bowl";

    /// <summary>The ability that a full plate sets off by itself; null if it waits for a tap.</summary>
    Ability? _ability;

    SessionEventBus? bus;

    /// <summary>A tap has set off the plate.</summary>
    public event Action? BowlClickSucceeded;

    public event Action? FishCollected;

    /// <summary>The pet has the board.</summary>
    public bool IsInUse { get; protected set; }

    /// <summary>A lesson or the feast keeps the plate from being set off, by a tap or by itself.</summary>
    public bool BlockedByTutorial { get; set; }

    /// <summary>How often the plate has been used in this level.</summary>
    public int UsagesCount { get; private set; }

    /// <inheritdoc cref="IPlate.InPlay"/>
    public static FishBowl? InPlay => (FishBowl?)IPlate.InPlay;

    public int Capacity => LevelInPlay.Profile is { fishBowlCapacity: >= 1 and var own } ? own : DEFAULT_CAPACITY;
    public bool isFull => MathF.Abs(Fill - Capacity) < 0.01f;
    public bool IsEnabled => Chip.IsFoodColor(FoodColor);
    public bool IsAllowed => isFull && Board.currentState == FieldAssistant.State.Idle;
    public bool IsAutoactivated => UserStats.Current.SelectedActiveAbility is { IsBowlActivateAbility: true };

    /// <summary>How many fish are on the plate. The display follows.</summary>
    public float Fill => _progression.realValue;

    protected static SessionAssistant Session => Core.Get<SessionAssistant>()!;
    protected static TimeScaleSettings Speeds => M3TimeScaleService.GetTimeScaleData().timeSettings;

    bool ListensToTaps => !IsAutoactivated && !IsInUse && !BlockedByTutorial;

    /// <summary>A booster in the player's hand has the board, even if that rests.</summary>
    bool CanUse => IsAllowed && Session.currentState == SessionAssistant.State.Field;

    static FieldAssistant Board => Core.Get<FieldAssistant>()!;
    static ChipColor FoodColor => LevelInPlay.Profile?.GetCurrentFoodColor() ?? ChipColor.None;

    AnimatedFloat _progression => field ??= new AnimatedFloat(progressionImage, OnProgressionUpdate);

    public virtual bool CheckMaskingCondition() => IsEnabled;

    /// <summary>Adds fish to the plate. What it can't hold is lost.</summary>
    public virtual void CollectFish(int amount, bool animated)
    {
        float fill = Math.Min(Fill + amount, Capacity);
        ShowCount((int)MathF.Round(fill));
        _progression.MoveTo(fill, FillSpeed);
        OnFishCollected();
        CheckIfNeedShaking();
        if (cat != null) PetView?.PlayEmoji(CatEmoji.EATING_TONGUE, force: true);
        if (animated) BumpFood();
    }

    /// <summary>Empties the plate.</summary>
    public void Refresh(bool animated, bool resetUsage)
    {
        if (resetUsage) UsagesCount = 0;
        if (isFull) StopGlowing();
        ResetProgressionValue(animated);
    }

    public void OnClick()
    {
        if (!ListensToTaps) return;
        if (CanUse) Use(byTap: true);
        else if (!isFull && !_isHungryActive) m_scb.Run(CatHungryCor());
        if (IsEnabled) LogStep(FTUEEventType.tap_booster_cat_plate);
    }

    /// <summary>
    /// Uses a full plate that still waits for its tap when the level runs out: the player has earned it.
    /// </summary>
    /// <returns>True if the pet has taken the board.</returns>
    public bool UseBeforeLoss()
    {
        if (!ListensToTaps || !CanUse) return false;
        Use(byTap: false);
        return true;
    }

    public void OnBowlClickSucceeded() => BowlClickSucceeded.SafeInvoke();

    /// <summary>
    /// Sets the ability that the full plate sets off. Only <see cref="Ability.BowlActivateAbilities"/> count.
    /// </summary>
    public virtual void SetupAbility(Ability? ability)
    {
        if (IsEnabled) _ability = ability is { IsBowlActivateAbility: true } ? ability : null;
    }

    /// <summary>Uses the plate's ability after a move.</summary>
    /// <returns>True if it has taken the board.</returns>
    public bool ActivateBowlAbility()
    {
        if (_ability is not { Type: var type } || IsInUse) return false;
        ActivateBowlAbility(type);
        if (!IsInUse) return false;
        bus?.UseCatBowl();
        bus?.FireAbilityUsageEvent(type);
        LogStep(FTUEEventType.apply_cat_plate);
        return true;
    }

    public virtual void ActivateBowlAbility(AbilityType type)
    {
        if (BlockedByTutorial || !isFull)
        {
            if (IsInUse) GiveBoardBack();
            return;
        }
        TakeBoard();
        PlaySound(ActivateSound);
        UsagesCount++;
        ResetProgressionValue(animated: true);
        CheckIfNeedShaking();
        MovePetAside(GetAbilityAction(type));
    }

    /// <summary>Lets an ability put fish on the plate and shows it, if the player has chosen one that does.</summary>
    public void TryPlayPlateAbility()
    {
        if (!IsEnabled || UserStats.Current is not ({ HasBowlFillOnStartModifier: true }
            or { HasBowlFillSpeedModifier: true })) return;
        if (Helpers.CreateInstance<PowerupAppearUI>(Footprint.PowerupAppearAnimation, powerupRoot) is not { } card)
            return;
        card.Ability = UserStats.Current.SelectedActiveAbility;
        card.OnFoodAddCallback += OnFoodAddCallback;
        card.StartRoutine(card.PlayFishPlateAnimation());
    }

    public void Activate() => AcceptTaps(true);
    public void Deactivate() => AcceptTaps(false);

    public virtual void PlaySound(string sound) => AudioAssistant.Shot(sound);

    protected virtual void OnFishCollected() => FishCollected.SafeInvoke();

    protected override void OnCreate()
    {
        if (Core.Exists<FishBowl>())
        {
            Node.Destroy();
            return;
        }
        Core.Register(this);
        Core.Register<IPlate>(this);
        bus = Core.GetOrDefault<SessionEventBus>();
        button.Wired = OnClick;
        m_scb.onStop += CleanupCors;
        Shaking(false);
        Refresh(animated: false, resetUsage: true);
        DebugPanel.AddDelegate(FillCheat, DebugCategory, () => CollectFish(Capacity, animated: false));
        DebugPanel.AddDelegate(AlmostFillCheat, DebugCategory,
            () => CollectFish(Capacity - (int)Fill - 4, animated: false));
        StartRoutine(paw.Load());
    }

    protected override void OnEnable()
    {
        if (bus == null) return;
        bus.onGameEnd += OnGameEnd;
        bus.onNoMoreMoves += Deactivate;
        bus.onNoMoreMovesAddMoves += OnMoreMoves;
    }

    protected override void OnDisable()
    {
        if (bus == null) return;
        bus.onGameEnd -= OnGameEnd;
        bus.onNoMoreMoves -= Deactivate;
        bus.onNoMoreMovesAddMoves -= OnMoreMoves;
    }

    protected override void OnDestroy()
    {
        Tweens.Kill(_progression.id);
        // The pet lives on, on other screens.
        _catTweener?.Kill();
        if (Core.GetOrDefault<FishBowl>() != this) return;
        Core.Unregister(this);
        Core.Unregister<IPlate>(this);
        DebugPanel.RemoveDelegate(FillCheat, DebugCategory);
        DebugPanel.RemoveDelegate(AlmostFillCheat, DebugCategory);
    }

    /// <summary>Lets the player tap the plate, and shows the call to do so only then.</summary>
    void AcceptTaps(bool on)
    {
        button.Interactable = on;
        _tapText.Node.Active = on && _textAnimation != null;
    }

    void Use(bool byTap)
    {
        PlaySound(ActivateSound);
        PlaySound(BowlSparkSound);
        UsagesCount++;
        Shaking(false);
        ResetProgressionValue(animated: true);
        TakeBoard();
        if (byTap) OnBowlClickSucceeded();
        bus?.UseCatBowl();
        Run(FoodColor == ChipColor.Fish ? CollectionCor() : DestroyLineCor(moveCatDown: true));
        LogStep(FTUEEventType.apply_cat_plate);
    }

    void ResetProgressionValue(bool animated)
    {
        hasToldFull = false;
        if (animated)
        {
            _progression.MoveTo(0, FillSpeed);
            StopGlowing();
        }
        else
        {
            _progression.Set(0);
        }
        ShowCount(0);
    }

    void OnFoodAddCallback()
    {
        var stats = UserStats.Current;
        int percent = stats.HasBowlFillOnStartModifier ? stats.BowlFillOnStartModifier : stats.BowlFillSpeedModifier;
        CollectFish(percent * Capacity / 100, animated: false);
        PulseOnce();
    }

    void OnMoreMoves()
    {
        Activate();
        CheckIfNeedShaking();
    }

    /// <summary>A level can be left while the pet has the board.</summary>
    void OnGameEnd()
    {
        Deactivate();
        StopEffects();
        if (!IsInUse) return;
        running?.Stop();
        paw.Paw?.Hide();
        GiveBoardBack();
    }

    static void LogStep(FTUEEventType step)
    {
        if (Session.currentState != SessionAssistant.State.BonusGame) AnalyticHelper.LogFtue(step);
    }
}
