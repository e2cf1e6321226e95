using System.Collections;

namespace Purlpaws;

/// <summary>A lesson whose overlay is a popup: its steps begin when the popups before it have gone.</summary>
public abstract class TutorialEntryWithUI : BaseTutorialEntry
{
    protected TutorialUI? _ui;

    public override void Execute()
    {
        base.Execute();
        BootstrapUI();
    }

    protected void BootstrapUI()
    {
        if (_ui.IsAlive()) return;
        _ui = CreateOverlay();
        _ui.OnAfterShow += OnExecute;
        Core.Get<UIManager>()?.ShowPopup(_ui);
    }

    protected override void OnExecute()
    {
        _ui?.OnAfterShow -= OnExecute;
        base.OnExecute();
        StartRoutine(ExecuteCor());
    }

    protected virtual IEnumerator ExecuteCor()
    {
        yield return null;
    }
}
