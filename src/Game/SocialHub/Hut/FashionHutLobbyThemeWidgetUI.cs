namespace Purlpaws;

/// <summary>The theme of a week on its banner, with the time that is left.</summary>
public class FashionHutLobbyThemeWidgetUI : Component
{
    public required TextProxy ThemeName { get; init; }
    public required Node RibbonRoot { get; init; }

    /// <summary>Holds the theme's name.</summary>
    public required Node RegularTextsRoot { get; init; }

    public required Node ComingSoonLabelRoot { get; init; }
    public required BaseTimer TimerUi { get; init; }
    public required TextProxy ComingSoonLabel { get; init; }

    /// <param name="endTime">By the server's clock.</param>
    public virtual void SetTheme(string themeText, bool showRibbon, DateTime endTime)
    {
        TimerUi.Node.Active = true;
        TimerUi.Setup(endTime, updateInterval: 1, BaseTimer.TimerTimeType.ServerTime);
        RegularTextsRoot.Active = ThemeName.Node.Active = true;
        ComingSoonLabelRoot.Active = false;
        ThemeName.text = themeText;
        RibbonRoot.Active = showRibbon;
    }

    /// <summary>A text in place of theme and time.</summary>
    public virtual void ShowComingSoon(string text, bool showRibbon)
    {
        HideAll();
        RibbonRoot.Active = showRibbon;
        ComingSoonLabelRoot.Active = true;
        ComingSoonLabel.text = text;
    }

    public void HideTimer() => TimerUi.Node.Active = false;

    protected override void OnCreate() => TimerUi.OnTimeExpired += HideTimer;

    protected void HideAll()
    {
        HideTimer();
        RibbonRoot.Active = RegularTextsRoot.Active = ThemeName.Node.Active = ComingSoonLabelRoot.Active = false;
    }
}

/// <summary>The one over the hut's entrance. Between two weeks it has a large sign instead.</summary>
public sealed class FashionHutLobbyThemeWidgetEntranceUI : FashionHutLobbyThemeWidgetUI
{
    const string BigTitleTextLocalizationKey = "ui/fashion_week/entrance/theme_widget/big_title";

    public required Node _bigTitleBgRoot { get; init; }
    public required TextProxy _bigTitleText { get; init; }

    public override void SetTheme(string themeText, bool showRibbon, DateTime endTime)
    {
        _bigTitleBgRoot.Active = false;
        base.SetTheme(themeText, showRibbon, endTime);
    }

    public override void ShowComingSoon(string text, bool showRibbon)
    {
        _bigTitleBgRoot.Active = false;
        base.ShowComingSoon(text, showRibbon);
    }

    /// <summary>Shows a text on the large sign.</summary>
    public void ShowComingSoonUnreachableFws(string text)
    {
        HideAll();
        _bigTitleBgRoot.Active = true;
        _bigTitleText.text = text;
    }

    /// <param name="startTime">By the server's clock.</param>
    public void SetNextWeekMessage(DateTime startTime)
    {
        if (Core.Get<LocalizationAssistant>() is not { } texts) return;
        var (month, day) = texts.GetDate(startTime);
        ShowComingSoonUnreachableFws(texts.Format(BigTitleTextLocalizationKey, month, day));
    }
}

public static partial class Kit
{
    const float PosterHeight = 1990;

    static readonly Vector2 themeBanner = new(1100, 220), posterSize = new(760, 520);

    static bool HasWallForPoster => Screen.Height >= PosterHeight + 620;

    /// <summary>The banner with a contest's theme and time. It hangs from the middle of its upper edge.</summary>
    public static FashionHutLobbyThemeWidgetUI AddContestTheme(this IHasNode parent, string name)
    {
        var (root, banner, theme, comingSoon, timer) = parent.AddThemeParts(name);
        return root.Node.Add(new FashionHutLobbyThemeWidgetUI
        {
            RibbonRoot = banner,
            RegularTextsRoot = theme.Node.Parent!,
            ThemeName = theme,
            ComingSoonLabelRoot = comingSoon.Node,
            ComingSoonLabel = comingSoon,
            TimerUi = timer,
        });
    }

    internal static FashionHutLobbyThemeWidgetEntranceUI AddEntranceTheme(this IHasNode parent, string name)
    {
        var (root, banner, theme, comingSoon, timer) = parent.AddThemeParts(name);
        var sign = root.AddOrnament("Sign", "contest/plate", new(1100, 300)).At(Anchor.Top, 0, -170);
        return root.Node.Add(new FashionHutLobbyThemeWidgetEntranceUI
        {
            RibbonRoot = banner,
            RegularTextsRoot = theme.Node.Parent!,
            ThemeName = theme,
            ComingSoonLabelRoot = comingSoon.Node,
            ComingSoonLabel = comingSoon,
            TimerUi = timer,
            _bigTitleBgRoot = sign.Node,
            _bigTitleText = sign.AddText("Words", "", Theme.Heading, new(940, 128)).At(0, -15),
        });
    }

    /// <summary>
    /// Adds a poster to the part of the wall that only a tall window shows. The paper is the parent of the returned
    /// picture.
    /// </summary>
    internal static Image AddWeekPoster(this IHasNode room, string name) =>
        AddPoster(room.AddPaper(name, posterSize).At(Anchor.Bottom, 0, PosterHeight)
            .OnlyWhile(static () => HasWallForPoster));

    /// <summary>A smaller one for windows in which that part of the wall is out of sight.</summary>
    internal static Image AddLowWeekPoster(this IHasNode parent, string name, Vector2 at) =>
        AddPoster(parent.AddPaper(name, posterSize).At(at.X, at.Y).Scaled(0.62f)
            .OnlyWhile(static () => !HasWallForPoster));

    static Image AddPoster(UIRect paper)
    {
        paper.Node.LocalRotation = -2;
        return paper.Off().AddOrnament("Theme", null, new(640, 400));
    }

    internal static void ShowWeek(this Image poster, IFashionWeekData week)
    {
        poster.ShowOrHide(week.SplashId is { Length: > 0 } picture ? Art.Get(picture) : null);
        poster.Node.Parent?.Active = poster.Sprite != null;
    }

    static (UIRect Root, Node Banner, TextProxy Theme, TextProxy ComingSoon, BaseTimer Timer) AddThemeParts(
        this IHasNode parent, string name)
    {
        var root = parent.AddRect(name, themeBanner with { Y = 330 }).WithPivot(Anchor.Top);
        var banner = root.AddOrnament("Banner", "contest/banner", themeBanner).At(Anchor.Top, 0, -themeBanner.Y / 2);
        var texts = root.AddRect("Texts", themeBanner).At(Anchor.Top, 0, -themeBanner.Y / 2);
        var regular = texts.AddRect("Regular");
        var theme = AddWords(regular, "Theme").At(0, -3);
        // The sign would cover the upper one of two lines.
        theme.Label!.Wraps = false;
        regular.AddEventSign("home/contest", "contest/icon").At(0, 87);
        var timer = root.AddCountdown("Time Left").At(Anchor.Top, 0, -themeBanner.Y - 30);
        return (root, banner.Node, theme, AddWords(texts, "Coming Soon"), timer);

        static TextProxy AddWords(IHasNode parent, string name) =>
            parent.AddText(name, "", Theme.Title with { Size = 72 }, new(800, 130));
    }
}
