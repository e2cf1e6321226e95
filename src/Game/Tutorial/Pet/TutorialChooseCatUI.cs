/*
 * Runs a screen of three kittens from their entrance to a pick and back again. Build lays out the
 * nodes, OnCreate wires the taps, and OnStart gives each pet its markers and starts Intro, which
 * waits until the level is covered before the titles and pets come in. A tap goes through
 * UISelectOnClick to Select, and BackButtonClick undoes it. They share selectedCat: while it is
 * set further taps are ignored, and only BackButtonClick clears it.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>Three kittens to choose from. While the picked one greets the player, an arrow takes it back.</summary>
public sealed class TutorialChooseCatUI : TutorialChooseCatUIBase
{
    /// <summary>The pets are about to come.</summary>
    public event Action? onStart;

    public required Node catNamePanel { get; init; }
    public required CanvasGroup _background { get; init; }
    public required Button _backButton { get; init; }
    public required Image _godrays { get; init; }
    public required TextProxy _title1 { get; init; }
    public required TextProxy _title2 { get; init; }
    public required TextProxy _title3 { get; init; }
    public required List<TutorialChooseCatEntity> _cats { get; init; }
    public required Node _centerTragetPoint { get; init; }

    // One marker for each pet.
    public required List<Node> _initialPoints { get; init; }
    /// <summary>
    /// Both lists follow the order of _cats. Here the middle pet stands 90 units above its
    /// neighbours, at -110 against -200; in the other list it is 710 above them, at 200 against
    /// -510.
    /// </summary>
    public required List<Node> _defaultPositionsStandart { get; init; }
    public required List<Node> _defaultPositionsFullHd { get; init; }

    public TutorialChooseCatEntity? selectedCat { get; private set; }

    /// <summary>The pets stand in a row, or where a tall window has room, in a triangle.</summary>
    List<Node> Places => AspectHelper.NearestAspect == 0 ? _defaultPositionsStandart : _defaultPositionsFullHd;

    Node[] Titles => [_title1.Node, _title2.Node, _title3.Node];

    /// <summary>
    /// Runs the callback at once and nothing more; the entrance is started by OnStart.
    /// </summary>
    public override void Show(Action? cb = null, params object?[] args) => cb.SafeInvoke();

    public void SetNamePanelActiveState(bool isShown) => catNamePanel.Active = isShown;

    public override void AnimateBackground(float fadeVal, float animTime, Action? completeCb)
    {
        // Disabled first, so that the pick can't be taken back during the fade. The pets hang on
        // the screen and not on the wall, so the wall's fade misses them and the picked one needs
        // its own.
        _backButton.Enabled = false;
        selectedCat?.FadeOut();
        RestoreUIState();
        _background.FadeTo(fadeVal, animTime).Completed(completeCb.SafeInvoke);
    }

    internal static Node Build()
    {
        var (screen, wall) = NewScreen(Footprint.TutorialChooseCatUI);
        var rays = Windowsill.AddRays(wall);
        var greeting = wall.AddRect("Greeting").Fill().Off();
        Windowsill.AddTitle(greeting, "Title", "tutorial/pet/chosen", 0.83f);
        AddPillow(greeting);
        return screen.Node.Add(new TutorialChooseCatUI
        {
            _background = wall,
            _godrays = rays,
            _title1 = Windowsill.AddTitle(wall, "Title", "tutorial/pet/welcome", 0.83f),
            _title2 = AddLine(wall, "Question", "tutorial/pet/question", 0.76f),
            _title3 = wall.AddPhrase("Prompt", "tutorial/pet/prompt", Theme.ButtonText, new(1100, 100))
                .At(Anchor.Bottom, 0, 95),
            catNamePanel = greeting.Node,
            _backButton = AddBackButton(wall).Off(),
            _cats =
            [
                TutorialChooseCatEntity.AddTo(screen, "cat_brit", "pets/pudding"),
                TutorialChooseCatEntity.AddTo(screen, "cat_tabby", "pets/bramble"),
                TutorialChooseCatEntity.AddTo(screen, "cat_red", "pets/paprika"),
            ],
            _centerTragetPoint = AddCentre(screen),
            _initialPoints = [AddEntrance(screen, -490), AddEntrance(screen, 0), AddEntrance(screen, 490)],
            _defaultPositionsStandart =
            [
                AddMarker(screen, -494, -200, 0.96f, 3), AddMarker(screen, 0, -110, 1.04f),
                AddMarker(screen, 494, -200, 0.96f, -3),
            ],
            _defaultPositionsFullHd =
            [
                AddMarker(screen, -340, -510, 1.12f, 3), AddMarker(screen, 0, 200, 1.12f),
                AddMarker(screen, 340, -510, 1.12f, -3),
            ],
        }).Node;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _backButton.Wired = BackButtonClick;
        foreach (var pet in _cats) pet.OnSelect += UISelectOnClick;
    }

    /// <summary>
    /// Starts the intro here and not at the screen's creation: in the popups' queue it is switched off, which would end
    /// the intro.
    /// </summary>
    protected override void OnStart()
    {
        // One index picks the pet, its entrance and its place, so the lists must keep the same
        // order, and none of the point lists may be shorter than _cats.
        foreach (var (i, pet) in _cats.Index())
            pet.SetTargetTransforms(_initialPoints[i], Places[i], _centerTragetPoint);
        // Places is read inside the callback, so each run uses the list that suits the aspect at
        // that moment.
        Screen.Fit(this, () =>
        {
            foreach (var (i, pet) in _cats.Index()) pet.SetFramePlace(Places[i]);
        });
        StartRoutine(Intro());
    }

    IEnumerator Intro()
    {
        // Hidden before the first wait, or the titles would stand there at full size until the
        // level is covered.
        foreach (var title in Titles) title.LocalScale = Vector2.Zero;
        _godrays.Alpha = 0;
        yield return CoverLevel();
        yield return Wait.Seconds(IntroDelay);

        _godrays.FadeTo(1, 1).After(0.2f);
        // The titles start at 0, 0.2 and 0.5 seconds and take 0.5 each, so the last is done after
        // one second. The pets don't wait for that.
        foreach (var (title, delay) in Titles.Zip([0, 0.2f, 0.5f])) Grow(title, 0.5f).After(delay);
        onStart.SafeInvoke();
        yield return BringIn(_cats);
    }

    void UISelectOnClick(TutorialChooseCatEntity pet)
    {
        // The pick is stored before the routine starts, so a second tap during the reaction time
        // finds it set and does nothing.
        if (selectedCat == null) StartRoutine(Select(selectedCat = pet));
    }

    IEnumerator Select(TutorialChooseCatEntity pet)
    {
        pet.ClickReaction();
        yield return Wait.Seconds(ReactionTime);
        onSelectCLick.SafeInvoke(pet);
        foreach (var title in Titles)
        {
            // A quick pick can come while a title is still growing; without this, that tween and
            // the shrinking one would both drive its scale.
            Tweens.Kill(title);
            title.ScaleTo(0, 0.1f);
        }
        foreach (var other in _cats.Where(other => other != pet)) other.FadeOut();
        pet.ScaleToCenter();
        // One assignment switches the button and the name panel together. Until here the button is
        // off, so a pick can't be taken back during the reaction.
        SetNamePanelActiveState(_backButton.Node.Active = true);
        catNamePanel.PopIn(0.3f);
    }

    void BackButtonClick()
    {
        SetNamePanelActiveState(_backButton.Node.Active = false);
        // The pick is cleared last, since this filter and RestorePosition still need it. Cleared
        // earlier, it would leave the picked pet in the middle.
        foreach (var other in _cats.Where(other => other != selectedCat)) other.FadeIn();
        selectedCat?.RestorePosition();
        foreach (var (title, seconds) in Titles.Zip([0.5f, 0.8f, 1])) Grow(title, seconds);
        selectedCat = null;
    }

    static Tween Grow(Node title, float seconds) => title.ScaleTo(1, seconds).WithEase(Ease.OutBack);
}
