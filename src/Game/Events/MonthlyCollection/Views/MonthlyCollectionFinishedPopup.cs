/*
 * Holds back its own opening until it has valid data and its first frame has ended. OnShow saves
 * the callback and arguments if either is missing, and SetData or Init, whichever comes later,
 * replays them through ShowIfRequired.
 */
using System.Collections;

namespace Purlpaws.MonthlyCollection.Views;

/// <summary>
/// Tells that a collection is over, and when the next one starts. It shows once it has its data and its first frame has
/// passed.
/// </summary>
public sealed partial class MonthlyCollectionFinishedPopup : AnimatedUIBackable
{
    bool _viewShowRequired, _isInited;
    Action? _savedShowCb;
    object?[] _savedShowArgs = [];
    /// <summary>
    /// Its default has no name key, so IsValid is false until SetData is called.
    /// </summary>
    MonthlyCollectionFinishedPopupData _data;
    LocalizationAssistant? _localizationAssistant;

    public void SetData(MonthlyCollectionFinishedPopupData data)
    {
        _data = data;
        UpdateDescription();
        ShowIfRequired();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _timerInfo.Setup(_timerFinishText);
        _closeButton.Clicked += Back;
        _infoButton.Clicked += OnInfoClick;
        _tapArea.OnTap += Back;
        _skeletonGraphic.Initialize();
    }

    protected override void OnStart()
    {
        base.OnStart();
        StartRoutine(Init());
    }

    protected override void OnShow(Action? cb, object?[] args)
    {
        bool canShow = _data.IsValid && _isInited;
        // Keeps the panel out of sight while the show is put off.
        mainPanel?.Active = canShow;
        if (canShow) base.OnShow(cb, args);
        else (_viewShowRequired, _savedShowCb, _savedShowArgs) = (true, cb, args);
    }

    protected override void OnHide(Action? cb, object?[] args)
    {
        // Drops a waiting show, or data that arrives later would open a popup already hidden.
        _viewShowRequired = false;
        base.OnHide(cb, args);
    }

    protected override void OnDestroy()
    {
        _tapArea.OnTap -= Back;
        _isInited = false;
        base.OnDestroy();
    }

    IEnumerator Init()
    {
        yield return Wait.EndOfFrame;
        _isInited = true;
        ShowIfRequired();
    }

    void ShowIfRequired()
    {
        if (!_viewShowRequired) return;
        // Cleared before Activate, so that a show which must be put off once more can set it
        // again.
        _viewShowRequired = false;
        Activate(_savedShowCb, _savedShowArgs);
    }

    void UpdateDescription()
    {
        // Without the texts the description stays as it is, and the next SetData looks for them
        // again.
        if ((_localizationAssistant ??= Core.Get<LocalizationAssistant>()) is not { } texts) return;
        string title = "";
        // A missing or unknown key is logged and leaves the title empty, but the date is still
        // written.
        if (_data.CollectionNameKey is { Length: > 0 } key && texts.phrases.ContainsKey(key)) title = texts[key];
        else GameLogger.Error("Monthly collection title locale key is missing!");
        var (month, day) = texts.GetDate(_data.NextStart);
        _descText.text = texts.Format(_descTextLocale.localizationKey, title, month, day);
    }

    void OnInfoClick() => _data.InfoBtnClick?.Invoke();
}
