/*
 * Keeps one loading state for the reward's picture and one for the goal's, and swaps the row's
 * content and its loading look by them. Coming into view starts the loads, and each result passes
 * through a method that changes its state. The last one to turn Ready leads through OnLoadingReady
 * to OnFullyLoaded, which shows the content. Setup has to run first, since StartViewLoading does
 * nothing until _inited is set.
 */
namespace Purlpaws;

// A row asks for its two pictures when it first comes into view, and shows a ball of yarn until both are there.
public partial class QuestCellLayout
{
    public enum LoadingState { Loading = 0, Ready = 1 }

    /// <summary>The drawing order of loaded items, above the tab's canvas.</summary>
    const int ItemOrder = 2;

    bool _inited, _visible, _forceLoadingShow;
    /// <summary>
    /// Both turn true at the first request after Setup, even if the row lacks one of the pictures.
    /// </summary>
    bool isRewardAskedFor, isTargetAskedFor;
    LoadingState _rewardViewLoadingState;

    protected LoadingState _questTargetViewLoadingState { get; private set; }
    protected QuestTargetView? _questTargetView { get; private set; }

    /// <param name="force">A loading look that was forced on ends only by force.</param>
    public virtual void SwitchLoading(bool isLoading, bool force)
    {
        // A party's row forces the look on; the later unforced call from OnFullyLoaded then
        // returns here, and the content waits for a forced call.
        if (force) _forceLoadingShow = isLoading;
        else if (_forceLoadingShow) return;
        (Parts._contentRoot.Active, Parts._loadingRoot.Active) = (!isLoading, isLoading);
        // Reads _questActive and the override data, so Setup stores both before it calls this.
        button.Enabled = !isLoading && _questActive && !ClicksDisabled;
    }

    public virtual void StopViewLoading()
    {
        // Stops the goal's picture alone; the reward's load runs until it ends or the row is
        // destroyed.
        if (_inited && _questTargetViewLoadingState != LoadingState.Ready) _questTargetView?.StopLoading();
    }

    protected virtual void ContentOnBecameVisible()
    {
        // A repeated notice must not report the row as seen again.
        if (_visible) return;
        _visible = Parts._allRoot.Active = true;
        onBecomeVisible.SafeInvoke(Id);
        StartViewLoading();
    }

    protected virtual void ContentOnBecameInvisible()
    {
        _visible = Parts._allRoot.Active = false;
        StopViewLoading();
    }

    /// <summary>Asks for each picture once, however often the row leaves the view and comes back.</summary>
    protected virtual void StartViewLoading()
    {
        // Leaves the asked-for flags false, so a row seen before Setup can still ask when it next
        // comes into view.
        if (!_inited) return;
        // A streak's small gifts have no item to load: ShowMicroStreakReward has already reported
        // their picture as Ready.
        if (!isRewardAskedFor && _rewardItem is { } item) LoadRewardView(item).Forget();
        if (!isTargetAskedFor) _questTargetView?.LoadView();
        isRewardAskedFor = isTargetAskedFor = true;
    }

    /// <param name="view">The row's own copy.</param>
    protected virtual void OnRewardViewLoaded(ItemView view, Item item)
    {
        view.Node.SetParent(Parts._questRewardImageParent, keepWorld: false);
        view.Setup(item, EItemPartViewMode.QuestBox);
        // Comes last, since it may show the content at once.
        ChangeRewardViewLoadingState(LoadingState.Ready);
    }

    protected virtual void OnRewardViewFailedToLoad() { }

    protected virtual void OnQuestTargetViewLoaded()
    {
        if (_questTargetView == null) return;
        ChangeQuestTargetViewLoadingState(LoadingState.Ready);
        _questTargetView.ReorderLoadedViews("UI", DrawLayers.BottomPanel, ItemOrder);
    }

    protected virtual void OnLoadingReady()
    {
        // Without view data there is no goal's picture to wait for, so the reward alone decides.
        if (_rewardViewLoadingState == LoadingState.Ready
            && (_questViewData == null || _questTargetViewLoadingState == LoadingState.Ready)) OnFullyLoaded();
    }

    protected virtual void OnFullyLoaded() => SwitchLoading(isLoading: false, force: false);

    protected virtual void OnRewardViewLoadingStateChange() { }
    protected virtual void OnQuestTargetViewLoadingStateChange() { }

    void CreateTargetView(QuestViewData viewData)
    {
        // Goes by the goal's own setting, so a bar hidden by the override data doesn't move the
        // picture.
        var anchor = viewData.hasProgressBar ? Parts._questImageParent : Parts._questImageParentLarge;
        _questTargetView = QuestTargetPicture.Create(viewData, Parts._allRoot, anchor,
            _quest, _isMicro ? 0 : _streakInterimProgress, _targetType, QuestLoadType.QuestUi);
        _questTargetView?.onViewLoaded += OnQuestTargetViewLoaded;
        // A streak's row passes null and the default quest type.
        _questTargetView?.onCustomClick += () => onIconCustomClick.SafeInvoke(_quest, _quest?.questType ?? default);
    }

    /// <summary>The copy gives its asset back when it is destroyed with the row.</summary>
    async Task LoadRewardView(Item item)
    {
        if (await ItemLease.Load(item, DestroyToken) is { } view) OnRewardViewLoaded(view, item);
        else OnRewardViewFailedToLoad();
    }

    void ChangeRewardViewLoadingState(LoadingState state)
    {
        // An unchanged state stops here, so a second Ready doesn't run OnFullyLoaded again. The
        // field is set before the hooks, which may read it.
        if (state == _rewardViewLoadingState) return;
        _rewardViewLoadingState = state;
        OnRewardViewLoadingStateChange();
        if (state == LoadingState.Ready) OnLoadingReady();
    }

    void ChangeQuestTargetViewLoadingState(LoadingState state)
    {
        if (state == _questTargetViewLoadingState) return;
        _questTargetViewLoadingState = state;
        OnQuestTargetViewLoadingStateChange();
        if (state == LoadingState.Ready) OnLoadingReady();
    }
}
