namespace Purlpaws;

// The badge on the pet's chest that shows which booster the player has brought into a level.
public sealed partial class CatView
{
    const float BadgeTime = 0.4f, BadgeStartScale = 0.5f;

    /// <summary>The badge lies over the accessories.</summary>
    const int BadgeOrder = 10;

    IBoosterScreen? watchedLevel;

    public required Node preBoosterAnchor { get; init; }
    public required Node preBoostFxAppear { get; init; }
    public required SpriteRenderer preBoosterSprite { get; init; }

    /// <summary>The badge comes when the level's goals have been shown, and goes at its end.</summary>
    public void SetupPreBooster(Sprite picture)
    {
        preBoosterSprite.Sprite = picture;
        var place = GetViewParams();
        foreach (var part in preBoosterAnchor.GetAllBelow<Drawable>(inactive: true))
            (part.SortingLayer, part.SortingOrder) = (place.sortingLayerName, place.sortingIndex + BadgeOrder);

        UnwatchLevel();
        watchedLevel = Core.GetOrDefault<SceneManager>()?.scenes.OfType<IBoosterScreen>().FirstOrDefault();
        watchedLevel?.onTargetPopupHide += ShowBadge;
        watchedLevel?.onLevelEnd += HideBadge;
    }

    public void SetPreBoosterVisibility(bool isShown) => preBoosterAnchor.Active = preBoostFxAppear.Active = isShown;

    void ShowBadge()
    {
        watchedLevel?.onTargetPopupHide -= ShowBadge;
        SetPreBoosterVisibility(true);
        preBoosterSprite.Node.ScaleTo(BadgeStartScale, BadgeTime).From().WithEase(Ease.OutBack);
    }

    void HideBadge(int level, bool isUnlimited, bool isWon)
    {
        UnwatchLevel();
        SetPreBoosterVisibility(false);
    }

    void UnwatchLevel()
    {
        watchedLevel?.onTargetPopupHide -= ShowBadge;
        watchedLevel?.onLevelEnd -= HideBadge;
        watchedLevel = null;
    }

    void ResetPreBooster()
    {
        UnwatchLevel();
        SetPreBoosterVisibility(false);
        Tweens.Kill(preBoosterSprite.Node);
        (preBoosterSprite.Node.LocalScale, preBoosterSprite.Sprite) = (Vector2.One, null);
    }
}
