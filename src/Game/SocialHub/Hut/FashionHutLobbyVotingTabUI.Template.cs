/*
 * Builds the voting corner inside a room that the lobby's template has made: a message panel, a
 * poster, the contest's banner and a place for the network spinner. The message's parts go to a
 * popup component, which later decides what is shown; the texts start empty and are filled when
 * the tab gets its model.
 */
namespace Purlpaws;

public sealed partial class FashionHutLobbyVotingTabUI
{
    /// <summary>
    /// Shared by the message and the spinner, so that the spinner turns where the message hangs.
    /// </summary>
    const float MessageHeight = 1010;

    internal static FashionHutLobbyVotingTabUI AddTo(UIRect room)
    {
        var message = room.AddPanel("Message", "hut/tab/voting");
        message.Frame.At(Anchor.Bottom, 0, MessageHeight);
        message.AddPicture("Picture", "contest/picture_jury");
        var header = message.AddText("Header", "", Theme.Heading);
        // Both descriptions are built, but the popup shows one at a time.
        var (brief, full) = (message.AddText("Short", "", Theme.Text), message.AddText("Long", "", Theme.Text));
        var reward = message.AddRow("Reward");
        reward.AddPhrase("Caption", "hut/jury/reward", Theme.Text);
        reward.AddIcon("Coin", "coin", 110);
        var amount = reward.AddText("Amount", "", Theme.Heading);
        // This caption only holds until the popup's first Offer replaces it.
        var button = message.Buttons.AddMainButton("Act", "ui/fashion_week/vote");

        // The ribbon's root is the title's parent, so hiding it takes the ribbon away along with
        // its words.
        return room.Node.Add(new FashionHutLobbyVotingTabUI
        {
            Poster = room.AddWeekPoster("Poster"),
            theme = room.AddContestTheme("Theme").At(Anchor.Top, 0, -40),
            networkIndicatorRoot = room.AddRect("Spinner").At(Anchor.Bottom, 0, MessageHeight),
            votingPopup = message.Frame.Node.Add(new FashionHutLobbyPopupUI
            {
                ribbonTitleRoot = message.Title.Node.Parent!,
                headerRibbonLabel = message.Title,
                headerLabel = header,
                descriptionLabelShort = brief,
                descriptionLabelLong = full,
                votingRewardRoot = reward.Node,
                votingRewardLabel = amount,
                button = button,
                buttonLabel = button.Caption,
            }),
        });
    }
}
