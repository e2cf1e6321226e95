/*
 * Plays a one-shot effect at a board position: a mark swells and fades in and out, with an
 * optional glow beneath the same node. `Register` stores the template under the key by which
 * `MakeHint` creates it, and `Setup` then starts the tweens from the configured timings.
 */
namespace Purlpaws;

/// <summary>Marks, for a moment, the cell on which a booster would help.</summary>
public sealed class FxBoosterHintSlot : Component
{
    public SpriteRenderer? _hintSprite { get; init; }
    public SpriteRenderer? _glowSprite { get; init; }

    public static FxBoosterHintSlot? MakeHint(Vector2 position)
    {
        var hint = Helpers.CreateInstance<FxBoosterHintSlot>(Footprint.FxBoosterHintSlot);
        hint?.Setup(UIConfig.BoosterHintSlotAnimation);
        hint?.Node.Position = position;
        return hint;
    }

    public void Setup(BoosterHintAnimationData data)
    {
        var swell = Node.ScaleTo(Node.LocalScale, data.hintDuration).Relative().WithEase(data.hintEase);
        if (_hintSprite is { } mark)
        {
            (mark.Sprite, mark.Color) = (data.hintSprite, Color.White.WithAlpha(0));
            mark.FadeTo(1, data.hintDuration);
            // The end of this sequence destroys the whole node, the glow included.
            new Sequence().Append(swell)
                .Insert(data.hintDuration - data.hintFadeDuration, mark.FadeTo(0, data.hintDuration))
                .Completed(Node.Destroy);
        }
        if (data.useGlow && _glowSprite is { } glow)
        {
            (glow.Sprite, glow.Material) = (data.glowSprite, data.glowMaterial);
            // The configured alpha is the peak, reached from zero.
            glow.Color = data.glowColor.WithAlpha(0);
            glow.FadeTo(data.glowColor.A, data.glowFadeDuration);
            // This comes on top of the root's swelling, as the glow is its child. With a duration
            // of 1 and a glow fade of 0.25, the glow dims from 0.75 to 1.
            new Sequence().Append(glow.Node.ScaleTo(1, data.hintDuration).Relative().WithEase(data.glowEase))
                .Insert(data.hintDuration - data.glowFadeDuration, glow.FadeTo(0, data.glowFadeDuration));
        }
    }

    internal static void Register() => Templates.Register(Footprint.FxBoosterHintSlot, static () =>
    {
        var effect = new Node(Footprint.FxBoosterHintSlot) { Layer = Match3Scene.Layer };
        return effect.Add(new FxBoosterHintSlot { _glowSprite = Add("Glow"), _hintSprite = Add("Hint") }).Node;

        SpriteRenderer Add(string name) =>
            new Node(name, effect).Add(new SpriteRenderer { SortingLayer = DrawLayers.SlotFront });
    });
}
