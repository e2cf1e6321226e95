using System.Collections;

namespace Purlpaws;

// The pet behind the balls: it idles, blinks, looks about, and is glad of every prize.
public sealed partial class DailyRewardUI
{
    static readonly string[] _catCollectAnims = ["collect_1", "collect_2"];
    static readonly string[] _catBlinkAnims = ["idle_blink_1", "idle_blink_2"];
    static readonly string[] _catIdleAnims = ["idle_loop"], _catLookupAnims = ["idle_look"];

    // Seconds between two of them.
    static readonly (float Least, float Most) _catBlinkTime = (2, 4), _catLookupTime = (5, 9);

    Skeleton? _catBody;
    bool _catBusy, _catLookingUp;

    public required Node catBodyParent { get; init; }

    /// <summary>The figure of the player's pet for this popup; null if it can't be had.</summary>
    public static async Task<Template?> PreloadCat(CancellationToken token)
    {
        if (Core.Get<Character>() is not { CurrentPet: not null } character) return null;
        var view = await character.GetCatViewAsync(ProfileHelpers.GetCurrentPetGuidSafely() ?? "", token);
        if (view?.Node.GetBelow<CatSpineView>(inactive: true)?.dailyRewardPopup.cat is not { } figure) return null;
        // Its parts stay in the art's cache; the handle only leads to the recipe.
        var handle = Assets.Load<Template>(figure.Key);
        try
        {
            return await handle.Task;
        }
        finally
        {
            handle.Release();
        }
    }

    /// <param name="cat">Without one the gift is given all the same.</param>
    public void SetupCat(Template? cat)
    {
        _catBody = cat?.Create(catBodyParent).Get<Skeleton>();
        _catBody?.StartClip = null;
    }

    void StartCat()
    {
        if (_catBody == null) return;
        _catBody.ClearAll();
        _catBody.ToSetupPose();
        PlayCat("appear");
        StartRoutine(NowAndThen(_catBlinkAnims, _catBlinkTime, isLook: false));
        StartRoutine(NowAndThen(_catLookupAnims, _catLookupTime, isLook: true));
    }

    IEnumerator NowAndThen(string[] clips, (float Least, float Most) pause, bool isLook)
    {
        while (true)
        {
            yield return Wait.Seconds(RandomSource.Shared.Range(pause.Least, pause.Most));
            if (!isLook) yield return Wait.While(() => _catLookingUp);
            if (_catBusy) continue;
            _catLookingUp = isLook;
            yield return PlayCat(AnyOf(clips));
        }
    }

    void ReactCat()
    {
        if (_catBusy || _catBody == null) return;
        _catBusy = true;
        _catBody.ToSetupPose();
        PlayCat(AnyOf(_catCollectAnims));
    }

    void FinishCat()
    {
        _catBusy = true;
        _catBody?.Play("finish");
    }

    /// <summary>Once; then it idles.</summary>
    TrackEntry? PlayCat(string clip)
    {
        var entry = _catBody?.Play(clip);
        entry?.Completed += _ =>
        {
            _catBusy = _catLookingUp = false;
            PlayCat(AnyOf(_catIdleAnims));
        };
        return entry;
    }
}
