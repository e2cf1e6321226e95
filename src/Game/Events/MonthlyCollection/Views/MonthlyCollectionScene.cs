/*
 * Puts the collection's window up when its scene is entered and takes it down again on exit.
 * OnBeforeEnter runs the base step, and then SetupWithContext creates the controller, hands it the
 * view model and registers it with the UIManager as backable. OnBeforeExit unregisters and
 * destroys it before the base step runs.
 */
using System.Collections;

namespace Purlpaws.MonthlyCollection.Views;

public sealed class MonthlyCollectionSceneContext(MonthlyCollectionViewModel? viewModel) : SceneContext
{
    public MonthlyCollectionViewModel? viewModel { get; } = viewModel;
}

/// <summary>The collection's screen. It leads back to the map, which brings its own bar of tabs.</summary>
public sealed class MonthlyCollectionScene : PseudoScene
{
    MonthlyCollectionWindowsController? _ui;

    public override string SceneName => Purlpaws.SceneName.CollectionShop;
    public override EngineScene Level => EngineScene.Menu;

    public void SetupWithContext(MonthlyCollectionSceneContext? context)
    {
        Core.GetOrDefault<UIBottomPanelManager>()?.HideUI(animated: false);
        _ui = Helpers.CreateInstance<MonthlyCollectionWindowsController>(Footprint.MonthlyCollectionViewUri);
        if (_ui == null) return;
        _ui.SetModel(context?.viewModel);
        Core.GetOrDefault<UIManager>()?.RegisterBackable(_ui);
    }

    protected override IEnumerator OnBeforeEnter(SceneContext? context)
    {
        yield return base.OnBeforeEnter(context);
        // A context of another type turns into null here, and the window then still opens, with a
        // null model.
        SetupWithContext(context as MonthlyCollectionSceneContext);
    }

    protected override IEnumerator OnBeforeExit()
    {
        if (_ui.Alive() is { } ui)
        {
            Core.GetOrDefault<UIManager>()?.UnRegisterBackable(ui);
            ui.HideAndDestroy();
        }
        _ui = null;
        yield return base.OnBeforeExit();
    }
}
