/*
 * Runs the gift screen at the end of a party: rewards are put into boxes, the boxes pop in one by
 * one, the player taps them open, and a button reports that the player is done. FillReward has to
 * come before the entrance that Show starts, since that skips empty boxes. Taps, the finish button
 * and the back key all depend on _acceptInput and isOpening, and AllowTaps carries a change of
 * these over to the buttons. The pet accompanies it with clips, one routine at a time.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>The party's view. It shows what the boxes hold; the <see cref="EventController"/> pays.</summary>
public sealed partial class MapEventUI : BaseUI, IBackable
{
    const string CAT_START = "PARTY_START", CAT_IDLE = "PARTY_IDLE_4";
    const int PetReactions = 3;
    const float _animAppearPercent = 0.3f, LastLook = 1;

    readonly PopupHold popupHold = new();
    CatView? _catView;
    Routine? petRoutine;
    bool _acceptInput;
    string _locationName = "";

    public event Action? onFinishButtonClick;

    /// <summary>Raised before the box shows what it holds.</summary>
    public event Action? onBoxOpen;

    public required KitButton finishEventButton { get; init; }

    /// <summary>Asks to open the boxes, until all are.</summary>
    public required Image Banner { get; init; }

    public required Node catAnchorPoint { get; init; }
    public required Node SceneryParent { get; init; }
    public required IReadOnlyList<MapEventUIEntry> boxes { get; init; }

    /// <summary>The inventory has the rewards already: none is paid again, and a counter starts below its true number.
    /// </summary>
    public bool ArePaid { get; set; }

    public bool CanBack => _acceptInput && Node.Active && !isOpening;
    public bool CanBackMore => false;

    public void Back() => UIOnFinishQuestClick();

    public void SetCatView(CatView view)
    {
        _catView = view;
        view.Node.SetParent(catAnchorPoint, keepWorld: false);
    }

    /// <summary>Into the first empty box, if there is one.</summary>
    public void FillReward(ItemReward reward)
    {
        // Boxes fill in list order, and a reward that finds none empty is dropped without a word.
        // The tap handler is added here, so an empty box doesn't react.
        if (boxes.FirstOrDefault(static box => !box.wasFilled) is not { } box) return;
        box.reward = reward;
        box.button.Clicked += () =>
        {
            if (_acceptInput && !isOpening) StartRoutine(OpenBox(box));
        };
    }

    public async Task SetupEventLocation(Quest quest)
    {
        if (quest.PayloadText("event_bg") is not { } name || Core.Get<PartiesDB>() is not { } parties) return;
        var scenery = await parties.GetLocationEventAsync(name, AspectHelper.IsWideScreen ? "iPad" : "iPhone", default);
        // Noted even if the view died during the load, so that UnloadLocation can still release
        // the scenery.
        _locationName = name;
        if (this.IsAlive()) scenery?.Create(SceneryParent);
    }

    public void UnloadLocation()
    {
        if (_locationName != "") Core.GetOrDefault<PartiesDB>()?.UnloadLocationEvent(_locationName);
        _locationName = "";
    }

    public void UIOnFinishQuestClick()
    {
        // Asked again although the button is disabled at such times, because Back comes here
        // without it.
        if (!_acceptInput || isOpening) return;
        AnalyticHelper.LogFtue(FTUEEventType.tap_complete_event);
        onFinishButtonClick?.Invoke();
    }

    public void OpenRemainingBoxes(Action done)
    {
        // Stays false from here on, so the player can't tap or leave while the boxes open one
        // after another.
        _acceptInput = false;
        AllowTaps();
        StartRoutine(OpenAll());

        IEnumerator OpenAll()
        {
            foreach (var box in boxes) yield return StartRoutine(OpenBox(box));
            yield return Wait.Seconds(LastLook);
            done();
        }
    }

    public override void Show(Action? cb = null, params object?[] args)
    {
        base.Show(cb, args);
        Core.Get<UIManager>()?.RegisterBackable(this);
        popupHold.Take(this);
        StartRoutine(Begin());
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        Core.Get<UIManager>()?.UnRegisterBackable(this);
        popupHold.LetGo();
        base.Hide(cb, args);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        finishEventButton.Clicked += UIOnFinishQuestClick;
        AllowTaps();
    }

    IEnumerator Begin()
    {
        // Without a SceneManager there is nothing to wait for.
        yield return Wait.While(static () => Core.GetOrDefault<SceneManager>() is { IsSceneFullyLoaded: false });
        AudioAssistant.Shot("Purlpaws_StartEvent");
        PlayPet(CAT_START);
        // Three filled boxes come at 0, 0.3 and 0.6 seconds, and taps count from 0.9.
        foreach (var box in boxes.Where(static box => box.wasFilled))
        {
            box.Appear();
            yield return Wait.Seconds(_animAppearPercent);
        }
        _acceptInput = true;
        AllowTaps();
    }

    bool AnyWrapped => boxes.Any(static box => box.wasFilled && !box.opened);

    void AllowTaps()
    {
        bool areAllowed = _acceptInput && !isOpening;
        // Not by Interactable: grey would say that something is forbidden.
        finishEventButton.Enabled = areAllowed;
        // Changed only while taps are allowed, so the button keeps its look while a box opens. It
        // becomes the main one once no filled box is left closed.
        if (areAllowed) finishEventButton.Kind = AnyWrapped ? ButtonKind.Plain : ButtonKind.Main;
        foreach (var box in boxes) box.button.Enabled = areAllowed && !box.opened;
    }

    /// <summary>
    /// A roll of 0 for the left box gives PARTY_BOX_OPEN_HAPPY_1_LEFT. The invariant upper case
    /// keeps the name the same in every system language.
    /// </summary>
    void PlayPetReaction(EventBoxType side) => PlayPet(
        $"PARTY_BOX_OPEN_HAPPY_{RandomSource.Shared.Range(0, PetReactions) + 1}_{side.ToString().ToUpperInvariant()}");

    /// <summary>Plays the clip once, and then goes on dancing.</summary>
    void PlayPet(string clip)
    {
        // Otherwise the former routine would start its idle loop in the middle of the new clip.
        petRoutine?.Stop();
        if (_catView.Alive() is { } pet) petRoutine = StartRoutine(Play(pet));

        IEnumerator Play(CatView pet)
        {
            pet.StopCatAnimation();
            pet.PlayAnimationWithSound(clip);
            yield return Wait.Seconds(pet.GetAnimDuration(clip));
            pet.PlayLoopedAnimation(CAT_IDLE);
        }
    }
}
