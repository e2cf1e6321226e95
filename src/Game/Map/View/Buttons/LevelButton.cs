using Purlpaws.Tutorial;

namespace Purlpaws;

/// <summary>A level on the map: locked, passed with its stars, or the one to play next. It comes from a pool.</summary>
public sealed partial class LevelButton : Component, IPoolObject
{
    const string levelUnlockAnim = "LevelUnlock", levelCurrentAnim = "LevelSetCurrent";
    const float PressedY = -10, PressTime = 0.01f, HoveredScale = 1.08f;

    Vector2 _initialColliderSize, _initialColliderOffset;

    public required ScoreStarFromMemory stars { get; init; }
    public required TextProxy level_number { get; init; }

    /// <summary>The face, which a tap presses down. The other looks lie on it.</summary>
    public required SpriteRenderer background { get; init; }
    public required Sprite locked_sprite { get; init; }

    /// <summary>A locked button sways about this point below it: a turn in place hardly shows on a round one.</summary>
    public required Node Hinge { get; init; }

    public required SpriteRenderer _enabledObj { get; init; }
    public required SpriteRenderer _activeObj { get; init; }
    public required SpriteRenderer _glowObj { get; init; }
    public required ClipPlayer anim { get; init; }

    /// <summary>The picture on the tag that tells of a pattern to be won.</summary>
    public required SpriteRenderer partReward { get; init; }

    public required FishMark fishMark { get; init; }

    public required BoxCollider _boxCollider { get; init; }

    /// <summary>A tap goes to the map screen; without this it loads the level itself.</summary>
    public bool independent { get; init; } = true;

    public int level { get; set; }
    public bool IsLocked { get; private set; }

    public void Initialize(bool locked, bool isCurrentLevel)
    {
        stars.level = level;
        stars.Resresh();
        level_number.text = Kit.Digits(level);
        background.Node.LocalScale = Vector2.One;
        if (locked) Lock();
        else Unlock(isCurrentLevel);
        fishMark.IsNext = isCurrentLevel;
    }

    public void Lock()
    {
        IsLocked = true;
        background.Sprite = locked_sprite;
        stars.Node.Active = false;
        level_number.Label?.Style = lockedNumber;
    }

    public void Unlock(bool isCurrentLevel)
    {
        IsLocked = false;
        _enabledObj.Node.Active = !isCurrentLevel;
        _activeObj.Node.Active = _glowObj.Node.Active = isCurrentLevel;
        anim.Play(isCurrentLevel ? levelCurrentAnim : levelUnlockAnim);
        stars.Node.Active = true;
        level_number.Label?.Style = isCurrentLevel ? currentNumber : passedNumber;
    }

    public void OnClick()
    {
        Node.GetAbove<MapLocation>()?.ApplyBackground();
        if (IsLocked) Hinge.Rattle();
        if (IsLocked || Core.GetOrDefault<Map>() is not { acceptInput: true } map) return;
        if (!independent)
        {
            Levels.Level.LoadLevel(level);
        }
        else if (map.OnLevelButtonClick(this))
        {
            AudioAssistant.Shot("LevelTap");
            // The button springs back, because the map stays if the level cannot be loaded.
            new Sequence().Append(background.Node.MoveLocalYTo(PressedY, PressTime)).AppendPause(Theme.Motion.Slow)
                .Append(background.Node.MoveLocalYTo(0, Theme.Motion.Quick));
        }
    }

    public void ShowHovered(bool isHovered) =>
        Node.ScaleTo(isHovered && !IsLocked ? HoveredScale : 1, Theme.Motion.Quick);

    /// <summary>Makes the tap area higher, towards one side.</summary>
    public void ExtendCollider(float size, Vector2 direction)
    {
        _boxCollider.Size += new Vector2(0, size);
        _boxCollider.Offset += direction * size / 2;
    }

    public void ResetCollider() =>
        (_boxCollider.Size, _boxCollider.Offset) = (_initialColliderSize, _initialColliderOffset);

    public void Release()
    {
        Reset();
        PoolManager.ReleaseLevelButton(this);
    }

    public void Reset()
    {
        anim.Stop();
        _enabledObj.Node.Active = _activeObj.Node.Active = _glowObj.Node.Active = false;
        HideRewardMark();
        ResetCollider();
        Node.Get<BlockableObject>()?.Unblock();
        Clothes = null;
    }

    protected override void OnCreate()
    {
        (_initialColliderSize, _initialColliderOffset) = (_boxCollider.Size, _boxCollider.Offset);
        Reset();
    }

    protected override void OnCall(string operation, object? with)
    {
        if (operation == MapView.ClickCall) OnClick();
    }
}
