/*
 * Shows one message at a time on a panel, by switching its header, ribbon, descriptions, reward
 * row and button on or off and filling them by text key. Each Setup method goes through Say and
 * Offer, or through Close, which calls Say and takes the button away. What is in sight is held in
 * the nodes' Active flags, so a part that a call leaves alone stays as the call before left it.
 * Say and Offer don't touch the reward row.
 */
namespace Purlpaws;

/// <summary>The message on the wall of the voting corner, in all its forms.</summary>
public sealed class FashionHutLobbyPopupUI : Component
{
    const string early_title_key = "ui/fashion_week/early_title", early_label_key = "ui/fashion_week/early_label",
        cool_key = "ui/fashion_week/cool", more_participants_key = "ui/fashion_week/early_more_participants",
        more_participants_key_fw = "ui/fashion_week/early_more_participants_fw",
        take_part_key = "ui/fashion_week/take_part", fw_over_key = "ui/fashion_week/is_over",
        check_leaders_key = "ui/fashion_week/check_leaders", browse_key = "ui/fashion_week/browse",
        closed_until_key = "ui/fashion_week/closed_until", checkout_cat_key = "ui/fashion_week/checkout_cats",
        vote_key = "ui/fashion_week/vote", coins_format_key = "ui/currency_shop/coins_format",
        voting_limit_key = "ui/fashion_week/voting_limit";

    public required Node ribbonTitleRoot { get; init; }
    public required TextProxy headerLabel { get; init; }
    public required TextProxy headerRibbonLabel { get; init; }
    public required TextProxy descriptionLabelShort { get; init; }
    public required TextProxy descriptionLabelLong { get; init; }
    public required TextProxy buttonLabel { get; init; }
    public required Button button { get; init; }
    public required Node votingRewardRoot { get; init; }
    public required TextProxy votingRewardLabel { get; init; }

    /// <summary>Thanks the player for being one of the week's first entrants.</summary>
    public void SetupEarlyBird(Action callback)
    {
        // The voting tab calls Hide just before this, which puts away a reward row left from a
        // vote.
        Say(early_label_key, title: early_title_key);
        Offer(cool_key, callback);
    }

    /// <param name="callback">Null for somebody who takes part already.</param>
    public void SetupWaitingMoreParticipants(Action? callback)
    {
        // One null check settles both halves: without a callback this takes the text without
        // "_fw", and Offer hides the button.
        Say(callback != null ? more_participants_key_fw : more_participants_key);
        Offer(take_part_key, callback);
        votingRewardRoot.Active = false;
    }

    public void SetupGoToLeaderBoards(Action callback)
    {
        Say(check_leaders_key, ribbon: fw_over_key);
        Offer(browse_key, callback);
    }

    public void SetupWaitUntilNextFashionWeek() => Close(closed_until_key);

    /// <summary>
    /// The voting tab comes here only with a Quantity above zero; otherwise it picks one of the
    /// closed messages.
    /// </summary>
    public void SetupRevote(WeekRewardEntity reward, Action? callback)
    {
        Say(checkout_cat_key, isShort: true);
        Offer(vote_key, callback);
        votingRewardRoot.Active = true;
        votingRewardLabel.Say(coins_format_key, reward.Quantity);
    }

    public void SetupRevoteContinueTomorrow() => Close(voting_limit_key);

    /// <summary>
    /// Say wakes the panel again, but the reward row stays hidden until SetupRevote.
    /// </summary>
    public void Hide() => Node.Active = votingRewardRoot.Active = false;

    void Say(string text, bool isShort = false, string? title = null, string? ribbon = null)
    {
        Node.Active = true;
        Show(headerLabel.Node, headerLabel, title);
        Show(ribbonTitleRoot, headerRibbonLabel, ribbon);
        var panel = Node.Get<Stack>()!;
        // Set on each call, so that a message without a ribbon gets the plain margin back after
        // one that had it.
        panel.Padding = panel.Padding with { Top = ribbon == null ? Theme.Sizes.PanelMargin : Panel.BelowRibbon };
        Show(descriptionLabelShort.Node, descriptionLabelShort, isShort ? text : null);
        Show(descriptionLabelLong.Node, descriptionLabelLong, isShort ? null : text);
    }

    /// <summary>Nothing is to be done here for now.</summary>
    void Close(string text)
    {
        Say(text, isShort: true);
        button.Node.Active = votingRewardRoot.Active = false;
    }

    /// <summary>
    /// The action is assigned, not added, so setting up the same message again doesn't make one tap
    /// act twice.
    /// </summary>
    void Offer(string key, Action? action)
    {
        buttonLabel.Say(key);
        button.Wired = action;
        button.Node.Active = action != null;
    }

    /// <summary>
    /// A null key hides the root and leaves the old words in the label, out of sight until the next
    /// key replaces them.
    /// </summary>
    static void Show(Node root, TextProxy label, string? key)
    {
        root.Active = key != null;
        if (key != null) label.Say(key);
    }
}
