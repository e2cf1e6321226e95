using System.Collections;
using Side = Purlpaws.ZeppelinController.Side;

namespace Purlpaws;

// The pet on the map. After a win it waits on the level before, until the new button has opened; then it jumps.
public sealed partial class Map
{
    const float JumpHeight = 350, JumpTime = 1, BoardingTime = 0.5f;

    Routine? _jumpRoutine;

    /// <summary>The shown world holds the map's last level.</summary>
    bool IsInLastWorld => CurrentWorld == Worlds.GetWorldWithLevel(Worlds.GetTotalLevels());

    /// <summary>The level on which the pet belongs; null if that lies in another world.</summary>
    int? AvatarLevel => WorldForLevel(Saved.currentLevel) switch
    {
        WorldType.Current => Saved.currentLevel,
        WorldType.Next when IsInLastWorld => GetEndLevelInWorld(),
        _ => null,
    };

    /// <summary>The level that the player has reached is about to open, or the pet hops on to it.</summary>
    public bool IsPetOnItsWay => _jumpRoutine is { IsDone: false }
        || AvatarLevel is { } level && GetLevelButton(level) is { IsLocked: true };

    public void UpdateAvatarPosition() => NavigateAvatar();

    public void NavigateAvatar()
    {
        int current = Saved.currentLevel;
        CheckWorldDownloading(current, StartLevel);
        if (mapView is not { avatar: { } avatar } view) return;

        _jumpRoutine?.Stop();
        view.SeatPet(isAboard: AvatarLevel == null || view.IsFlying);
        if (AvatarLevel is not { } level) return;

        // The level before a world's first one has no place in it.
        int before = Math.Clamp(current - 1, StartLevel + 1, level);
        var place = view.GetAvatarPosition(Saved.lastClickedLevel < current ? before : level, checkUnlim: true);
        bool hasAdvanced = current != Saved.previousAvatarLevel;
        if (hasAdvanced) avatar.SetPosition(view.GetAvatarPosition(before, checkUnlim: false), force: true);
        avatar.SetPosition(place, force: !hasAdvanced);
        if (!hasAdvanced) return;

        Saved.previousAvatarLevel = current;
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
    }

    public void UpdateAvatarPet() => mapView?.avatar?.UpdateCatView().Forget();

    void OnAvatarJump(MapLocation location)
    {
        location.OnAvatarJump -= OnAvatarJump;
        // After some wins in a row, buttons may open in two locations: the pet waits for its own, unless that is out of
        // sight.
        if (!IsPetOnItsWay) JumpToLevel();
    }

    void JumpToLevel()
    {
        if (mapView is not { avatar: { } avatar, IsFlying: false } view || AvatarLevel is not { } level) return;
        _jumpRoutine?.Stop();
        Tweens.Kill(avatar.Node, complete: true);
        var place = view.GetAvatarPosition(level, checkUnlim: true);
        _jumpRoutine = StartRoutine(avatar.MoveBezier(place, JumpHeight, JumpTime));
    }

    IEnumerator BoardCraft(MapView view, ZeppelinButton craft)
    {
        // Nobody would see it hop from afar, only that the click isn't answered.
        if (view.avatar is not { Node.Active: true } avatar || view.IsVisible(avatar.Node) != 0) yield break;
        _jumpRoutine?.Stop();
        yield return avatar.MoveBezier(craft.Node.Position, JumpHeight, BoardingTime);
    }

    /// <summary>In the world of its level, the pet gets out.</summary>
    void LeaveCraft(MapView view, Side side)
    {
        if (AvatarLevel == null) return;
        var craft = GetInitedZeppelinButton(side == Side.Up ? WorldType.Previous : WorldType.Next);
        view.SeatPet(isAboard: false);
        if (craft != null) view.avatar?.SetPosition(craft.Node.Position, force: true);
        JumpToLevel();
    }
}
