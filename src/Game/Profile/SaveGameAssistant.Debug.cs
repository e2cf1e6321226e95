namespace Purlpaws;

// For those who look for a fault in saves.
public sealed partial class SaveGameAssistant
{
    /// <summary>
    /// Asks the player's question about two saves, with a new one as the other. The answer changes nothing.
    /// </summary>
    public void ShowDebugResolvePopup() => Popups?.ShowBothSaves(Document, new PersistedData());

    /// <summary>Logs what the next upload will send.</summary>
    public void PrintDebugPatchMessage() =>
        BackendHelper.PrintPatchMessage(Document, version: 0, Document.commonData.unsentParts);

    /// <summary>Logs all that the backend may ever get.</summary>
    public void PrintCurrentDara() => BackendHelper.PrintPatchMessage(Document, version: 0);
}
