namespace Purlpaws;

/// <summary>
/// Draws the pet's body below its clothes; during some clips among them, so that only the order in the figure counts.
/// </summary>
sealed class BodyQueue
{
    const int Low = CatView.CAT_VIEW_MATERIAL_RENDER_QUEUE;
    const int AmongClothes = SlotTextures.CAT_CLOTHES_MATERIAL_RENDER_QUEUE;

    static readonly AnimationRenderQueueData[] _animsRenderQueueChangers =
    [
        .. Rows(track: 2, "LADYBUG", "IDLE_MIX_MOVE", "IDLE_MIX_MOVE2",
            "HOME_WASH", "HOME_KNEAD", "HOME_ROLL", "HOME_NAP", "HOME_LOOK_OUT"),
        .. Rows(track: 0, "PLAY_TOY_BOW", "PLAY_TOY_COMB", "PLAY_TOY_RATTLE", "IDLE_3_TAIL", "IDLE_3_TAIL2",
            "IDLE_3_TAIL3", "EMOTION_4_PLEASED", "IDLE_MIX_BREATH_TAIL"),
    ];

    /// <summary>Whether the clip of each track has raised the body.</summary>
    readonly bool[] _currentRenderQueuesChanged = new bool[5];

    SkeletonSlot[] _catMaterials = [];

    public void Watch(Skeleton figure)
    {
        figure.Started += OnAnimationStart;
        figure.Ended += OnAnimationEnd;
    }

    public void Unwatch(Skeleton figure)
    {
        figure.Started -= OnAnimationStart;
        figure.Ended -= OnAnimationEnd;
        Reset();
    }

    public void Reset() => Array.Clear(_currentRenderQueuesChanged);

    /// <summary>
    /// Puts a garment's picture on. That lifts the parts before it for good: they must not sink again when a clip ends.
    /// </summary>
    public void Attach(SlotTextures textures, CharacterSlotType slot, Skeleton figure)
    {
        Set(Low);
        textures.Attach(slot, figure);
        UpdateCatMaterials(figure);
    }

    void OnAnimationStart(TrackEntry entry)
    {
        if (entry.Track >= _currentRenderQueuesChanged.Length) return;
        var row = QueueChangeOf(entry);
        _currentRenderQueuesChanged[entry.Track] = row != null;
        if (row != null) Set(row.onStartRenderQueue);
    }

    void OnAnimationEnd(TrackEntry entry)
    {
        if (entry.Track >= _currentRenderQueuesChanged.Length) return;
        _currentRenderQueuesChanged[entry.Track] = false;
        if (QueueChangeOf(entry) is { } row && !_currentRenderQueuesChanged.Contains(true)) Set(row.onEndRenderQueue);
    }

    void UpdateCatMaterials(Skeleton figure)
    {
        _catMaterials = [.. figure.Slots.Where(static part => part.Queue == Low)];
        if (_currentRenderQueuesChanged.Contains(true)) Set(AmongClothes);
    }

    void Set(int queue)
    {
        foreach (var part in _catMaterials) part.Queue = queue;
    }

    static AnimationRenderQueueData? QueueChangeOf(TrackEntry entry) => Array.Find(
        _animsRenderQueueChangers, row => row.trackIndex == entry.Track && row.animationName == entry.Clip);

    static IEnumerable<AnimationRenderQueueData> Rows(int track, params string[] clips) =>
        clips.Select(clip => new AnimationRenderQueueData(clip, track, AmongClothes, Low));
}
