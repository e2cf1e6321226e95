using System.Collections;

namespace Purlpaws;

/// <summary>The pet beside a gift: it idles, blinks, looks about, and is glad of every prize.</summary>
public sealed class GiftCat : Component
{
    static readonly string[] _catCollectAnims = ["collect_1", "collect_2"];
    static readonly string[] _catBlinkAnims = ["idle_blink_1", "idle_blink_2"];
    static readonly string[] _catIdleAnims = ["idle_loop"], _catLookupAnims = ["idle_look"];

    // Seconds between two blinks, and between two looks up.
    static readonly (float Least, float Most) _catBlinkTime = (2, 4), _catLookupTime = (5, 9);

    Skeleton? _catBody;
    bool _catBusy, _catLookingUp, isCalled;

    /// <summary>The figure of the player's pet for such popups; null if it can't be had.</summary>
    public static async Task<Template?> Load(CancellationToken token)
    {
        if (Core.Get<Character>() is not { CurrentPet: not null } character) return null;
        var view = await character.GetCatViewAsync(ProfileHelpers.GetCurrentPetGuidSafely() ?? "", token);
        if (view?.Node.GetBelow<CatSpineView>(inactive: true)?.dailyRewardPopup.cat is not { } figure) return null;
        // The pictures stay in the art's cache without the handle, which only holds the template.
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
    public void Setup(Template? cat)
    {
        _catBody = cat?.Create(Node).Get<Skeleton>();
        _catBody?.StartClip = null;
        _catBody?.Node.Active = false;
    }

    /// <summary>
    /// Loads the pet for a popup that doesn't wait for it: a late pet appears as soon as it is there.
    /// </summary>
    public async Task Fetch()
    {
        var figure = await Load(DestroyToken);
        if (!this.IsAlive()) return;
        Setup(figure);
        if (isCalled) Appear();
    }

    public void Appear()
    {
        isCalled = true;
        if (_catBody == null) return;
        _catBody.Node.Active = true;
        _catBody.ClearAll();
        _catBody.ToSetupPose();
        Play("appear");
        StartRoutine(NowAndThen(_catBlinkAnims, _catBlinkTime, isLook: false));
        StartRoutine(NowAndThen(_catLookupAnims, _catLookupTime, isLook: true));
    }

    public void React()
    {
        if (_catBusy || _catBody == null) return;
        _catBusy = true;
        _catBody.ToSetupPose();
        Play(_catCollectAnims.GetRandomElement(""));
    }

    public void Finish()
    {
        _catBusy = true;
        _catBody?.Play("finish");
    }

    IEnumerator NowAndThen(string[] clips, (float Least, float Most) pause, bool isLook)
    {
        while (true)
        {
            yield return Wait.Seconds(RandomSource.Shared.Range(pause.Least, pause.Most));
            if (!isLook) yield return Wait.While(() => _catLookingUp);
            if (_catBusy) continue;
            _catLookingUp = isLook;
            yield return Play(clips.GetRandomElement(""));
        }
    }

    /// <summary>Plays a clip once, then the idle clip.</summary>
    TrackEntry? Play(string clip)
    {
        var entry = _catBody?.Play(clip);
        entry?.Completed += _ =>
        {
            _catBusy = _catLookingUp = false;
            Play(_catIdleAnims.GetRandomElement(""));
        };
        return entry;
    }
}
