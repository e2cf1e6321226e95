namespace Purlpaws;

// The pet on its shelf, and how it goes and comes.
public sealed partial class GameUI
{
    /// <summary>The pet's size on its shelf. It needs some room above its ears when it jumps for joy.</summary>
    const float CatSize = 0.87f;

    /// <summary>The pet sits a little to the left, because its tail lies at the right.</summary>
    const float CatMiddle = -14, CatWidth = 320, CatTail = 195;

    const float RibbonFadeTime = 0.3f;

    const string MoveCatAwaySound = "MoveAway", MoveCatBackSound = "MoveBack";

    /// <summary>Specials go off, or matches follow each other, and the board hasn't come to rest since.</summary>
    bool isCheering;

    /// <summary>Where the pet sits, and where it waits out of sight.</summary>
    public required UIRect catRoot { get; init; }
    public required UIRect catRootHidden { get; init; }
    public required UIRect catRootHiddenLeft { get; init; }

    public required Image[] _catFrameRibbons { get; init; }

    public CatView? catView { get; private set; }
    public bool CatReady => catView != null;
    ILevelPet? ILevelScreen.Pet => catView;

    CatTemper TemperOfPet => isCheering || Core.GetOrDefault<SessionAssistant>() is { reachedTheTarget: true }
        ? CatTemper.Delighted
        : areMovesFew ? CatTemper.Worried : CatTemper.Calm;

    public void HideRibbons()
    {
        foreach (var ribbon in _catFrameRibbons) ribbon.FadeTo(0, RibbonFadeTime);
    }

    public void SetCatView(CatView view)
    {
        catView = view;
        view.Node.SetParent(catRoot.Node.Parent, keepWorld: false);
        view.Node.Position = catRoot.Node.Position;
        FitCat();
    }

    /// <summary>Makes the pet smaller by what its hat adds to it. Call it when the pet is dressed.</summary>
    public void FitCat()
    {
        if (catView is { } pet) pet.Node.LocalScale = new Vector2(CatSize * CatView.BareHeight / pet.Height);
    }

    /// <summary>A place of the pet in the world; by default its usual one.</summary>
    public Vector2 GetRelativeToCatPos(UIRect? place = null) => (place ?? catRoot).Node.Position;

    // These call back at once if there is no pet to wait for.

    public void MoveCatDown(float duration, Action? cb = null)
    {
        if (catView == null) cb.SafeInvoke();
        else SendAway(catRootHidden, duration, cb);
    }

    /// <summary>Sends the pet away to the left: it ducks, then slips out past the frame there.</summary>
    public void MoveCatLeft(float duration, Action? cb = null)
    {
        const float duck = 40, duckTime = 0.2f, lean = -6;
        if (catView is not { } pet)
        {
            cb.SafeInvoke();
            return;
        }
        pet.Node.TurnLocalTo(lean, duckTime).After(duckTime);
        pet.Node.MoveLocalYTo(pet.Node.LocalPosition.Y - duck, duckTime).WithEase(Ease.InOutSine)
            .Completed(() => SendAway(catRootHiddenLeft, duration - duckTime, cb));
    }

    public void MoveCatUp(float duration, Action? cb = null)
    {
        if (catView is not { } pet)
        {
            cb.SafeInvoke();
            return;
        }
        AudioAssistant.Shot(MoveCatBackSound);
        pet.Node.TurnLocalTo(0, duration);
        pet.Node.MoveOnto(catRoot.Node, duration).WithEase(Ease.InOutSine).Completed(() =>
        {
            pet.DisableTouchReactions = false;
            cb.SafeInvoke();
        });
    }

    void OnGameScreenEvent(GameScreenEventType moment)
    {
        if (moment is GameScreenEventType.UseSpecialChip or GameScreenEventType.MixUse
            or GameScreenEventType.ChainReaction) isCheering = true;
        catView?.PlayEmoji(moment);
    }

    void StopCheering() => isCheering = false;

    void SendAway(UIRect place, float duration, Action? cb)
    {
        catView!.DisableTouchReactions = true;
        AudioAssistant.Shot(MoveCatAwaySound);
        catView.Node.MoveOnto(place.Node, duration).WithEase(Ease.InOutSine).Completed(() => cb.SafeInvoke());
    }
}
