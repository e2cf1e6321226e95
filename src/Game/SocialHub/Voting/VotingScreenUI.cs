using System.Collections;
using static Purlpaws.VSCatSpot;

namespace Purlpaws;

/// <summary>
/// The stage on which the player judges: a banner opens each round, three pets appear, and one of them gets the vote.
/// <see cref="VotingScreen"/> has the rules; the clips that lead from step to step stand in the template.
/// </summary>
public sealed partial class VotingScreenUI : BaseUI
{
    const string newRoundCats = "fw_vote_new_cats", newRoundSound = "fw_voting_round";
    const string bgStartAnim = "bg_start", bgStopAnim = "bg_stop", bgIdleAnim = "bg_idle";
    const int FakeDelta = 0, WinnerDelta = 2, LoserDelta = -1;
    const float PauseBeforeBanner = 1;

    Animator _roundAnimator = null!, _catSpotsAnimator = null!;
    CatLook[] _looks = [];
    int _currentRound;
    bool _catsReady;

    /// <summary>The player can vote: from the appearance of the pets until one of them has got the vote.</summary>
    public bool CanChoose
    {
        get;
        private set
        {
            field = value;
            foreach (var button in _catSpots.SelectMany(static spot => spot._selectBtns)) button.Interactable = value;
        }
    }

    public event Action? backOnClick, photoOnClick;

    /// <summary>Raised with what each look of the round gains or loses, and the round's number.</summary>
    public event Action<(CatLook? Look, int ScoreDelta)[], int>? catVoteOnClick;

    /// <summary>The pets have left the stage.</summary>
    public event Action? catVoteComplete;

    public required Button _backBtn { get; init; }
    public required Button _photoButton { get; init; }

    /// <summary>The area around the pets. A tap there takes the choice back.</summary>
    public required Button _backgroundBtn { get; init; }

    public required TextProxy _targetRoundText { get; init; }
    public required FashionHutLobbyThemeWidgetUI _theme { get; init; }
    public required Skeleton _podium { get; init; }
    public required VSRoundPartUI _roundUi { get; init; }
    public required VSCatSpotsUI _catSpotsUI { get; init; }

    /// <summary>The places of the looks, each for the look with the same index.</summary>
    public required IReadOnlyList<VSCatSpot> _catSpots { get; init; }

    public void SetTheme(string title, DateTime endTime) => _theme.SetTheme(title, showRibbon: true, endTime);

    public void Setup(int round, int rounds)
    {
        (_catsReady, _currentRound) = (false, round);
        _roundUi.SetText(Kit.Digits(round));
        _targetRoundText.Say("ui/social_hub/round_number", round, rounds);
        if (round != 1) ShowBanner();
    }

    /// <summary>Ends when all pets of the round are ready.</summary>
    public async Task SetupLooks(CatLook[] looks)
    {
        // All at once: their garments are drawn on as many threads as there are.
        await Task.WhenAll(_catSpots.Zip(looks, static (spot, look) => spot.Setup(look)));
        (_catsReady, _looks) = (true, looks);
    }

    public override void Show(Action? cb = null, params object?[] args)
    {
        base.Show(cb, args);
        StartRoutine(Begin());

        IEnumerator Begin()
        {
            yield return Wait.Seconds(PauseBeforeBanner);
            ShowBanner();
        }
    }

    public void ReleaseCats()
    {
        foreach (var spot in _catSpots) spot.ReleaseCat();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        foreach (var spot in _catSpots)
        {
            spot.CacheShadowOriginalScale();
            spot.OnVoteClick += VoteOnClick;
            spot.OnSelect += SelectCatOnClick;
            spot.OnInfoCLick += InfoOnClick;
        }
        _roundUi.roundShowEnd += RoundShowEnd;
        _catSpotsUI.OnCatsAppear += ShowCats;
        _catSpotsUI.OnBgStart += () => _podium.Play(bgStartAnim);
        _catSpotsUI.OnBgStop += BgStop;
        _catSpotsUI.OnBgIdle += () => _podium.Play(bgIdleAnim, loop: true);
        _catSpotsUI.OnFadeOutLeft += () => FadeOut(ArrangementType.left);
        _catSpotsUI.OnFadeOutRight += () => FadeOut(ArrangementType.right);
        _catSpotsUI.OnFadeOutAMiddle += () => FadeOut(ArrangementType.middle);
        _catSpotsUI.OnVoteComplete += () => catVoteComplete.SafeInvoke();
        _backBtn.Wired = () => backOnClick?.Invoke();
        _photoButton.Wired = () => photoOnClick?.Invoke();
        _backgroundBtn.Wired = BackgroundOnClick;

        (_roundAnimator, _catSpotsAnimator) = (_roundUi.Node.Get<Animator>()!, _catSpotsUI.Node.Get<Animator>()!);
        _roundAnimator.Enabled = _catSpotsAnimator.Enabled = false;
        _roundUi.Node.Active = _catSpotsUI.Node.Active = _backgroundBtn.Node.Active = false;
    }

    void ShowBanner()
    {
        // Off and on again, so that its clip begins anew.
        _roundUi.Node.Active = false;
        _roundUi.Node.Active = _roundAnimator.Enabled = true;
        AudioAssistant.Shot(newRoundSound);
    }

    void RoundShowEnd()
    {
        if (_catSpotsAnimator.Enabled) _catSpotsAnimator.Trigger("appear");
        else _catSpotsUI.Node.Active = _catSpotsAnimator.Enabled = true;
    }

    void ShowCats()
    {
        StartRoutine(WhenReady());

        IEnumerator WhenReady()
        {
            yield return Wait.For(() => _catsReady);
            CanChoose = true;
            AudioAssistant.Shot(newRoundCats);
            foreach (var spot in _catSpots) spot.Show();
        }
    }

    void BgStop()
    {
        _podium.ClearAll();
        _podium.Play(bgStopAnim);
    }

    void FadeOut(ArrangementType place)
    {
        foreach (var spot in _catSpots)
            if (spot.ArrangType == place) spot.Hide();
    }

    void SelectCatOnClick(ArrangementType place)
    {
        if (!CanChoose) return;
        _backgroundBtn.Node.Active = true;
        _catSpotsAnimator.Trigger($"select_{place}");
        foreach (var spot in _catSpots) spot.OnCatSelect(place);
    }

    void BackgroundOnClick()
    {
        _backgroundBtn.Node.Active = false;
        if (!CanChoose) return;
        _catSpotsAnimator.Trigger("close_select");
        foreach (var spot in _catSpots) spot.UnSelect();
    }

    void VoteOnClick(CatLook chosen, ArrangementType place)
    {
        if (!CanChoose) return;
        CanChoose = false;
        _backgroundBtn.Node.Active = false;
        foreach (var spot in _catSpots)
            if (spot.ArrangType != place) spot.Disappoint();
        _catSpotsAnimator.Trigger($"vote_{place}");
        var votes = Array.ConvertAll(_looks, look => ((CatLook?)look, DeltaOf(look, chosen)));
        catVoteOnClick?.Invoke(votes, _currentRound);
    }

    static int DeltaOf(CatLook look, CatLook chosen) =>
        look.IsFake ? FakeDelta : look == chosen ? WinnerDelta : LoserDelta;

    static void InfoOnClick(CatLook look) => CatInfoWindow.Show(look, CatInfoWindow.ScreenMode.Voting);
}
