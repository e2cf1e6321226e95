namespace Purlpaws;

/// <summary>What the interface shares in every subsystem: backdrops and flights. The values come from the theme.</summary>
public static partial class UIConfig
{
    public static Color PopupBgDefault => Theme.Colors.Backdrop;
    public static Color PopupBgBlue { get; } = Color.Parse("#123A5A").WithAlpha(0.7f);
    public static Color PopupBgGreen { get; } = Color.Parse("#0C4A3A").WithAlpha(0.7f);
    public static Color PopupBgRed { get; } = Color.Parse("#6A1226").WithAlpha(0.7f);
    public static Color TopUIGradientColor => Theme.Colors.Second;
    public static Color BgColorDay => Theme.Colors.Paper;
    public static Color BgColorNight { get; } = Color.Parse("#2E2350");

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
