using Purlpaws.Abilities;
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>
/// The row of cards from which the player takes one ability into a level: the open ones, then the locked ones. The card
/// that the player brings to the middle is the choice, unless it is locked; the row's own scrolling chooses nothing.
/// </summary>
public sealed class CharacterPowerupUI : Component
{
    const string SelectSound = "fp_ability_select";
    const int MostCards = 24;

    /// <summary>Seconds from the opening to the scroll that shows the player how the row moves.</summary>
    const float ScrollDelay = 1.1f;

    readonly List<PowerupUI> _powerups = new();
    readonly CancellationTokenSource _fgGuideCancellation = new();
    List<Ability> _allAbilities = [];
    bool _isActive, isPlayerChoosing, _sliderPressed, _isCreatingOrCreatedFgGuide;
    Tween? openingScroll;

    public required AbilityFixedPositionScrollRect _slider { get; init; }
    public required TextProxy _abilityDescription { get; init; }

    /// <summary>The places of the cards, one for each that there can be.</summary>
    public required Node[] roots { get; init; }

    public AbilityType RecommendedAbility { get; set; }
    public Ability? SelectedPowerup { get; set; }
    public List<Ability> AbilitiesToShow { get; set; } = [];
    public List<Ability> AbilitiesLocked { get; set; } = [];

    /// <summary>The abilities' cards, in the row's order.</summary>
    public IReadOnlyList<PowerupUI> Cards => _powerups;

    public void AssignAbilities(List<Ability> unlocked, List<Ability> locked)
    {
        (AbilitiesToShow, AbilitiesLocked) = (unlocked, locked);
        _allAbilities = [.. unlocked, .. locked];
        SelectedPowerup = unlocked.FirstOrDefault();
    }

    public void Activate()
    {
        _isActive = true;
        if (Core.GetOrDefault<Resolver>() is { IsDownloadRequiredContent: true }) UpdateUI();
    }

    internal static CharacterPowerupUI AddTo(Stack column)
    {
        var frame = column.AddRect("Cards", new(0, 360)).FullWidth();
        // Only at the sides: the star of a recommended card stands out at the top.
        frame.Node.Add(new RectMask { Padding = Edges.Of(0, -Theme.Space.Large) });
        var middle = frame.AddElement("Row", PowerupUI.Size, new TouchArea()).Turned();
        var content = middle.AddRect("Content").WithPivot(Anchor.Left).At(Anchor.Left);
        middle.Node.Add(new StaysInTheMiddle { Cards = content });
        return column.Node.Add(new CharacterPowerupUI
        {
            roots = [.. Enumerable.Range(0, MostCards)
                .Select(_ => content.AddElement("Slot", PowerupUI.Size, new AbilityPopupItem()).Node)],
            _slider = middle.Node.Add(new AbilityFixedPositionScrollRect { Content = content }),
            _abilityDescription = column.AddText("Description", "", Theme.Text, new(Theme.Sizes.BodyWidth, 140)),
        });
    }

    protected override void OnDestroy()
    {
        _fgGuideCancellation.Cancel();
        _fgGuideCancellation.Dispose();
    }

    void UpdateUI()
    {
        if (!_isActive || _powerups.Count > 0 || _allAbilities.Count == 0) return;
        List<Ability> shown = [.. _allAbilities.Take(roots.Length)];
        EnsurePowerups(shown);
        _slider.SelectedItemChanged += SliderOnSelectedItemChanged;
        _slider.onItemClick += OnSliderItemClick;
        _slider.onPointerDown += OnSliderPointerDown;
        _slider.onPointerUp += OnSliderPointerUp;
        _slider.onWheel += LetPlayerChoose;
        _slider.Init(shown);

        var saved = PlayerSave.Important;
        var lastUsed = saved.currentLevel == Game.CurrentLevelNumber ? saved.LastUsedAbilityType : AbilityType.None;
        int selection = ChooseFirstSelection(lastUsed);
        SelectedPowerup = AbilitiesToShow.ElementAtOrDefault(selection);
        if (lastUsed != AbilityType.None)
        {
            _slider.SelectItemByIndex(selection, smooth: false);
            return;
        }
        _slider.SelectItemByIndex(selection < shown.Count - selection ? shown.Count - 1 : 0, smooth: false);
        openingScroll = Tweens.After(ScrollDelay, () => _slider.SelectItemByIndex(selection, smooth: true),
            Clock.Unscaled).LivingWith(this);
    }

    void EnsurePowerups(List<Ability> abilities)
    {
        foreach (var (i, ability) in abilities.Index())
        {
            var card = PowerupUI.Create(ability, roots[i]).Turned(); // back again within the row
            // The row takes the taps, and draws the cards in its own order.
            card.DestroyCanvas();
            card._clickBtn?.Destroy();
            if (i >= AbilitiesToShow.Count) card.ShowLocked(FashionPowerAbilityMap.Data.GetAbilityUnlockValue(ability));
            else if (IsRecommended(ability)) card.ShowRecommended();
            _powerups.Add(card);
        }
    }

    bool IsRecommended(Ability ability) => _allAbilities.Count > 1 && ability.IsRecommended(RecommendedAbility);

    int ChooseFirstSelection(AbilityType lastUsed)
    {
        int found = AbilitiesToShow.FindLastIndex(
            ability => lastUsed == AbilityType.None ? IsRecommended(ability) : ability.Type == lastUsed);
        if (found >= 0) return found;
        return AbilitiesToShow.Count == 0 ? 0 : RandomSource.Shared.Range(0, AbilitiesToShow.Count);
    }

    void SliderOnSelectedItemChanged(Ability? ability)
    {
        if (_sliderPressed) AudioAssistant.Shot(SelectSound);
        if (isPlayerChoosing && ability != null && AbilitiesToShow.Contains(ability)) SelectedPowerup = ability;
        foreach (var card in _powerups)
        {
            bool isInMiddle = card.Ability == ability;
            if (isInMiddle) _abilityDescription.text = card.Description;
            card.ShowFashionPowerUnlockValue(isInMiddle);
            card.ShowStroke(card.Ability == SelectedPowerup);
        }
    }

    void LetPlayerChoose()
    {
        isPlayerChoosing = true;
        // The scroll would undo what a quick player has chosen.
        openingScroll?.Kill();
    }

    void OnSliderPointerDown()
    {
        _sliderPressed = true;
        LetPlayerChoose();
    }

    void OnSliderPointerUp() => _sliderPressed = false;

    void OnSliderItemClick(AbilityPopupItem item)
    {
        AudioAssistant.Shot(SelectSound);
        if (item.Node.GetBelow<PowerupUI>() is { } card) OnPowerupTooltipClick(card).Forget();
    }

    /// <summary>A tap on a locked card in the middle tells how to open it.</summary>
    async Task OnPowerupTooltipClick(PowerupUI card)
    {
        if (_isCreatingOrCreatedFgGuide || !card.IsLocked || card.Ability != _slider.SelectedItem) return;
        _isCreatingOrCreatedFgGuide = true;
        FpGuideUI? guide = null;
        try
        {
            guide = await Helpers.CreateInstanceAsync<FpGuideUI>(Footprint.FPGuideUi, _fgGuideCancellation.Token);
            guide?.OnBeforeHide += () => _isCreatingOrCreatedFgGuide = false;
            guide?.Show();
        }
        catch (OperationCanceledException)
        {
            EngineLog.Info("[CharacterPowerupUI] FpGuideUI loading was cancelled");
        }
        finally
        {
            if (guide == null) _isCreatingOrCreatedFgGuide = false;
        }
    }

    /// <summary>The row moves over, to leave no hole before its first card or after its last.</summary>
    sealed class StaysInTheMiddle : Component
    {
        /// <summary>How far it moves when nothing is left on one side.</summary>
        const float Most = 120;

        /// <summary>The part of the row's way that fills a side: two cards are seen there.</summary>
        const float Side = 260;

        public required UIRect Cards { get; init; }

        protected override void OnFrame()
        {
            float before = -Cards.AnchoredPosition.X, after = Cards.Width - PowerupUI.Size.X - before;
            float aside = (HoleFor(after) - HoleFor(before)) * Most;
            Node.Rect!.AnchoredPosition = new Vector2(Kit.ReadingWay * aside, 0);
        }

        // The outer card stands half behind the inner one, and is missed less.
        static float HoleFor(float cards) => MathF.Pow(1 - Math.Clamp(cards / Side, 0, 1), 2);
    }
}
