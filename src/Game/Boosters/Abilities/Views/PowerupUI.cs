using System.Collections;
using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>An ability's card: its picture, its strength, and the marks that its owner puts on it.</summary>
public sealed partial class PowerupUI : Component
{
    public event Action<PowerupUI>? onTooltipClick;

    public Button? _clickBtn { get; init; }

    /// <summary>The ability's picture.</summary>
    public required Image background { get; init; }

    /// <summary>The percentage and the word after it.</summary>
    public required Badge Discount { get; init; }
    public required TextProxy _discountSufixText { get; init; }
    public required TextProxy _modifierText { get; init; }

    /// <summary>Sparks when the ability acts.</summary>
    public required Node AbilityFx { get; init; }
    public required CanvasGroup mainGroup { get; init; }
    public required Image abbilityGlow { get; init; }
    public required Node _recommended { get; init; }
    public required Node _stroke { get; init; }
    public required Node fashionPowerLockRoot { get; init; }
    public required CanvasGroup _fashionPowerInfo { get; init; }
    public required TextProxy _fashionPowerInfoText { get; init; }
    public required LocalizedString _fashionPowerInfoTextFormat { get; init; }

    public Ability? Ability { get; private set; }
    public string Description { get; private set; } = "";

    public TextProxy _discountText => Discount.Text;

    public bool IsLocked => _fashionPowerInfo.Node.Active;

    /// <summary>A new card that shows the ability.</summary>
    public static PowerupUI Create(Ability? ability, Node? parent = null)
    {
        var card = Helpers.CreateInstance<PowerupUI>(Footprint.PowerupUI, parent)!;
        card.Setup(ability, withTooltip: false);
        return card;
    }

    public static Sprite? GetIconSprite(Ability ability) =>
        ability.Type.Word() is { } word ? Art.Get($"abilities/{word}") : null;

    /// <param name="withTooltip">Changes nothing: every card tells of a tap.</param>
    public void Setup(Ability? ability, bool withTooltip = false)
    {
        if (ability is not { Type: not AbilityType.None })
        {
            Hide();
            return;
        }
        background.Sprite = ABHelper.GetSplitSpriteForRule(AbRule.DogsGroupEnabled, GetIconSprite(ability));
        background.Enabled = background.Node.Active = true;
        Description = ability.Description;
        _recommended.Active = _stroke.Active = false;
        ShowModifier(ability);
        Ability = ability;

        // A card in a list is set up again and again.
        _clickBtn?.Clicked -= TellClick;
        _clickBtn?.Clicked += TellClick;
    }

    public void Hide() => background.Enabled = false;

    /// <summary>Hides the ability's strength, for places that already show it otherwise.</summary>
    public void HideModifier() => Discount.Node.Active = _modifierText.Node.Active = false;

    /// <summary>Removes the card's own canvas, so that it is drawn in its place within the screen.</summary>
    public void DestroyCanvas() => Node.Get<Canvas>()?.Destroy();

    public void RemoveTooltipListener() => _clickBtn?.RemoveListeners();

    public void ShowRecommended() => _recommended.Active = true;

    public void ShowStroke(bool show) => _stroke.Active = show;

    /// <param name="unlockValue">The fashion power that it needs.</param>
    public void ShowLocked(int? unlockValue = null)
    {
        fashionPowerLockRoot.Active = _fashionPowerInfo.Node.Active = true;
        _fashionPowerInfoText.Node.Active = unlockValue != null;
        if (unlockValue != null) _fashionPowerInfoText.text = _fashionPowerInfoTextFormat.Format(unlockValue);
    }

    public void ShowFashionPowerUnlockValue(bool show)
    {
        if (!IsLocked) return;
        Tweens.Kill(_fashionPowerInfo);
        _fashionPowerInfo.FadeTo(show ? 1 : 0, 0.5f);
    }

    public void DisableAllInMainGroup()
    {
        foreach (var child in mainGroup.Node.Children) child.Active = false;
    }

    public void AttachToMainGroup(Node part) => part.SetParent(mainGroup.Node, keepWorld: true);

    /// <summary>Springs up in a flash of light.</summary>
    public IEnumerator AnimatedShowWithGlow() => Motions.FlashIn(Node, mainGroup, abbilityGlow);

    public IEnumerator AnimatedHideWithScale()
    {
        const float seconds = 0.5f, rise = 50;
        mainGroup.Node.ScaleTo(1.5f, seconds).WithEase(Ease.OutCubic);
        mainGroup.Node.MoveYTo(Node.Position.Y + rise, seconds).WithEase(Ease.InBack);
        mainGroup.FadeTo(0, seconds);
        yield return Wait.Seconds(seconds);
        Node.Active = false;
    }

    /// <summary>The ability acts: the card sparks, swells and is gone.</summary>
    public IEnumerator ShowAbility()
    {
        AbilityFx.Active = true;
        yield return mainGroup.Node.ScaleTo(1.1f, 0.2f).WithEase(Ease.InOutSine);
        yield return mainGroup.Node.ScaleTo(1, 0.2f).WithEase(Ease.InOutSine);
        yield return AnimatedHideWithScale();
    }

    void ShowModifier(Ability ability)
    {
        bool isDiscount = ability.Type is AbilityType.ExtraMovesDiscount or AbilityType.PinsDiscount
            or AbilityType.RainbowDiscount or AbilityType.ThreadDiscount or AbilityType.ClothesDiscount
            or AbilityType.PawBoosterDiscount;
        bool isPlus = ability.Type is AbilityType.ExtraCoins or AbilityType.ExtraCoinsDaily
            or AbilityType.ExtraYarnDaily;
        Discount.Node.Active = isDiscount;
        _modifierText.Node.Active = isPlus;
        if (isDiscount) _discountText.text = $"{UserStats.GetAbilityModifier(ability)}%";
        if (isPlus) _modifierText.text = $"+{UserStats.GetAbilityModifier(ability)}";
    }

    void TellClick() => onTooltipClick.SafeInvoke(this);
}
