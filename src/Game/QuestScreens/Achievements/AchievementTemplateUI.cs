/*
 * Fills a cell and loads its icon on demand. Setup stores the quest and its level and picks the
 * rosette and the state; the other setters fill in texts, progress and reward. The
 * ContentController's events switch the content on and off, and the first time a cell above level
 * 0 is seen, LoadIcon puts in a default picture and then the loaded one. Call Setup before
 * SetProgress, which takes its target from the stored quest.
 */
namespace Purlpaws;

/// <summary>One achievement in the quest tab's list. Its icon is loaded when the cell is first seen.</summary>
public partial class AchievementTemplateUI : Component
{
    public const string ICON_URL_KEY = AchievementManager.ICON_URL_KEY;

    /// <param name="look">Shown only at that level.</param>
    public sealed record TemplateEntry(int level, Node look);

    Quest? _quest;
    int _level;
    Sprite? _completedDefaultSprite;
    bool _visible, _iconWasLoaded, _iconIsLoading, _subscribed;

    /// <param name="level">How many of its parts are done.</param>
    public void Setup(Quest master, int level)
    {
        Subscribe();
        (_quest, _level) = (master, level);
        foreach (var entry in entries) entry.look.Active = entry.level == level;
        if (level == 0) SetFirstIcon();
        (_completeObj.Active, _progressObj.Active) = (level == Medal.Levels, level != Medal.Levels);
    }

    public void SetTittle(string key) => _name.Say(key);

    public void SetDescription(string key, int count) => _description.Say(key, count);

    /// <param name="progress">From 0 to 1.</param>
    public void SetProgress(float progress)
    {
        // The bar tells the count, not only the share.
        int target = _quest == null ? 0 : Core.Get<AchievementManager>()?.GetAchievementTargetProgress(_quest) ?? 0;
        // With a target of 7, a progress of 0.4 gives 2.8 and the bar shows 3 of 7. Without a
        // quest or a manager it shows 0 of 0.
        _proggress.Show((int)MathF.Round(progress * target), target);
    }

    public void SetCurrencyReward(PriceType type, int count)
    {
        _currencyReward.Active = true;
        _reward.ShowOrHide(Core.Get<StoreManager>()?.GetPriceSprite(type));
        _rewardCount.text = Kit.Digits(count);
    }

    public async Task SetItemReward(Item item, int quantity, string sortingLayer, int sortOrder)
    {
        _itemReward.Active = true;
        _itemRewardCount.text = $"*{Kit.Digits(quantity)}";
        if (await ShopViews.CopyOf(item, DestroyToken) is not { } view) return;
        view.Node.SetParent(_itemRewardAnchor, keepWorld: false);
        view.Setup(item, EItemPartViewMode.QuestUI);
        Helpers.SetRendererLayerAndOrder(view.Node, sortingLayer, sortOrder);
    }

    public void SetIcon(Sprite? sprite) => _iconAnchor.Sprite = sprite;

    public void SetFirstIcon() => SetIcon(_firstLevelSprite);

    /// <summary>
    /// Below the top level the star stands in for the icon; at level 3 it is the sprite that
    /// OnCreate found on the anchor.
    /// </summary>
    public void SetDefaultIcon(int level) =>
        SetIcon(level < Medal.Levels ? _firstLevelSprite : _completedDefaultSprite);

    /// <summary>
    /// Multiplies the present scale, so each further call makes the icon larger again.
    /// </summary>
    public void ScaleIcon() => _iconAnchor.Node.LocalScale *= 1.15f;

    public virtual void ContentOnBecameInvisible(ContentController content) => _visible = _allRoot.Active = false;

    public virtual void ContentOnBecameVisible(ContentController content)
    {
        if (_visible) return;
        _visible = _allRoot.Active = true;
        if (!_iconWasLoaded && !_iconIsLoading && _level > 0) LoadIcon().Forget();
    }

    protected override void OnCreate()
    {
        Subscribe();
        _completedDefaultSprite = _iconAnchor.Sprite;
        // Level 2 is the child at index 1. The fields are read at the click, so the latest Setup
        // counts.
        ShareButton.Wired = () => AchievementShareUI.Open(_quest?.Children.ElementAtOrDefault(_level - 1)?.guid ?? "");
    }

    void Subscribe()
    {
        // Setup and OnCreate both come here; whichever is first attaches the handlers, and
        // attaching them again would run each of them twice.
        if (_subscribed) return;
        _subscribed = true;
        _contentController.userData = this;
        _contentController.onBecameVisible += ContentOnBecameVisible;
        _contentController.onBecameInvisible += ContentOnBecameInvisible;
    }

    /// <summary>An icon that the database lacks is not asked for again.</summary>
    async Task LoadIcon()
    {
        _iconIsLoading = true;
        string url = _quest?.PayloadText(ICON_URL_KEY) ?? "";
        // _iconIsLoading stays set on this way out, which is what keeps ContentOnBecameVisible
        // from asking again.
        if (AchievementManager.IconsWith(url) is not { } icons) return;
        SetDefaultIcon(_level);
        var sprite = await icons.GetAssetByUriAsync(url);
        (_iconWasLoaded, _iconIsLoading) = (true, false);
        // A null sprite still counts as loaded, and the default picture set above stays.
        if (sprite != null) SetIcon(sprite);
    }
}
