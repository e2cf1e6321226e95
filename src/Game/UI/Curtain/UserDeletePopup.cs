/*
 * Asks for a last confirmation, starts the deletion through AccountAssistant and locks itself
 * while that runs. Register builds both the question and the refusal, and OnCreate shows one of
 * them. ShowBusy switches the spinner and both buttons together.
 */
namespace Purlpaws;

/// <summary>Asks once more before the player's account and progress are deleted.</summary>
public sealed class UserDeletePopup : AnimatedUIBackable
{
    public required Button _deleteButton { get; init; }
    public required Button _okButton { get; init; }
    public required Node _loadingIndicator { get; init; }
    public required Node[] deletionAllowed { get; init; }
    public required Node[] deletionNotAllowed { get; init; }

    /// <summary>
    /// The spinner doubles as the busy flag: while it shows, the popup can't be left.
    /// </summary>
    public override bool CanBack => !_loadingIndicator.Active;

    internal static void Register() => Templates.Register(Footprint.UserDeletePopup, static () =>
    {
        var window = new PopupWindow(Footprint.UserDeletePopup, "support/delete/title") { Closable = true };
        window.AddPet(PetMood.Worried);
        // The next computer that shares the backend's folder would bring everything back.
        var question = window.AddPhrase("Question",
            LocalBackend.Folder == "" ? "support/delete/question" : "support/delete/question_shared", Theme.Text);
        var refusal = window.AddPhrase("Refusal", "support/delete/refused", Theme.Text);
        var spinner = window.AddSpinner("Spinner", Theme.Sizes.Touch);
        // Has to start hidden, or CanBack would be false from the outset.
        spinner.Node.Active = false;
        var delete = window.Buttons.AddTextButton("Delete For Good", ButtonKind.Harm, "support/delete/confirm");
        return window.For(new UserDeletePopup
        {
            _deleteButton = delete,
            _okButton = window.Buttons.AddMainButton("Keep", "support/delete/keep"),
            _loadingIndicator = spinner.Node,
            deletionAllowed = [question.Node, delete.Node],
            deletionNotAllowed = [refusal.Node],
        });
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        _deleteButton.Clicked += OnDeleteButtonClick;
        _okButton.Clicked += Back;
        // A missing AccountAssistant counts as a refusal. This is settled once, on creation. The
        // "Keep" button is in neither list, so it stays in both cases.
        bool isAllowed = Core.GetOrDefault<AccountAssistant>() is { AllowDeletion: true };
        foreach (var part in deletionAllowed) part.Active = isAllowed;
        foreach (var part in deletionNotAllowed) part.Active = !isAllowed;
    }

    void OnDeleteButtonClick()
    {
        if (Core.Get<AccountAssistant>() is not { } account) return;
        // The callback may come after the popup is gone, so it checks that the popup is still
        // alive before touching it.
        account.TryDeleteUserData(() => this.Alive()?.ShowBusy(false));
        // A deletion that is refused never calls back.
        ShowBusy(account.IsDeleting);
    }

    void ShowBusy(bool isBusy)
    {
        _loadingIndicator.Active = isBusy;
        _deleteButton.Interactable = _okButton.Interactable = !isBusy;
    }
}
