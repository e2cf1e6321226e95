using System.Collections;

namespace Purlpaws;

/// <summary>One place of a <see cref="TutorialChooseCatUIQuad"/>.</summary>
public sealed record ChooseCatLoadingData(TutorialChooseCatEntity ChooseCatEntity, Node initialPoint, Node defaultPoint)
{
    public string CatGuid => ChooseCatEntity.Guid;
}

/// <summary>A grid of pets whose figures are loaded as it opens; the picked one gets a pillow and confetti.</summary>
public sealed partial class TutorialChooseCatUIQuad : TutorialChooseCatUIBase
{
    const string LogName = "[TutorialChooseCatUIQuad]";

    /// <summary>The views and paws of the pets to choose, loaded here or handed over.</summary>
    CatPreloader.Data? loaded;

    TutorialChooseCatEntity? _selectedCat;
    bool isStartTold;

    public Action? onBackRequested;

    public required ChooseCatLoadingData[] catLoadingData { get; init; }
    public required Node centerTargetPoint { get; init; }
    public required CanvasGroup background { get; init; }
    public required CanvasGroup labelsFirst { get; init; }
    public required CanvasGroup labelsSecond { get; init; }
    public required Image shine { get; init; }
    public required Image pillow { get; init; }
    public required Node confetti { get; init; }
    public Button? backButton { get; init; }

    public override bool CanBack => onBackRequested != null;

    IEnumerable<TutorialChooseCatEntity> Pets => catLoadingData.Select(static slot => slot.ChooseCatEntity);

    /// <summary>Goes back. This also takes a pick back, as long as the pet is still greeting the player.</summary>
    public override void Back()
    {
        // Otherwise the end of its greeting would still make it the player's pet.
        _selectedCat?.RestorePosition();
        onBackRequested.SafeInvoke();
    }

    /// <summary>
    /// Hands over pets that are loaded already; call it before the screen's first frame. The screen releases them when
    /// it closes.
    /// </summary>
    public void SetPreloadedData(CatPreloader.Data data)
    {
        loaded = data;
        EngineLog.Info($"{LogName} Received preloaded data: {data.Cats.Count} cats, {data.Paws.Count} paws");
    }

    public override void AnimateBackground(float fadeVal, float animTime, Action? completeCb)
    {
        backButton?.Enabled = false;
        background.FadeTo(fadeVal, animTime).Completed(completeCb.SafeInvoke);
        shine.FadeTo(fadeVal, animTime);
        labelsFirst.FadeTo(fadeVal, animTime);
        labelsSecond.FadeTo(fadeVal, animTime);
        pillow.FadeTo(fadeVal, animTime);
        _selectedCat?.FadeOut();
        RestoreUIState();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        backButton?.Wired = Back;
        (pillow.Alpha, pillow.Node.LocalScale) = (0, Vector2.Zero);
        foreach (var (pet, initial, rest) in catLoadingData)
        {
            pet.SetTargetTransforms(initial, rest, centerTargetPoint);
            pet.OnSelect += UISelectOnClick;
        }
    }

    protected override void OnStart() => StartRoutine(Intro());

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (loaded != null) CatPreloader.Free(loaded);
    }

    IEnumerator Intro()
    {
        double began = Time.Real;
        yield return Load(DestroyToken);
        double loadingTime = Time.Real - began;
        yield return CoverLevel();
        if (loadingTime < IntroDelay) yield return Wait.Seconds(IntroDelay - loadingTime);
        yield return BringIn(Pets);
        TellStart();
    }

    /// <summary>Reports that the choice has begun, once. A quick player picks before the last pet is there.</summary>
    void TellStart()
    {
        if (!isStartTold) Tracker?.TrackChooseCatStart();
        isStartTold = true;
    }

    async Task Load(CancellationToken token)
    {
        if (loaded != null)
        {
            EngineLog.Info($"{LogName} Using preloaded cats: {loaded.Cats.Count}");
            EngineLog.Info($"{LogName} Using preloaded paws: {loaded.Paws.Count}");
        }
        else
        {
            EngineLog.Info($"{LogName} Loading cats normally (no preloaded data)");
            EngineLog.Info($"{LogName} Loading paws normally (no preloaded data)");
            loaded = await CatPreloader.Load(catLoadingData.Select(static slot => slot.CatGuid), token);
        }

        foreach (var pet in Pets)
        {
            int index = loaded.Cats.FindIndex(view => view.itemModelGuid == pet.Guid);
            if (index >= 0 && loaded.Cats[index].Node.GetBelow<CatSpineView>(inactive: true) is { } figure)
            {
                pet.SetupSkeletonAnimations(figure.anim.Data, loaded.Paws[index]?.Data);
                continue;
            }
            EngineLog.Error($"{LogName} The pet {pet.Guid} has no figure, and is left out");
            pet.Node.Active = false;
        }
    }

    void UISelectOnClick(TutorialChooseCatEntity pet)
    {
        if (_selectedCat != null) return;
        _selectedCat = pet;
        TellStart();
        Tracker?.TrackChooseCatEnd(pet.Guid);
        StartRoutine(Select(pet));
    }

    IEnumerator Select(TutorialChooseCatEntity pet)
    {
        confetti.Active = true;
        AudioAssistant.Shot("Confetti");
        pet.ClickReaction();
        yield return Wait.Seconds(ReactionTime);

        onSelectCLick.SafeInvoke(pet);
        labelsFirst.FadeTo(0, 0.1f);
        labelsSecond.FadeTo(1, 0.6f);
        foreach (var other in Pets.Where(other => other != pet)) other.FadeOut();
        pet.ScaleToCenter();
        pillow.FadeTo(1, 0.5f);
        pillow.Node.ScaleTo(1, 0.6f);
    }
}
