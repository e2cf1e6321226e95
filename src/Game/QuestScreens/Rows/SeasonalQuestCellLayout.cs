namespace Purlpaws;

/// <summary>
/// The row of a seasonal quest. One with a look of its own is a banner with its name, its time and its reward, which
/// unfolds the goal once it runs. Any other is a plain row.
/// </summary>
public sealed partial class SeasonalQuestCellLayout : QuestCellLayout
{
    public const string SeasonalNameInternalPayloadKey = "seasonal_name_internal";
    public const string SeasonalNameUIPayloadKey = "seasonal_name_ui";

    /// <summary>How much a running quest's banner grows, with a reward of one piece and with one of several.</summary>
    const float GrowthForOne = 200, GrowthForSeveral = 100;

    /// <summary>Several pieces lie further to the right.</summary>
    const float ShiftOfSeveral = 100;

    /// <summary>A single piece hangs lower, clear of the picture's upper edge.</summary>
    const float DropOfOne = 52;

    /// <summary>How much higher than its room the plain header may be before the row grows.</summary>
    const float HeaderSlack = 60;

    string? _seasonalName;
    bool _isOngoing, _setupComplete, holdsDecor;

    /// <summary>A banner that is only announced has nothing to open yet.</summary>
    public override bool ClicksDisabled => base.ClicksDisabled || State == SeasonalQuestsState.Announce;

    SeasonalQuestsState? State =>
        Core.GetOrDefault<TimeLimitedEventsController>()?.GetSeazonalQuestInfo(_quest?.guid ?? "")?.Data.state;

    public static bool HasOwnLook(Quest quest) => quest.PayloadText(SeasonalNameInternalPayloadKey) != null;

    public override void Setup(
        int openingLevel, bool isActive, bool isNew, bool isMet, OverrideData overrideData, bool updateSize)
    {
        _seasonalName = _quest?.PayloadText(SeasonalNameInternalPayloadKey);
        base.Setup(openingLevel, isActive, isNew, isMet, overrideData, updateSize: false);
        if (_quest == null || _seasonalName == null) return;

        _isOngoing = State == SeasonalQuestsState.Active;
        bool isSeveral = Parts._boxesView.Active = _questItemRewardQuantity > 1;
        if (_quest.PayloadText(SeasonalNameUIPayloadKey) is { } title)
        {
            Parts._header.Node.Active = _isOngoing;
            _specialTitleText?.Node.Active = true;
            _specialTitleText?.Say(title);
        }
        if (_isOngoing) SetupActiveSpecial(isSeveral);
        else ShowRewardCaptions(false);
        bool isAnnounced = State == SeasonalQuestsState.Announce;
        _progressContainerRoot?.Active = !isAnnounced;
        if (isAnnounced) Parts._multipleCountLabel.Active = false;
        LoadDecor(_seasonalName).Forget();
    }

    protected override void SetupQuestTypeView()
    {
        base.SetupQuestTypeView();
        if (_seasonalName != null) return;
        (_headerSimple.Node.Active, Parts._header.Node.Active) = (true, false);
        PlaceTimer();
        float room = HeightOf(_headerSimple);
        _headerSimple.text = _headerText;
        Grow(HeightOf(_headerSimple) - room - HeaderSlack);
    }

    /// <summary>Puts the countdown where the bar would be, or above the bar.</summary>
    void PlaceTimer()
    {
        const float height = 84, line = 96;
        bool hasBar = Parts._progressRoot.Active;
        Parts._timerParent.At(Anchor.BottomLeft, QuestCellParts.TextLeft, hasBar ? height + line + 16 : height)
            .Mirrored();
        _timer?.WithPivot(Anchor.Left).At(0, 0).Mirrored();
        if (!hasBar) return;
        var header = _headerSimple.Node.Rect!;
        header.Height -= line;
        header.AnchoredPosition += new Vector2(0, line / 2);
        Grow(line);
    }

    /// <summary>A banner's other pictures wait for the banner.</summary>
    protected override void StartViewLoading()
    {
        if (_seasonalName == null || _setupComplete) base.StartViewLoading();
    }

    protected override void OnRewardViewLoaded(ItemView view, Item item)
    {
        base.OnRewardViewLoaded(view, item);
        if (_seasonalName != null)
            view.Setup(item, _isOngoing ? EItemPartViewMode.OngoingEvent : EItemPartViewMode.UpcomingEvent);
    }

    protected override void OnDestroy()
    {
        if (holdsDecor && _seasonalName != null) Core.GetOrDefault<HolidaysDB>()?.UnloadQuestUI(_seasonalName);
    }

    void SetupActiveSpecial(bool isSeveral)
    {
        Grow(isSeveral ? GrowthForSeveral : GrowthForOne);
        _specialSeasonalRewardRoot.LocalPosition +=
            isSeveral ? new Vector2(ShiftOfSeveral, 0) : new Vector2(0, -DropOfOne);
    }

    async Task LoadDecor(string holiday)
    {
        if (Core.Get<HolidaysDB>() is { } holidays
            && await holidays.GetQuestUISpriteByNameAsync(holiday, DestroyToken) is { } picture)
        {
            holdsDecor = true;
            _decor?.Sprite = picture;
            _decor?.Node.Active = true;
        }
        if (!this.IsAlive()) return;
        _setupComplete = true;
        StartViewLoading();
    }
}
