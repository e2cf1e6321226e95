namespace Purlpaws;

/// <summary>
/// Holds rewards that wait for the player, and opens the popup in which they are collected. Nothing uses it today.
/// </summary>
public sealed class MailBox : SingleCoreController
{
    MailBoxUI? _uiMailBox;

    /// <summary>Closed, but still sliding out: it must not be taken for an open one.</summary>
    MailBoxUI? leaving;

    public List<IMailBoxItem> items { get; } = new();

    public Inventory? inventory => Core.Get<Inventory>();

    public void AddItem(IMailBoxItem item) => items.Add(item);

    public void RemoveItem(IMailBoxItem item) => items.Remove(item);

    public void InstantiateMailBox()
    {
        _uiMailBox = _uiMailBox.Alive() ?? Nodes.All<MailBoxUI>().FirstOrDefault(popup => popup != leaving)
            ?? Helpers.CreateInstance<MailBoxUI>(Footprint.MailBox);
        if (_uiMailBox == null) return;
        _uiMailBox.onCloseButtonClick -= OnCloseMailBox;
        _uiMailBox.onCloseButtonClick += OnCloseMailBox;
        _uiMailBox.Activate();
        _uiMailBox.Fill(items);
    }

    public void OnCloseMailBox()
    {
        if (_uiMailBox.Alive() is not { } open) return;
        (leaving, _uiMailBox) = (open, null);
        open.onCloseButtonClick -= OnCloseMailBox;
        open.HideAndDestroy();
    }
}
