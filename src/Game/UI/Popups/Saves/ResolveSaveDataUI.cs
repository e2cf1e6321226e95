using System.Collections;

namespace Purlpaws;

/// <summary>Shows the save of this device and that of the backend side by side; the player picks one.</summary>
public sealed partial class ResolveSaveDataUI : AnimatedUI
{
    PersistedData? _selectedData;
    LocalizedString _localCaption = new();
    DateTime _localSave;

    /// <summary>Adds an empty card for one more save.</summary>
    public required Func<BindView> NewCard { get; init; }

    /// <summary>Called with each save that the player picks, before it is confirmed.</summary>
    public Action<PersistedData>? onDataSelected;

    /// <param name="isNewGame">The save of this device has only just begun.</param>
    public void ShowComparison(PersistedData local, PersistedData remote, bool isNewGame)
    {
        _localCaption = isNewGame ? textCaptionNewGame : textCaptionLocalGame;
        _localSave = local.importantData.lastSave;
        int lead = local.importantData.currentLevel - remote.importantData.currentLevel;
        Fill(local, _localCaption, "device", isFurther: lead > 0);
        Fill(remote, textCaptionOnlineGame, "cloud", isFurther: lead < 0);
        // Lessons and news wait only for popups that the UIManager shows.
        if (Core.GetOrDefault<UIManager>() is { } popups) popups.ShowPopup(this);
        else Show();
    }

    /// <summary>Ends when the player has confirmed a pick; until then another one can be made.</summary>
    public IEnumerator WaitForSelectData(PersistedData localData, Action<PersistedData> onSelectData)
    {
        while (true)
        {
            while (_selectedData == null) yield return null;

            var picked = _selectedData;
            var answer = ResolveSaveConfirmationUI.State.Reject;
            var confirmation = Helpers.CreateInstance<ResolveSaveConfirmationUI>(Footprint.PopupResolveConfirmation);
            if (confirmation != null)
            {
                bool isLocal = picked == localData;
                confirmation.Node.KeepAcrossScenes();
                confirmation.Fill(picked, isLocal ? _localCaption : textCaptionOnlineGame, textConfirmDescription,
                    isLocal ? _localSave : picked.importantData.lastSave);
                yield return confirmation.WaitForConfirm(state => answer = state);
            }
            if (answer == ResolveSaveConfirmationUI.State.Confirm)
            {
                onSelectData(picked);
                HideAndDestroy();
                yield break;
            }
            _selectedData = null;
        }
    }

    void Fill(PersistedData data, LocalizedString caption, string icon, bool isFurther)
    {
        var card = NewCard();
        card.Part<Image>("Further").Node.Active = isFurther;
        if (isFurther) card.Part<KitButton>("Select").Kind = ButtonKind.Main;
        card.Bind(SaveSummary.Of(data, data.importantData.lastSave)
            .Add("img-place", Art.Get($"ui/icon_{icon}"))
            .Add("txt-saveName", caption.value)
            .Add("btn-select", () =>
            {
                _selectedData = data;
                onDataSelected?.Invoke(data);
            }));
    }
}
