/*
 * Adapts the quest popup to parties and seasonal quests. ShowParty and ShowSeasonal each load a
 * picture under DestroyToken, show it if it comes, and leave in ReleaseArtwork the action that
 * gives it back. SetupTimer adds a countdown to a running or coming season. These methods read the
 * popup's quest, state and reward, which have to be set before they are called.
 */
namespace Purlpaws;

// What is different for a party and for a seasonal quest.
public partial class QuestPopupUI
{
    /// <summary>Releases the party's or the holiday's picture. Null unless one has been loaded.</summary>
    Action? ReleaseArtwork { get; set; }

    /// <summary>
    /// Without a controller the comparison is null == false, which is false, so the quest does not
    /// count as waiting.
    /// </summary>
    static bool WaitsForGarments(Quest quest) =>
        quest.questType == QuestType.VisitMapEvent && Core.Get<QuestController>()?.IsPartyReady(quest) == false;

    async Task ShowParty(Quest quest)
    {
        const float activeLift = 125, completedLift = 25;
        var mask = _partyBgImage.Node.Get<SoftMask>();
        // Off while the picture loads, and on again whether or not one was found.
        mask?.Enabled = false;
        if (quest.PayloadText(PartyQuestCellLayout.IconKey) is { } name && Core.Get<PartiesDB>() is { } parties
            && await parties.GetPartyIconAsync(name, DestroyToken) is { } icon)
        {
            _partyBgImage.Sprite = icon;
            // Runs much later than the loading, when the database may be gone, so it is checked at
            // that time.
            ReleaseArtwork = () => parties.Alive()?.UnloadPartyIcon(name);
        }
        mask?.Enabled = true;

        _partyBgRoot.Active = true;
        SetActive(false, _questRewardDescription, _questRewardText, _questImageParent, _questRewardTextMultiple,
            _multipleActiveCountLabel);
        _multipleFinishCountLabel.Active = IsCompleted && _rewardItem != null;
        // Added to the present position, so this may run once for each popup: a second call would
        // lift an active party's story by 250 instead of 125.
        _story.Node.Parent?.Rect?.AnchoredPosition += new Vector2(0, IsCompleted ? completedLift : activeLift);

        string reward = RewardsCoins ? Phrase("ui/currency_shop/coins_format", _questItemRewardQuantity)
            : RewardsGems ? Phrase("ui/currency_shop/gems_format", _questItemRewardQuantity) : "";
        var line = IsCompleted ? _partyRewardCompleteText : _partyRewardText;
        line.Node.Active = true;
        line.Say(IsCompleted ? "ui/quest_popup/party_reward_complete" : "ui/quest_popup/party_reward", reward);
    }

    async Task ShowSeasonal(Quest quest)
    {
        (_bgRegular.Active, _bgSeasonal.Active) = (false, true);
        // The seasonal background is already on, so a quest without a look still gets it, but no
        // decoration, and its box is left alone.
        if (quest.PayloadText(SeasonalQuestCellLayout.SeasonalNameInternalPayloadKey) is not { } name) return;

        if (Core.Get<HolidaysDB>() is { } holidays
            && await holidays.GetPopupSpriteByNameAsync(name, DestroyToken) is { } decor)
        {
            (_decor.Sprite, _decor.Node.Active) = (decor, true);
            ReleaseArtwork = () => holidays.Alive()?.UnloadPopup(name);
        }
        if (_overdue) return;

        // A new thing to wear is shown without its box.
        var prize = Core.Get<ItemDB>()?.GetItemSafe(quest.GetItemRewards().FirstOrDefault()?.ItemGuid);
        // Looks at the first reward alone. An accessory not yet owned hides the box; one already
        // in the inventory, or a prize of another kind, keeps it.
        bool isNewToWear =
            prize is { itemTag: ItemTag.ShopItem or ItemTag.Accessory } && !Inventory.AlreadyContains(prize.guid);
        _boxView.Alpha = isNewToWear ? 0 : 1;
    }

    void SetupTimer()
    {
        _timeFinished.Active = _overdue;
        if (_quest is not { questType: QuestType.Seasonal } || _state != Quest.State.Active || _overdue
            || TimeLimitedEventsConfig.GetQuestData(_quest.guid) is not { } window)
            return;

        const float roomBelowHeading = 72;
        // Makes room for the timer. Like the lift in ShowParty, it adds up if called again.
        Sheet.Height += roomBelowHeading;
        var (start, end) = (window.StartTime.DateTime, window.EndTime.DateTime);
        // Counts to the next edge of the season. For one that runs from day 3 to day 10, the
        // target is day 3 on day 1, and day 10 on day 5.
        Helpers.CreateInstance<BaseTimer>(BaseTimer.RESOURCE_NAME, _timerParent)
            ?.Setup(UnbiasedTime.Now < start ? start : end);
    }

    void HandleTallResolutionLayout()
    {
        if (Helpers.IsTallScreen()) _timerParent.LocalPosition -= new Vector2(100, 0);
    }
}
