/*
 * Builds the seasonal row from the shared parts, in one of two shapes. Both get a second header,
 * off until setup wants it, and the plain row stops there. A banner is taller and gets a picture,
 * a title and a strip that takes over the goal, so its own fields stay null in a plain row and are
 * reached with "?.".
 */
namespace Purlpaws;

public sealed partial class SeasonalQuestCellLayout
{
    const float BannerHeight = 460, Rim = 14;

    readonly TextProxy _headerSimple;

    // Only the banner has these.
    readonly Image? _decor;
    readonly TextProxy? _specialTitleText;
    readonly Node? _progressContainerRoot;

    public SeasonalQuestCellLayout(QuestCellParts parts, bool isBanner) : base(parts)
    {
        _headerSimple = parts.AddHeader("Plain Header").Off();
        if (!isBanner) return;

        var content = parts._contentRoot;
        parts._layoutElement.PreferredHeight = BannerHeight;
        // Measures 1352 by 422 and has no sprite; it stays off until LoadDecor has one.
        _decor = content.AddOrnament("Decor", null, new(QuestCellParts.Width - 2 * Rim, BannerHeight - 2 * Rim - 10))
            .Off().WithPivot(Anchor.Top).At(Anchor.Top, 0, -Rim);
        // The shared parts are already in the content, so the picture has to go first to lie
        // behind them.
        _decor.Node.MoveFirst();
        _specialTitleText = content.AddText("Title", "", Theme.Title, new(560, 180)).Off().At(Anchor.Top, -370, -130);
        parts._timerParent.SetParent(content, keepWorld: false);
        parts._timerParent.At(Anchor.Top, -360, -268);

        // Starts at 520 - 100 = 420. SetupActiveSpecial adds the 100 back for several pieces,
        // while a single piece stays at 420 and drops.
        parts._rewardRoot.At(Anchor.Top, QuestCellParts.RewardX - ShiftOfSeveral, -196);
        parts._questRewardTitle.Node.Get<Label>()!.Style = Theme.Number with { Size = 40 };
        parts._questRewardDescription.Node.Get<Label>()!.Style = Theme.Number with { Size = 38 };
        _progressContainerRoot = AddGoalStrip(parts);
    }

    Node _specialSeasonalRewardRoot => Parts._rewardRoot;

    /// <summary>The goal's picture, its words and its bar move onto a strip of paper at the banner's foot.</summary>
    static Node AddGoalStrip(QuestCellParts parts)
    {
        var strip = parts._contentRoot.AddOrnament("Goal", "quests/tab/strip", new(QuestCellParts.Width - 2 * Rim, 210))
            .WithPivot(Anchor.Bottom).At(Anchor.Bottom, 0, Rim + 10).Node;
        // The play button leaves the foot for the strip. Parents change before the places below
        // are set, because those are relative to the new parent.
        IHasNode[] moved = [parts._questTargetViewRoot, parts._header, parts.Foot, parts._letsGoButton];
        foreach (var part in moved) part.Node.SetParent(strip, keepWorld: false);

        parts._questTargetViewRoot.At(Anchor.Left, 120, -4).LocalScale = new Vector2(0.66f);
        parts._header.Fill(new Edges(240, 200, 26, 104));
        parts.Foot.At(Anchor.Bottom, 110, 58).Size = new Vector2(1092, Theme.Sizes.Touch);
        parts._letsGoButton.At(Anchor.Right, -105, -6);
        // QuestRows doesn't call Mirror for a banner, so the strip and the foot are mirrored here,
        // once their parts are in place.
        foreach (var holder in (IHasNode[])[strip, parts.Foot]) holder.WithMirroredParts();
        return strip;
    }
}
