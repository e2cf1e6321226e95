namespace Purlpaws;

/// <summary>Stars on a ribbon, in several pictures that lie over each other and twinkle in turn.</summary>
public sealed class SpriteAlphaTransition : Component
{
    public const float MaxAlpha = 0.5f;

    Sequence[]? _sequences;

    public required Image[] Images { get; init; }

    /// <summary>Seconds for one fade.</summary>
    public float _deltaTime { get; init; } = 0.7f;

    /// <summary>An empty strip that fills from below.</summary>
    public static SpriteAlphaTransition AddTo(IHasNode parent)
    {
        var strip = parent.AddRect("Stars", Art.Get("wardrobe/stars_0").Size);
        return strip.Node.Add(new SpriteAlphaTransition { Images = [Layer(0), Layer(1), Layer(2)] });

        Image Layer(int number)
        {
            var stars = strip.AddOrnament("Layer", $"wardrobe/stars_{number}").Fill();
            (stars.FillShape, stars.Fill, stars.Alpha) = (FillShape.FromBottom, 0, MaxAlpha);
            return stars;
        }
    }

    public void SetFill(float fill)
    {
        foreach (var image in Images) image.Fill = fill;
    }

    /// <summary>Starts the twinkling, which never ends.</summary>
    public void Animate() => _sequences ??= [.. Images.Select(Twinkle)];

    /// <summary>Each picture goes as the one before it comes back. Until its first turn, it stays as it is.</summary>
    Sequence Twinkle(Image image, int index) => new Sequence()
        .Append(Tweens.Value(MaxAlpha, 0, _deltaTime, alpha => image.Alpha = alpha).WithEase(Ease.InSine))
        .AppendPause(_deltaTime * Math.Max(0, Images.Length - 2))
        .Append(image.FadeTo(MaxAlpha, _deltaTime).WithEase(Ease.OutSine))
        .After((Images.Length - index) % Images.Length * _deltaTime).Loops(-1).LivingWith(this);
}
