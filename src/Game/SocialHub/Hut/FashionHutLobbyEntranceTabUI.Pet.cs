using System.Collections;

namespace Purlpaws;

// The pet before the stage door: the player's own as it is dressed now, or as it took part in the week that is over.
public sealed partial class FashionHutLobbyEntranceTabUI
{
    /// <summary>The drawing order of the pet: above the scenery, below the gifts.</summary>
    const int PetOrder = 10;

    const float PetRoom = 515;

    const string ReadyClip = "FW_READY", NotReadyClip = "FW_NOT_READY";
    const float PauseBeforeGreeting = 0.5f;

    CatView? _catView;
    CatLook? shownLook;
    Vector2 _catViewInitialPos;

    /// <summary>
    /// The view comes from the pool and shows a look; if false, it is the view that all screens share.
    /// </summary>
    bool _catFromPool;

    public required UIRect catViewRoot { get; init; }

    public void MoveCatPosToCenter() => catViewRoot.AnchoredPosition = _catViewInitialPos with { X = 0 };

    public void MoveCatPosToInitial() => catViewRoot.AnchoredPosition = _catViewInitialPos;

    /// <param name="look">The look to show; null for the player's pet as it is dressed now.</param>
    public async Task SetupCatView(CatLook? look)
    {
        try
        {
            await SeatPet(look);
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            // All else on this tab has to work without it.
            EngineLog.Warning($"The hut goes on without the pet: {error.Message}");
        }
    }

    /// <summary>Changes the clothes of the pet that is there.</summary>
    public async Task UpdateCatView(CatLook? look)
    {
        var wanted = look ?? _model.CatLook;
        // Dressing it anew would undress it before the player's eyes.
        if (!_catView.IsAlive() || wanted.EqualsIgnoreNames(shownLook)) return;
        shownLook = wanted;
        _catView.UnWearAllClothes();
        if (look != null) await DressCatViewFromLook(_catView, look);
        else await DressOwnPet(_catView);
        if (!_catView.IsAlive()) return;
        _catView.ShowAccessories();
        Place(_catView);
    }

    public async Task DressCatViewFromLook(CatView? view, CatLook look)
    {
        if (view.IsAlive()) await view.DressCat(look, _cts);
        else EngineLog.Warning("CatView is null! Can't dress up cat");
    }

    public void ReleaseCatViewIfExists()
    {
        if (_catView.Alive() is { } view)
        {
            if (_catFromPool)
            {
                Core.GetOrDefault<Character>()?.OnCatRelease(view);
                CatView.ReleaseToPool(view, unloadCat: true);
            }
            else CatView.Release(view);
        }
        (_catView, shownLook) = (null, null);
    }

    /// <summary>The pet says what it thinks of its chances.</summary>
    public void PlayCatAnim() => StartRoutine(Greet());

    async Task SeatPet(CatLook? look)
    {
        catViewRoot.Node.Active = true;
        if (_catFromPool != (look != null)) ReleaseCatViewIfExists();
        if (_catView.IsAlive())
        {
            UpdateCatView(look).Forget();
            return;
        }
        _catFromPool = look != null;
        shownLook = look ?? _model.CatLook;
        if (look != null)
        {
            _catView = await CatView.GetFromPool(look, _cts);
            await DressCatViewFromLook(_catView, look);
        }
        else
        {
            _catView = CatView.Get();
            await DressOwnPet(_catView);
        }
        if (_catView.Alive() is not { } view) return;
        view.StartWardrobeIdleCoroutine();
        Place(view);
    }

    async Task DressOwnPet(CatView view)
    {
        view.CanMoveEyes(false);
        view.EnableCatColliders(false);
        await Core.Get<Character>()!.ShowPet(view, AccessorySortMask.All, _cts.Token);
        view.SkipFade();
    }

    void Place(CatView view)
    {
        view.Node.SetParent(catViewRoot.Node, keepWorld: false);
        // A tall hat must not cover the dress code.
        (view.Node.LocalPosition, view.Node.LocalScale) =
            (Vector2.Zero, new Vector2(Math.Min(1, PetRoom / view.Height)));
        view.Node.SetLayerRecursively("UI");
        Helpers.SetRendererSortingLayer(view.Node, DrawLayers.UI);
        view.SetLayersOrderwithShift(PetOrder);
    }

    IEnumerator Greet()
    {
        if (_model.ActiveWeek == null) yield break;
        do yield return Wait.RealSeconds(PauseBeforeGreeting);
        while (_model.IsShowingTutorialPopup);
        if (_catView.Alive() is not { } view) yield break;

        bool isReady = _model.CatLookMatchRules;
        string clip = isReady ? ReadyClip : NotReadyClip;
        view.PlayAnimationWithSound(clip, "");
        yield return Wait.Seconds(view.GetAnimDuration(clip));
        if (_catView != view || !view.IsAlive()) yield break;
        if (isReady) view.PlayFWIdleAnim();
        else view.PlayIdleAnim();
    }
}
