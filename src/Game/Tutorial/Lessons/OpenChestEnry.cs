using System.Collections;

namespace Purlpaws;

/// <summary>Completes its quest once no popup is before it. A template can bind a chest to its handlers.</summary>
public sealed class OpenChestEnry : TutorialEntryWithUI
{
    /// <summary>The panel of the lesson. A press outside it ends the lesson.</summary>
    UIRect? _currentPanel;

    public override void Complete()
    {
        if (!this.IsAlive()) return;
        FinishSpecialQuest();
        base.Complete();
        Node.Destroy();
    }

    public void ChestOnClick() => _ui.Alive()?.SetupWithDefaultParams();

    public void OnItemClick(InventoryItem item)
    {
        _ui.Alive()?.SetupWithDefaultParams();
        _currentPanel = _ui.Alive()?.panel;
    }

    protected override IEnumerator ExecuteCor()
    {
        yield return Wait.EndOfFrame;
        Complete();
    }

    protected override void OnFrame()
    {
        if (_currentPanel.IsAlive() && Input.Held && !TutorialUI.IsPointerIn(_currentPanel)) Complete();
    }
}
