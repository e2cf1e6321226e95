/*
 * Builds the tree of the reward popup and keeps the nodes that its other half animates. The
 * nesting decides what fades together: _groupOpen covers everything under "All", stage the scene
 * with boxes, pet and gift, and _groupClaim only the gift and its name. The coins hang beside the
 * stage, so they remain when it fades out for a garment. Build is the only way in, and the
 * constructor runs before the popup is attached to its node, so nothing in it may use the canvas.
 */
namespace Purlpaws.RewardsCalendar.Views;

public sealed partial class RewardsCalendarRewardPopup
{
    const float PrizeY = 120;

    readonly TextProxy _titleText, _descriptionText, _itemNameText;
    readonly BaseTimer _timer;
    readonly CanvasGroup _groupOpen, _groupClaim, stage, waiting;
    readonly FashionRewardViewLoader _rewardViewLoader;
    readonly Node _rewardParent, _coinsParent, confetti;
    readonly Skeleton _prizeBox, _prizeLarge;
    readonly GiftCat cat;

    RewardsCalendarRewardPopup(UIRect screen)
    {
        var all = screen.AddRect("All").Fill();
        _groupOpen = all.Node.Add(new CanvasGroup());
        all.AddPrizeBackdrop();
        var shown = all.AddRect("Stage").Fill();
        stage = shown.Node.Add(new CanvasGroup());

        shown.AddPrizeLight().At(0, PrizeY);
        _titleText = shown.AddRibbon("Title", "map/ribbon_calendar", 1100).At(0, 720).Node
            .GetBelow<TextProxy>(inactive: true)!;
        _descriptionText = shown.AddText("Day", "", Theme.Title, new(1200, 120)).At(0, 570);
        var until = shown.AddRow("Until").At(0, 430);
        waiting = until.Node.Add(new CanvasGroup());
        until.AddPhrase("Words", "calendar/ends", Theme.Number);
        _timer = until.AddCountdown("Time");
        cat = shown.AddRect("Pet").At(-250, -840).Scaled(1.1f).Node.Add(new GiftCat());
        (_prizeBox, _prizeLarge) = (AddBox("Box", 1.2f), AddBox("Large box", 1.45f));
        // Off until the box opens; switching the node on starts the show.
        confetti = shown.AddRect("Confetti").Off().Node.Add(new Particles(Celebration.Fountain)).Node;

        var claim = shown.AddRect("Claim");
        _groupClaim = claim.Node.Add(new CanvasGroup());
        _itemNameText = claim.AddText("Name", "", Theme.Title, new(1200, 120)).At(0, PrizeY - 380);
        // "Place" holds the enlargement and "Gift" is animated inside it, so its own scale can
        // start from 1. The 380 icon appears at 380 × 1.6 = 608.
        var gift = claim.AddRect("Place").At(0, PrizeY).Scaled(CLOTH_SCALE_MULTIPLIER).AddRect("Gift");
        var icon = gift.AddImage("Icon", null, new(380));
        icon.KeepsShape = true;
        _rewardParent = gift.Node;
        _rewardViewLoader = gift.Node.Add(new FashionRewardViewLoader
        {
            _icon = icon,
            _descriptionText = gift.AddText("Amount", "", Theme.Title, new(240, 120)).At(190, -110).AsGain(),
        });
        _coinsParent = all.AddRect("Coins").Fill().Node;

        // The size sits on the outer node and the skeleton on "Figure", so popping in the figure
        // leaves 1.2 or 1.45 untouched.
        Skeleton AddBox(string name, float size) => shown.AddRect(name).At(110, -670).Scaled(size).AddRect("Figure")
            .Node.Add(new Skeleton { Data = SkeletonData.Get(RewardView.BoxSkeleton) });
    }

    internal static Node Build()
    {
        var screen = Kit.NewScreen(Footprint.RewardsCalendarRewardPopup);
        return screen.Node.Add(new RewardsCalendarRewardPopup(screen)).Node;
    }
}
