namespace Purlpaws;

/// <summary>A place on a shelf. It builds its view only when that is first seen or asked for.</summary>
public sealed class WardrobeItemViewHolder : Component
{
    WardrobeItemView? _wardrobeViewInstance;
    WardrobeCallbackData _callbackData = new();
    bool _equipedMark, _isNew;

    public WardrobeItemData? Data { get; private set; }

    public WardrobeItemView WardrobeView
    {
        get
        {
            if (_wardrobeViewInstance != null) return _wardrobeViewInstance;
            _wardrobeViewInstance = WardrobeItemView.AddTo(this);
            CopyData(_wardrobeViewInstance);
            return _wardrobeViewInstance;
        }
    }

    ContentController Content => Node.GetOrAdd<ContentController>();

    public void SetItemData(WardrobeItemData itemData, WardrobeCallbackData callbackData) =>
        (Data, _callbackData) = (itemData, callbackData);

    /// <summary>A cell in sight loads its new picture at the list's next look.</summary>
    public void UpdateItemData(WardrobeItemData? itemData)
    {
        if (itemData == Data) return;
        // Requests go by item, so every cell has to drop its old one before a neighbour asks for the same.
        Content.OnBecameInvisible();
        Data = itemData;
        if (_wardrobeViewInstance == null) return;
        if (itemData != null)
        {
            CopyData(_wardrobeViewInstance);
            return;
        }
        _wardrobeViewInstance.Node.Destroy();
        _wardrobeViewInstance = null;
    }

    /// <param name="equipedList">The reference GUIDs of what is worn.</param>
    public void UpdateSelectionMark(List<string> equipedList)
    {
        _equipedMark = Data?.InvItemRefGuid is { } piece && equipedList.Contains(piece);
        _wardrobeViewInstance?.UpdateSelectionMark(_equipedMark);
    }

    public void SetNew(bool isNew)
    {
        _isNew = isNew;
        _wardrobeViewInstance?.SetNew(isNew);
    }

    public void HideAllVisible() => _wardrobeViewInstance?.HideAllVisible();

    protected override void OnCreate()
    {
        Content.userData = this;
        Content.onBecameVisible += cell => ViewIfFilled?.OnContentOnBecameVisible(cell);
        Content.onRequested += cell => ViewIfFilled?.OnTryLoadItem(cell);
        Content.onBecameInvisible += cell => _wardrobeViewInstance?.OnContentOnBecameInvisible(cell);
    }

    WardrobeItemView? ViewIfFilled => Data == null ? null : WardrobeView;

    void CopyData(WardrobeItemView view)
    {
        if (Data != null) view.SetItemData(Data, _callbackData);
        view.HideAllVisible();
        view.UpdateSelectionMark(_equipedMark);
        view.SetNew(_isNew);
    }
}
