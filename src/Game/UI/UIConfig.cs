namespace Purlpaws;

/// <summary>
/// What the interface shares in every subsystem: backdrops and flights. The values come from the theme.
/// </summary>
public static partial class UIConfig
{
    public static Color PopupBgDefault => Theme.Colors.Backdrop;
    public static Color PopupBgBlue => Theme.Colors.BlueBackdrop;
    public static Color PopupBgGreen => Theme.Colors.GreenBackdrop;
    public static Color PopupBgRed => Theme.Colors.RedBackdrop;
    public static Color TopUIGradientColor => Theme.Colors.Second;
    public static Color BgColorDay => Theme.Colors.Paper;
    public static Color BgColorNight => Theme.Colors.Night;

    public static float BgFadeInTime => Theme.Motion.Normal;
    public static float BgFadeOutTime => Theme.Motion.Normal;
    public static float BgDefaultAlpha => Theme.Colors.Backdrop.A;

    /// <summary>Coins, gems and fashion power on their way to where they are counted.</summary>
    public static AnimationEaseData CoinGemGenericFlyAnim { get; } = new()
    {
        duration = 0.7f,
        ease = Ease.InOutSine,
        scale_01 = 1.25f,
        scaleDuration_01 = 0.2f,
        scaleEase_01 = Ease.OutBack,
        scale_02 = 0.8f,
        scaleDuration_02 = 0.4f,
        scaleEase_02 = Ease.InSine,
    };

    public static AnimationEaseData BoosterGenericFlyAnim { get; } = CoinGemGenericFlyAnim with { duration = 0.6f };

    /// <summary>The button of a booster that could help now.</summary>
    public static BoosterHintAnimationData BoosterHintButtonAnimation { get; } = new()
    {
        hintSprite = Art.Get("board/swap_ring"),
        hintEase = new(new(0, 0), new(0.3f, 0.16f), new(1, 0)),
        innerObjectEase = new(new(0, 0), new(0.4f, 0.22f), new(1, 0)),
    };

    /// <summary>The animation of the cells that a booster would reach.</summary>
    public static BoosterHintAnimationData BoosterHintSlotAnimation { get; } = new()
    {
        hintSprite = Art.Get("board/booster_hint"),
        hintEase = new Curve(new(0, 0), new(0.4f, 0.3f), new(1, 0.1f)),
        useGlow = false,
    };

    /// <summary>
    /// The animation for one more booster of its kind. Its curves count in hundredths of the button's size.
    /// </summary>
    public static BoosterHintAnimationData BoosterButtonAddAnimation { get; } = new()
    {
        hintDuration = 0.4f,
        hintEase = new(new(0, 0), new(0.5f, 20), new(1, 1)),
        innerObjectEase = new(new(0, 0), new(0.5f, 25), new(1, 1)),
    };

    /// <summary>How a knitting pattern lies on its button. Today all of them lie as drawn.</summary>
    public static PatternDisplayData GetPatternDisplayData(string guid)
    {
        foreach (var data in _patternDisplayDatas)
            if (data.patternGuid == guid) return data;
        return _defaultPatternDisplayData;
    }

    static readonly PatternDisplayData[] _patternDisplayDatas = [];
    static readonly PatternDisplayData _defaultPatternDisplayData = new("", Vector2.Zero, Vector2.One);
}

/// <summary>The colours that templates can choose for a backdrop.</summary>
public enum UiColorType
{
    PopupBgDefault,
    PopupBgBlue,
    PopupBgRed,
    TopUIGradientColor,
    BgColorDay,
    BgColorNight,
    PopupBgGreen,
}

/// <param name="offset">In parts of the pattern's size.</param>
public readonly record struct PatternDisplayData(string patternGuid, Vector2 offset, Vector2 scale);

/// <summary>How a booster draws the eye: a picture that flashes, and a glow behind it.</summary>
public sealed record BoosterHintAnimationData
{
    static readonly Curve flash = new(new(0, 0), new(0.3f, 1), new(1, 0));

    readonly Sprite? _glowSprite = Art.Get("board/fx/glow");

    public Sprite? hintSprite { get; init; }
    public Curve hintEase { get; init; } = flash;
    public float hintDuration { get; init; } = 0.7f;
    public float hintFadeDuration { get; init; } = 0.25f;

    public bool useGlow { get; init; } = true;
    public Sprite? glowSprite { get => useGlow ? _glowSprite : null; init => _glowSprite = value; }
    public Color glowColor { get; init; } = Theme.Colors.Reward;
    public Curve glowEase { get; init; } = flash;
    public Material? glowMaterial { get; init; } = new("add");
    public float glowFadeDuration { get; init; } = 0.25f;

    /// <summary>The picture inside the button moves too.</summary>
    public bool animateInnerObject { get; init; } = true;
    public Curve innerObjectEase { get; init; } = flash;
}

/// <summary>A flight, and the bubble that swells and shrinks on its way.</summary>
public sealed record AnimationEaseData
{
    public float duration { get; init; }
    public Ease ease { get; init; }
    public float scale_01 { get; init; }
    public float scaleDuration_01 { get; init; }
    public Ease scaleEase_01 { get; init; }
    public float scale_02 { get; init; }
    public float scaleDuration_02 { get; init; }
    public Ease scaleEase_02 { get; init; }
}
