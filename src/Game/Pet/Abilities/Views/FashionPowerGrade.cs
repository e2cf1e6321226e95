using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>One step of a fashion-power track: the power that it takes, and the ability that it gives.</summary>
public class FashionPowerGrade : Component
{
    public const float DisabledAbilityIconAlpha = 0.4f;
    const float AppearTime = 0.5f;

    static readonly Color enabledGradeTextColor = Color.White, disabledGradeTextColor = Color.White.WithAlpha(0.4f);

    Color _gradeTextColor;
    float _iconAlpha;
    Image[] plates = [];

    public event Action<PowerupUI>? PowerupClicked;

    public required Image _lineImage { get; init; }
    public required TextProxy _label { get; init; }
    public required Node PowerupPlaceHolder { get; init; }

    public int UnlockValue { get; private set; }

    /// <summary>The card of the ability. It exists from <see cref="Init"/> on.</summary>
    public PowerupUI Powerup { get; private set; } = null!;

    /// <summary>How many of a track's steps that power reaches, and the share of the way to the next.</summary>
    /// <param name="thresholds">Ascending.</param>
    public static float GetProgress(float score, IReadOnlyList<int> thresholds)
    {
        for (int i = 0, previous = 0; i < thresholds.Count; previous = thresholds[i++])
            if (thresholds[i] > score) return i + (score - previous) / (thresholds[i] - previous);
        return thresholds.Count;
    }

    /// <summary>A line for a ribbon 299 wide, with the number on its left and the ability on its right.</summary>
    public static FashionPowerGrade AddTo(IHasNode parent)
    {
        var grade = parent.AddRect("Grade");
        return grade.Node.Add(new FashionPowerGrade
        {
            _lineImage = grade.AddOrnament("Line", "wardrobe/line_off", new(299, 32)),
            _label = grade.AddText("Value", "", Theme.ButtonText, new(160, 100)).At(-212, 4),
            PowerupPlaceHolder = grade.AddRect("Ability").At(262, 0).Node,
        });
    }

    /// <summary>
    /// Adds plates behind the number and the card, for a bright background on which they would be hard to see. They
    /// come and go with them.
    /// </summary>
    public void AddPlates()
    {
        var card = Powerup.AddOrnament("Plate", "ui/tile", new(250));
        var number = this.AddOrnament("Plate", "wardrobe/grade_plate", new(172, 92));
        number.Node.Position = _label.Node.Position;
        // From 1000 on, the number would cover the plate's hem.
        _label.Node.Rect!.Width = 130;
        plates = [card, number];
        foreach (var plate in plates) plate.Node.MoveFirst();
    }

    /// <param name="layer">With <paramref name="order"/>, where the ability's card is drawn.</param>
    public void Init(int value, Ability? ability, bool isActive, string layer, int order)
    {
        Powerup = Helpers.CreateInstance<PowerupUI>(Footprint.PowerupUI, PowerupPlaceHolder)!;
        Powerup.Node.Rect!.AnchoredPosition = Vector2.Zero;
        UnlockValue = value;
        _label.text = Kit.Digits(value);
        Powerup.Setup(ability, true);
        Powerup.onTooltipClick += OnPowerupClicked;
        Helpers.SetCanvasLayerAndOrder(Powerup.Node, layer, order);
        if (isActive) Enable();
        else Disable();
    }

    /// <summary>Shows that the step has been reached.</summary>
    public void Enable() => SetState(enabledGradeTextColor, "wardrobe/line_on", 1);

    /// <summary>Shows that the step is still ahead.</summary>
    public void Disable() => SetState(disabledGradeTextColor, "wardrobe/line_off", DisabledAbilityIconAlpha);

    public void Show() => Reveal(1, _gradeTextColor);

    public void Hide() => Reveal(0, _gradeTextColor.WithAlpha(0));

    /// <summary>Fades in, while the card sinks into its place.</summary>
    public void Appear()
    {
        const float drop = 0.3f;
        var card = Powerup.Node.Rect!;
        // A card that is still sinking would take its present place for its own.
        Tweens.Kill(card, complete: true);
        float before = _label.color.A;
        Tweens.Value(0, 1, AppearTime, shown =>
        {
            // The looks are read in each frame: the step can be reached meanwhile.
            Reveal(shown, _gradeTextColor.WithAlpha(float.Lerp(before, _gradeTextColor.A, shown)));
        }).LivingWith(this);
        float rest = card.AnchoredPosition.Y;
        card.AnchoredPosition += new Vector2(0, drop * card.Height);
        card.SlideYTo(rest, AppearTime).WithEase(Ease.OutCubic).Id(card);
    }

    /// <summary>Swells once, because the step has just been reached.</summary>
    public void AbilityGetting()
    {
        foreach (var part in (Node[])[_label.Node, Powerup.Node])
        {
            var rest = part.LocalScale;
            part.ScaleTo(1.7f, 0.3f).After(0.2f).WithEase(Ease.OutCubic)
                .Completed(() => part.ScaleTo(rest, 0.5f).WithEase(Ease.OutSine));
        }
    }

    /// <summary>Shows the card only if that much power reaches it, and says whether it does.</summary>
    public bool CheckMask(int targetValue) => Powerup.Node.Active = targetValue >= UnlockValue;

    protected virtual void OnPowerupClicked(PowerupUI powerup) => PowerupClicked?.Invoke(powerup);

    void Reveal(float share, Color text)
    {
        (Powerup.mainGroup.Alpha, _label.color) = (share * _iconAlpha, text);
        foreach (var plate in plates) plate.Alpha = share;
    }

    void SetState(Color text, string line, float iconAlpha)
    {
        (_gradeTextColor, _iconAlpha) = (text, iconAlpha);
        _lineImage.Sprite = Art.Get(line);
        Show();
    }
}
