/*
 * Holds the parts of a row and blanks them on creation; afterwards ShowLoad can switch the loading
 * sign, and going out of sight switches the active group off.
 */
namespace Purlpaws;

/// <summary>
/// The row that came before <see cref="QuestCellLayout"/>. Nothing gives it a quest, so it stays blank.
/// </summary>
public sealed class QuestCellUI : Component
{
    public required Button button { get; init; }
    public required Image statusIcon { get; init; }
    public required Image eventIcon { get; init; }
    public required TextProxy questName { get; init; }
    public required TextProxy text { get; init; }
    public required Node zeppelinIcon { get; init; }
    public required Node patternIcon { get; init; }
    public required Node knittingPreview { get; init; }
    public required Node activeGroup { get; init; }
    public required Node inactiveGroup { get; init; }
    public required Node loadingHolder { get; init; }
    public required ContentController contentController { get; init; }

    public void ShowLoad(bool state) => loadingHolder.Active = state;

    protected override void OnCreate()
    {
        // Whatever the event passes is ignored: the group goes off each time the row leaves the
        // view.
        contentController.onBecameInvisible += _ => activeGroup.Active = false;
        // Only the two images are disabled; their nodes stay active, unlike the parts below, which
        // go off with all their children.
        statusIcon.Enabled = eventIcon.Enabled = false;
        Node[] hidden =
            [text.Node, zeppelinIcon, patternIcon, knittingPreview, activeGroup, inactiveGroup, loadingHolder];
        foreach (var part in hidden) part.Active = false;
    }
}
