using System.Collections;

namespace Purlpaws;

/// <summary>The pet's paw, which reaches into the picture.</summary>
public sealed partial class CatPaw : Component
{
    internal const string Template = nameof(CatPaw);

    /// <summary>How long a strike lasts at its usual speed, and the first part of it in which the paw comes.</summary>
    const float StrikeTime = 0.33f, ReachShare = 0.6f;

    /// <summary>From the pads to the paw's end.</summary>
    const float Length = 1000;

    /// <summary>It may come from below, not only from the sides.</summary>
    public bool isVerticalMoveAllowed { get; set; }

    /// <summary>The stand-in's, for a player without a pet.</summary>
    internal static void Register() => Templates.Register(Template, static () => Build("pets/bramble"));

    /// <param name="figure">The pet whose paw it is.</param>
    internal static Node Build(string figure)
    {
        var paw = new Node(Template) { Layer = "UI" };
        var arm = new Node("Arm", paw) { LocalPosition = new Vector2(0, -Length * 0.45f) };
        arm.Add(new SpriteRenderer
        {
            Sprite = Art.Get($"{figure}/reach"), SortingLayer = DrawLayers.Loading, SortingOrder = -99,
        });
        return paw.Add(new CatPaw()).Node;
    }

    /// <summary>Reaches for a place that a camera shows, and draws back.</summary>
    public IEnumerator PlayDragAnim(Vector2 position, Camera camera, float animTime, float timeScale,
        string soundName, float soundDelay)
    {
        if (Core.GetOrDefault<CameraManager>() is not { main: var main }) yield break;
        var place = camera == main ? position : camera.CameraToCameraPoint(main, position);
        var away = isVerticalMoveAllowed
            ? new Vector2(place.X, -Screen.Height / 2 - Length)
            : new Vector2((place.X < 0 ? -1 : 1) * (Screen.Width / 2 + Length), place.Y);
        Node.Rotation = isVerticalMoveAllowed ? 0 : place.X < 0 ? -90 : 90;

        float strike = StrikeTime / Math.Max(timeScale, 0.1f);
        Node.Position = away;
        Node.MoveTo(place, strike * ReachShare).WithEase(Ease.OutSine).On(Clock.Unscaled);
        Tweens.After(soundDelay, () => AudioAssistant.Shot(soundName), Clock.Unscaled).LivingWith(this);
        yield return Wait.RealSeconds(strike);
        yield return Node.MoveTo(away, animTime).WithEase(Ease.InOutSine).On(Clock.Unscaled);
    }
}
