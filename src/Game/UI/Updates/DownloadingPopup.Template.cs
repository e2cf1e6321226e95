/*
 * Builds the popup as one window with two columns, one for the download and one for its failure,
 * under a shared title and pet. Only the download column starts active; SetupDownloading and
 * SetupNoConnection later switch between them.
 */
namespace Purlpaws.DLC;

public sealed partial class DownloadingPopup
{
    /// <summary>Room for the longest tip, so that the panel keeps its height when the tip changes.</summary>
    static readonly Vector2 tipSize = new(Theme.Sizes.PanelWidth - 2 * Theme.Sizes.PanelMargin, 170);

    public static void Register() => Templates.Register(TemplatePath, Build);

    static Node Build()
    {
        // Only the first title: Introduce replaces it whenever the popup changes its state.
        var window = new PopupWindow(TemplatePath, "download/title");

        var downloading = window.AddColumn("Downloading", Theme.Space.Normal).FullWidth();
        downloading.AddStillLife("Picture",
            "board/chips/green", "board/chips/blue", "board/box_5", "board/chips/red", "board/chips/yellow");
        var bar = downloading.AddProgressBar("Progress");
        // Progress reaches the bar in thousandths, 0.25 as 250 of 1000, and this keeps its text
        // out of sight.
        bar.Text.Node.Active = false;
        // Empty until ShowHint fills it; the box is 1240 - 2 * 72 = 1096 units wide.
        var tip = downloading.AddText("Tip", "", Theme.Text, tipSize);

        var failed = window.AddColumn("No Connection", Theme.Space.Normal).FullWidth();
        failed.AddPicture("Picture", "ui/picture_no_connection");
        failed.AddPhrase("Text", "download/failed", Theme.Text);
        failed.Node.Active = false;

        var popup = new DownloadingPopup
        {
            Title = window.Panel.Title,
            Pet = window.AddPet(PetMood.Calm),
            fillImage = bar,
            downloadingParent = downloading.Node,
            downloadingDescription = tip,
            noConnectionParent = failed.Node,
        };
        // Added last because its handler belongs to the popup, which itself needs the column's
        // node first.
        failed.AddMainButton("Retry", "network/retry", popup.OnRetry);
        return window.For(popup);
    }
}
