/*
 * Explains the race on three picture cards, with a countdown to its end. The constructor builds
 * the cards; Show starts the timer, keeps the caller's data and saves that the guide has been
 * seen. The button leads to the leaderboard, or just closes the guide if it was opened from there.
 */
namespace Purlpaws;

public sealed class GfGuideShowData
{
    public bool fromGoldenFishesLeaderboard;
}

/// <summary>The rules of the race, in three steps.</summary>
public sealed class GoldenFishesGuideUI : AnimatedUIBackable
{
    readonly BaseTimer _timer;
    GfGuideShowData? _showData;

    GoldenFishesGuideUI(PopupWindow window)
    {
        window.AddPet(PetMood.Happy);
        _timer = window.AddCountdown("Timer");
        AddStep("catch", "board/chips/golden_fish");
        AddStep("climb", Fisher.Medals[0]);
        AddStep("win", Fisher.Gift);
        window.Buttons.AddMainButton("Go", "fishes/rules/go", OnLetsGoClick);

        void AddStep(string step, string art)
        {
            // The step's name is also the end of its text key: "catch" reads "fishes/rules/catch".
            var card = window.AddInset(step, new(Theme.Sizes.BodyWidth, 210));
            card.AddOrnament("Picture", art, new(170)).At(-420, 0);
            card.AddPhrase("Text", $"fishes/rules/{step}", Theme.Text, new(800, 180)).At(100, 0);
            card.WithMirroredParts();
        }
    }

    public override void Show(Action? cb = null, params object?[] args)
    {
        GoldenFishAudioEvents.InfoOpen();
        base.Show(cb, args);
        _showData = args.FirstOrDefault() as GfGuideShowData;
        // The guide also works without a controller; the timer is then hidden.
        var fishes = Core.GetOrDefault<GoldenFishesController>();
        _timer.Node.Active = fishes != null;
        if (_timer.CountDownTo(fishes?.ActiveGoldenFishes)) _timer.OnTimeExpired += OnRaceOver;
        GoldenFishesController.Saved?.gfInfoGraphicsWasShown = true;
        GoldenFishesController.Save();
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        GoldenFishAudioEvents.InfoClose();
        base.Hide(cb, args);
        _showData = null;
    }

    internal static void Register() => Templates.Register(Footprint.GoldenFishesGuideUI, static () =>
    {
        var window = new PopupWindow(Footprint.GoldenFishesGuideUI, "fishes/title") { Closable = true };
        return window.For(new GoldenFishesGuideUI(window));
    });

    void OnRaceOver()
    {
        // The handler takes itself off before the timer is switched to the text for a finished
        // race.
        _timer.OnTimeExpired -= OnRaceOver;
        _timer.CountDownTo(null);
    }

    void OnLetsGoClick()
    {
        // Missing data counts as coming from elsewhere, so the leaderboard is opened then too.
        if (_showData is not { fromGoldenFishesLeaderboard: true })
            Helpers.CreateInstance<BaseUI>(Footprint.GoldenFishesLeaderboardPopup)?.Show();
        HideAndDestroy();
    }
}
