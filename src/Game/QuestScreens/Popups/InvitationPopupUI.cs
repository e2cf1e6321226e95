namespace Purlpaws;

/// <summary>
/// Invites the pet to a party: what it has to wear, and what is still to be done for each garment. Its opener wires
/// the events, awaits <see cref="Setup"/>, shows it and destroys it.
/// </summary>
public sealed partial class InvitationPopupUI : AnimatedUI, IBackable
{
    /// <summary>
    /// The drawing order to pass to <see cref="Setup"/>. It leaves room above for the popups that the buttons open.
    /// </summary>
    public const int Order = 40;

    const int Holders = 3;

    /// <summary>Seconds until a tap can close the popup.</summary>
    const float ShowTime = 1;

    public event Action? onCloseClick;

    /// <summary>Raised with the GUID of the pattern's quest, or else of the garment.</summary>
    public event Action<string>? onCollectPatternClick;

    /// <summary>Raised with the garment, and the GUID of the party's second part, or "".</summary>
    public event Action<Item, string>? onKnittingItemClick;

    /// <summary>Raised with the party, and the GUID of its second part, or "".</summary>
    public event Action<Quest, string>? onGoButtonClick;

    public bool CanBack => Node.ActiveInHierarchy;
    public bool CanBackMore => false;

    protected override bool ComesUnasked => true;

    /// <summary>The garments go on loading after this has ended.</summary>
    /// <param name="uiLayer">The sorting layer of the garments.</param>
    /// <param name="layerOrder">Added to their sorting orders; the popup itself lies just below.</param>
    public Task Setup(string questGuid, string uiLayer, int layerOrder)
    {
        if (Core.Get<QuestManager>() is not { } quests || quests.GetQuest(questGuid) is not { } party)
        {
            EngineLog.Error($"Quest not found {questGuid}");
            return Task.CompletedTask;
        }
        (itemLayer, itemOrder) = (uiLayer, layerOrder);
        Helpers.SetCanvasLayerAndOrder(Node, uiLayer, layerOrder - 1);

        bool isAvailable = quests.GetQuest(party.PayloadText("finish_quest")) is { state: not Quest.State.Completed };
        ShowText(isAvailable);
        if (!isAvailable) SetUnavailableName(NameOf(party));
        view.Bind(GetBindParamsAndSetState(party, isAvailable));
        return Task.CompletedTask;
    }

    public void SetUnavailableName(string name) => unAvailableEventName.text = name;

    public override void Show(Action? cb = null, params object?[] args)
    {
        base.Show(cb, args);
        AudioAssistant.Shot("OpenInvitation");
        Tweens.After(ShowTime, () => SetClosable(true), Clock.Unscaled).LivingWith(this);
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        base.Hide(cb, args);
        UnloadItems();
    }

    public void Back() => UICloseOnClick();

    public void UICloseOnClick() => onCloseClick.SafeInvoke();

    protected override void OnCreate()
    {
        base.OnCreate();
        closeButton.Wired = UICloseOnClick;
        closeButtonSmall?.Wired = UICloseOnClick;
        SetClosable(false);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        UnloadItems();
    }

    void SetClosable(bool closable)
    {
        closeButton.Interactable = closable;
        closeButtonSmall?.Interactable = closable;
    }

    void ShowText(bool isAvailable) => (_availableGroup.Active, _unAvailableGroup.Active) = (isAvailable, !isAvailable);

    BindParams GetBindParamsAndSetState(Quest party, bool isAvailable)
    {
        var values = new BindParams().Add("txt-caption", CaptionOf(party));
        var items = isAvailable ? QuestController.GetRequredItemsForEvent(party) : [];
        bool areAllReady = true;
        for (int place = 0; place < Math.Max(Holders, items.Count); place++)
        {
            string holder = HolderKey(place);
            if (place < items.Count) areAllReady &= BindItem(values, holder, items[place], party);
            else values.Add($"{holder}-collect-patterns-obj", false).Add($"{holder}-knit-item-obj", false);
            view.GetField(holder)?.Node.Parent?.Active = place < items.Count;
        }

        HandleState(isAvailable, areAllReady, party);
        if (!isAvailable) return values;
        StartLoadingClothes(party, items).Forget();
        return values.Add("txt-description", descriptionFormat2.Format(NameOf(party)));
    }

    string CaptionOf(Quest party)
    {
        string caption = descriptionFormat1.localizationKey != "" ? descriptionFormat1.value
            : SecondPartOf(party) is { } second
                ? new LocalizedString { localizationKey = $"quest/{second.label}/story_start" }.value : "";
        // Not as a format: a story has the pet's token, and may have braces of its own.
        return Core.Get<Character>() is { } pet
            ? pet.FormatStringWithCurrentCatName(caption.Replace("{0}", pet.GetCurrentCatName())) : caption;
    }

    /// <returns>Whether the garment is ready to be worn.</returns>
    bool BindItem(BindParams values, string holder, Item item, Quest party)
    {
        var way = GarmentWay.Of(item);
        string source = Core.Get<QuestManager>()?.GetQuestByItemReward(item.guid)?.guid ?? item.guid;
        values.Add($"{holder}-collect-patterns-obj", !way.HasPattern)
            .Add($"{holder}-txt-current", way.Step == GarmentStep.HalfPattern ? 1 : 0)
            .Add($"{holder}-txt-total", way.IsInHalves ? 2 : 1)
            .Add($"{holder}-collect-patterns-btn", () => onCollectPatternClick.SafeInvoke(source))
            .Add($"{holder}-knit-item-obj", way.Step == GarmentStep.Pattern)
            .Add($"{holder}-knit-item-btn",
                () => onKnittingItemClick.SafeInvoke(item, SecondPartOf(party)?.guid ?? ""))
            .Add($"{holder}-on-needles-obj", way.Step == GarmentStep.OnNeedles)
            .Add($"{holder}-ready-obj", way.IsKnitted);
        return way.IsKnitted;
    }

    static string NameOf(Quest party) =>
        QuestHelpers.GetQuestValueTypeString(party, QuestValueType.QuestEventName);

    void HandleState(bool isAvailable, bool areAllReady, Quest party)
    {
        if (isAvailable)
        {
            _godRays.Active = areAllReady;
            SetGoButtonActive(areAllReady);
            if (areAllReady) MarkQuestAsShown(party);
            return;
        }
        (goButtonParent.Active, _tapToContinue.Active) = (false, true);
        // A tap anywhere is the way out: on the panel, it meets the backdrop.
        foreach (var surface in _surfaces) surface.CatchesTouches = false;
        closeButtonSmall?.Node.Active = false;
        _collectDressText?.Node.Active = false;
        _popupWindowRoot?.LocalPosition = Vector2.Zero;
        _partyNameObject?.Active = false;
    }

    void SetGoButtonActive(bool active)
    {
        goButton.Interactable = _buttonGroup.Interactable = active;
        _buttonGroup.Alpha = active ? 1 : _buttonInactiveAlpha;
    }

    /// <summary>The map has no need to announce that the party is ready.</summary>
    static void MarkQuestAsShown(Quest party)
    {
        var shown = PlayerSave.Find()?.questProgressData.shownReadyPartyQuests;
        if (party.guid == "" || shown == null || shown.Contains(party.guid)) return;
        shown.Add(party.guid);
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
    }

    static string HolderKey(int place) => $"obj-holder_{place + 1}";

    static Quest? SecondPartOf(Quest party) =>
        Core.Get<QuestManager>()?.GetQuestWithDescription(party.description + QuestController.PART_2_QUEST_PREFIX);
}
