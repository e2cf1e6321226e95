namespace Purlpaws;

/// <summary>
/// A reward that waits beside a level: a chest with one item, or a pillow with a garment. It holds the picture and
/// takes taps; its <see cref="LevelRewardStateSwitcherBase"/> decides how it looks.
/// </summary>
public sealed partial class LevelRewardView : Component
{
    Action? _onClick;

    public required Node _rewardParent { get; init; }
    public required ColliderClickHandler _button { get; init; }
    public Drawable? _referenceRenderer { get; init; }
    public LevelRewardStateSwitcherBase? _stateSwitcher { get; init; }
    public Node? _countTransform { get; init; }
    public Drawable? _imgGlow { get; init; }
    public float _coilsScaleFactor { get; init; } = 1;

    public Node RewardParent => _rewardParent;
    public Drawable? imgGlowRenderer => _imgGlow;
    public int SortingOrder => _referenceRenderer?.SortingOrder ?? 0;

    /// <param name="active">The level is won, or a pillow's garment can be knitted already.</param>
    /// <param name="hasParams">
    /// A pillow's garment is on the needles or knitted; a chest plays its clips for the win screen.
    /// </param>
    public void Init(bool active, bool hasParams, bool claimed, Item? item, Action? onClick)
    {
        _onClick = onClick;
        _button.onClick -= OnClick;
        _button.onClick += OnClick;
        _stateSwitcher?.Init(active, hasParams, claimed, item);
        ChangeTransformScaleIfCoils(item);
    }

    /// <summary>The count and the glow keep their size.</summary>
    public void ChangeTransformScaleIfCoils(Item? item)
    {
        if (item?.itemTag is not (ItemTag.CoilItem or ItemTag.PatternItem)) return;
        _rewardParent.LocalScale *= _coilsScaleFactor;
        if (_coilsScaleFactor == 0) return;
        _countTransform?.LocalScale /= _coilsScaleFactor;
        _imgGlow?.Node.LocalScale /= _coilsScaleFactor;
    }

    public void SwitchState(bool active, bool hasParams, bool claimed) =>
        _stateSwitcher?.SwitchState(active, hasParams, claimed);

    void OnClick() => _onClick.SafeInvoke();
}

/// <summary>The looks of a <see cref="LevelRewardView"/>.</summary>
public abstract class LevelRewardStateSwitcherBase : Component
{
    /// <summary>Shows the state at once.</summary>
    public abstract void Init(bool active, bool hasParams, bool claimed, Item? item);

    /// <summary>Changes to the state before the player's eyes.</summary>
    public virtual void SwitchState(bool active, bool hasParams, bool claimed) { }
}
