/*
 * Shows how much of all achievements is done, as one line of text and one bar. OnCreate fetches
 * the manager, and each Show sums the progress anew and takes the popup hold, which Hide gives
 * back. The back button only passes the click to onBackButtonClick, so whoever opens the screen
 * has to set that and call Hide.
 */
namespace Purlpaws;

/// <summary>A bare screen about achievements. No popup comes while it is open, and its opener closes it.</summary>
public sealed class AchievementUI : BaseUI, IBackable
{
    readonly PopupHold popupHold = new();

    public Action? onBackButtonClick { get; set; }

    public AchievementManager? _achievementManager { get; private set; }

    public required TextProxy Summary { get; init; }
    public required ProgressBar Progress { get; init; }
    public required Button BackButton { get; init; }

    public bool CanBack => true;
    public bool CanBackMore => false;

    public override void Show(Action? cb = null, params object?[] args)
    {
        base.Show(cb, args);
        // Without a manager the list is empty, and text and bar tell 0 of 0.
        var all = _achievementManager?.GetAchievements() ?? [];
        // Progress is added up over the achievements: 3 of 10 and 5 of 5 give 8 of 15.
        var (earned, total) = (all.Sum(static it => it.currentProgress), all.Sum(static it => it.targetProgress));
        Summary.Say("achievement/summary", earned, total);
        Progress.Show(earned, total);
        popupHold.Take(this);
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        popupHold.LetGo();
        base.Hide(cb, args);
    }

    /// <summary>
    /// The back key is accepted but closes nothing; only BackButton leads to the opener's handler.
    /// </summary>
    public void Back() { }

    protected override void OnCreate()
    {
        base.OnCreate();
        _achievementManager = Core.Get<AchievementManager>();
        BackButton.Wired = () => onBackButtonClick.SafeInvoke();
    }

    internal static void Register() => Templates.Register(Footprint.AchievementUI, static () =>
    {
        var screen = Kit.NewScreen(Footprint.AchievementUI);
        screen.AddBackdrop();
        var panel = screen.AddPanel("Panel", "achievement/title");
        var rosettes = panel.AddInset("Rosettes", new(0, 380)).FullWidth();
        rosettes.AddOrnament("Glow", "board/fx/glow", new(760, 360)).Color = Theme.Colors.Reward;
        AddRosette(1, "paw", -270, 240);
        AddRosette(2, "crown", 270, 240);
        AddRosette(3, "star_on", 0, 320);
        return screen.Node.Add(new AchievementUI
        {
            Progress = panel.AddProgressBar("Progress"),
            Summary = panel.AddText("Summary", "", Theme.Text),
            BackButton = panel.Frame.AddCloseButton(),
        }).Node;

        // The icon follows the rosette's size: at 240 it is 100.8 wide and sits 14.4 above the
        // centre.
        void AddRosette(int level, string icon, float x, float size) => rosettes
            .AddOrnament("Rosette", $"quests/rosette_{level}", new(size)).At(x, 0)
            .AddIcon("Icon", icon, size * 0.42f).At(0, size * 0.06f);
    });
}
