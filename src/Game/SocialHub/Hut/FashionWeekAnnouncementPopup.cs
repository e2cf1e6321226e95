/*
 * Leads the player through the three acts. Setup has to come before Show, since it fills the clip
 * player and notes where the winged pet belongs. Show loads the pets, opens the popup and plays
 * the first clip; from then on Advance moves from act to act, and LetsGo or Back ends it. The
 * clips report their moments to OnAnimationEvent. The current step is shared by all this and is
 * the index of the clip playing, or End once the player has skipped to the last picture.
 */
namespace Purlpaws;

/// <summary>
/// Tells what a fashion week is about, as a little play in three acts: a pet puts on what the dress code asks for, the
/// player's own comes with a winner's wings, and then the gifts. It saves nothing; whoever opens it does.
/// </summary>
public sealed partial class FashionWeekAnnouncementPopup : AnimatedUI, IBackable
{
    /// <summary>
    /// Gifts is the index of the third clip. End is one past the last clip and only a state, so it
    /// can't be played.
    /// </summary>
    const int Gifts = 2, End = 3;

    readonly CancellationTokenSource _cts = new();
    IFashionWeekData? _fw;
    Node? _catParentParent;
    int _currentStep;
    bool _goToSocialHubOnFinish;

    public event Action? onLetsGo, onClose;

    public required TextProxy _themeName { get; init; }
    public required TextProxy _conditionDescription { get; init; }
    public required LocalizedString _conditionStartText { get; init; }
    public required Button _closeButton { get; init; }
    public required Button _letsGoButton { get; init; }

    /// <summary>Leads to the next act.</summary>
    public required Button _skipButton { get; init; }

    public required ClipPlayer _stepAnimationController { get; init; }
    public required IReadOnlyList<Clip> _stepAnimations { get; init; }
    public required Skeleton _hatsLoopAnimation { get; init; }

    public bool CanBack => true;
    public bool CanBackMore => false;

    /// <param name="goToSocialHubOnFinish">Whether the main button leads to the fashion hut.</param>
    public void Setup(IFashionWeekData? fashionWeek, bool goToSocialHubOnFinish)
    {
        // Nothing is set without a week. If no clips were added before, PlayStep then finds none
        // and returns.
        if (fashionWeek == null)
        {
            EngineLog.Error("Fashion week is null!");
            return;
        }
        (_fw, _goToSocialHubOnFinish) = (fashionWeek, goToSocialHubOnFinish);
        _themeName.text = fashionWeek.Title.value;
        _conditionDescription.text = $"{_conditionStartText.value}: {fashionWeek.DetailedConditionText.value}";
        // Has to be read while the pet is still in its own place. During the second act this would
        // be the front of the stage, and HideWingCat would leave it there.
        _catParentParent = _catParent.Node.Parent;
        _currentStep = 0;
        // Cleared first, so a second Setup doesn't add the clips twice.
        _stepAnimationController.Clips.Clear();
        _stepAnimationController.Clips.AddRange(_stepAnimations);
    }

    /// <summary>Opens the popup. It comes into sight when its pets have loaded, or have failed to.</summary>
    public override void Show(Action? cb = null, params object?[] args)
    {
        _letsGoButton.Wired = LetsGo;
        _closeButton.Wired = Back;
        _skipButton.Wired = Advance;
        Open().Forget();

        async Task Open()
        {
            // A failure costs only the pets: if the first can't be loaded, the second isn't tried
            // and the popup opens without them. A cancellation isn't caught and ends Open before
            // anything is shown.
            try
            {
                await SeatFirstPet();
                await SeatWingedPet();
            }
            catch (Exception error) when (error is not OperationCanceledException)
            {
                EngineLog.Warning("Error spawning cats for FashionWeek Announce. Displaying without them. "
                    + $"Msg: {error.Message}");
            }
            // The popup may have been destroyed while the pets were loading.
            if (!this.IsAlive()) return;
            Node.Active = true;
            base.Show(cb, args);
            PlayStep(_currentStep);
        }
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        base.Hide(cb, args);
        // From here the buttons do nothing, and with the week gone GiftOf and DressFirstPet have
        // nothing to work with.
        _closeButton.Wired = _letsGoButton.Wired = _skipButton.Wired = null;
        _fw = null;
    }

    public void PlayStep(int step)
    {
        if (step >= _stepAnimationController.Clips.Count) return;
        _stepAnimationController.Stop();
        _stepAnimationController.Play(_stepAnimationController.Clips[step].Name);
        _currentStep = step;
    }

    /// <summary>Called by the clips at their marked moments.</summary>
    public void OnAnimationEvent(string name)
    {
        switch (name)
        {
            case "loop_hats":
                _hatsLoopAnimation.Play("loop", loop: true);
                break;
            case "put_cloth_on":
                DressFirstPet().Forget();
                break;
            case "show_rewards_4":
                ShowGrownGifts(4);
                break;
            case "show_rewards_5":
                ShowGrownGifts(5);
                break;
            default:
                EngineLog.Error($"Event with param {name} is not implemented yet");
                break;
        }
    }

    public void LetsGo()
    {
        onLetsGo.SafeInvoke();
        // Copied for the callback, which runs after the popup has been hidden.
        bool goesToHut = _goToSocialHubOnFinish;
        HideAndDestroy(() =>
        {
            if (!goesToHut || Core.Get<UIBottomPanelManager>() is not { } bar) return;
            bar.SwitchButtonToType(PanelType.Cat, null, saveTab: false, withSound: false);
            Core.Get<SceneManager>()?.LoadScene(SceneName.FashionHut, null, withFading: true);
            bar.DestroyUi();
        });
    }

    public void Back()
    {
        onClose.SafeInvoke();
        foreach (var slot in _loader) slot.ReleaseItem();
        HideAndDestroy();
    }

    protected override void OnDestroy()
    {
        // Loads under way are told to stop before the pets are released.
        _cts.Cancel();
        ReleasePets();
        base.OnDestroy();
    }

    /// <summary>
    /// Presses lead from step 0 to 1, from 1 to the gifts, from the gifts to their last picture and
    /// from there to LetsGo.
    /// </summary>
    void Advance()
    {
        if (_currentStep == 0)
        {
            // The first step is handled apart because it brings the winged pet to the front, while
            // each later press sends it back.
            PlayCatWingsAppearAnimation();
            PlayStep(1);
            return;
        }
        HideWingCat();
        switch (_currentStep)
        {
            case 1:
                _wingCat.Alive()?.Play("finish");
                _wings.Alive()?.PopOut();
                // The cards are filled before the clip plays, as ShowGifts begins to enlarge the
                // first one at time 0.
                LoadViews();
                PlayStep(Gifts);
                break;
            case Gifts:
                var act = _stepAnimationController.Clips[Gifts];
                // At time 3 ShowGifts has all cards at full size and the five-star picture on, and
                // the main button is in place.
                act.Time = act.Length;
                _currentStep = End;
                break;
            case End:
                LetsGo();
                break;
            default:
                PlayStep(_currentStep + 1);
                break;
        }
    }
}
