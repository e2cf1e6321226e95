namespace Purlpaws;

/// <summary>
/// The zeppelin or the elevator, with the player's pet aboard. Its badge shows an arrow when the world that it leads to
/// is ready, and a ring that fills while that is downloaded.
/// </summary>
public sealed partial class ZeppelinController : Component
{
    public enum Side { Up = 0, Down = 1 }

    public enum State { Missing = 0, Downloading = 1, Available = 2 }

    const string EmptyIdle = "idle_arrow_empty";

    /// <summary>Among the figures the pet comes after the craft's back and front. It has no badge to empty.</summary>
    const int PassengerIndex = 2;

    AssetHandle<Template>? _handle;

    public required Skeleton anim { get; init; }
    public required TransformAnimator transformAnimator { get; init; }
    public required Node rootCat { get; init; }
    public required Node downloadingParent { get; init; }
    public required Image progressImage { get; init; }

    public Side side { get; private set; }
    public State state { get; private set; }

    /// <summary>The pet aboard has its clothes on. It is dressed when its seat is first shown, and hidden until then.
    /// </summary>
    public bool IsPetDressed => rootCat.GetBelow<FigureClothes>() is not { Dressing.IsCompleted: false };

    public static string GetIdleAnim(Side side, State state) =>
        state != State.Available ? EmptyIdle : side == Side.Up ? "idle_arrow_up" : "idle_arrow_down";

    /// <summary>The state shows at once; the task ends when the pet is aboard, or cannot be had.</summary>
    public async Task Init(Side initialSide, State initialState, ZeppelinType zeppelinType)
    {
        SetState(initialSide, initialState);
        // By then a download may have changed the state, or the craft may have taken off.
        if (await CreateCat(zeppelinType) && anim.Current() is { Loop: true } clip) PlayAnim(0, clip.Clip, loop: true);
    }

    public void SetState(Side initialSide, State newState)
    {
        (side, state) = (initialSide, newState);
        PlayAnim(0, GetIdleAnim(side, state), loop: true);
        downloadingParent.Active = state == State.Downloading;
    }

    /// <summary>Plays a clip of the zeppelin and its passenger, who may get in later.</summary>
    /// <returns>The first entry; null if nothing has started.</returns>
    public TrackEntry? PlayAnim(int trackIndex, string animName, bool loop, bool doClearTracks = false)
    {
        TrackEntry? first = null;
        foreach (var (index, figure) in Node.GetAllBelow<Skeleton>(inactive: true).Index())
        {
            if (doClearTracks) figure.ClearAll();
            if (index == PassengerIndex && animName == EmptyIdle) continue;
            var entry = figure.Play(animName, loop, trackIndex);
            first ??= entry;
        }
        return first;
    }

    /// <returns>Whether the pet is aboard.</returns>
    public async Task<bool> CreateCat(ZeppelinType zeppelinType)
    {
        if (!Core.Exists<ProfileAssistant>() || Core.GetOrDefault<Character>() is not { CurrentPet: not null } pets)
            return false;
        string guid = pets.CurrentCatGuid;
        var token = DestroyToken;
        var view = await pets.GetCatViewAsync(guid, token);
        if (token.IsCancellationRequested)
        {
            EngineLog.Info($"Cat item view loading was canceled: {guid}");
            return false;
        }
        if (view?.Node.GetBelow<CatSpineView>(inactive: true) is not { } figure)
        {
            EngineLog.Error(view == null ? $"Cat item view not found: {guid}" : $"Cat spine not found: {guid}");
            return false;
        }
        _handle = figure.GetZeppelinAsyncHandle(zeppelinType);
        var passenger = await _handle.Task;
        // The token fires only after OnDestroy has given the template back.
        return this.IsAlive() && CreatePanel(passenger, rootCat) != null;
    }

    public static Skeleton? CreatePanel(Template? template, Node root)
    {
        if (template == null)
        {
            EngineLog.Error("Prefab is null");
            return null;
        }
        var panel = template.Create(root);
        panel.SetLayerRecursively(root.Layer);
        Helpers.SetRendererLayerAndOrder(panel, DrawLayers.Map, MapParts.CraftOrder + 1);
        return panel.Get<Skeleton>();
    }

    protected override void OnDestroy()
    {
        if (_handle is { IsValid: true }) _handle.Release();
    }
}
