/*
 * Builds the pyramid's node and registers its lifting effect. Build adds the figure and three sets
 * of ring places, for pyramids of 3, 4 and 5 rings, in the order in which Initialize indexes them
 * by size.
 */
using static Purlpaws.Pooling.BoardEffects;

namespace Purlpaws;

public sealed partial class Pyramid
{
    /// <summary>Heights and widths of the lowest and the highest ring, as the figure has them.</summary>
    const float LowestRing = -30, HighestRing = 44, WidestRing = 0.86f, NarrowestRing = 0.5f, RingHeight = 0.42f;

    static readonly ParticleSettings sparkle = Sparks(0) with
    {
        Loops = true,
        Duration = 1,
        Rate = 40,
        Most = 40,
        StaysBehind = true,
        Speed = (20, 160),
    };

    internal static void Register()
    {
        Templates.Register(nameof(Pyramid), Build);
        Add("fx-lift-pyramid", [Wave(460), Scraps(10, Star)], [Flash(420) with { Color = gold }, Sparks(10)]);
    }

    static Node Build()
    {
        var piece = new Node(nameof(Pyramid)) { Layer = Match3Scene.Layer };
        BlockerTemplates.AddFigure(piece, "pyramid");
        piece.Add(new Pyramid { spawnPositions = [Places(3), Places(4), Places(5)] }).AddShape();
        return piece;

        // Spreads the places evenly from 0 to 1, which needs a count of at least 2. Three places
        // get 0, 0.5 and 1, so heights of -30, 7 and 44 and widths of 0.86, 0.68 and 0.5.
        SpriteRenderer[] Places(int count) => [.. Enumerable.Range(0, count).Select(i => Place(i / (count - 1f)))];

        SpriteRenderer Place(float height) => new Node("Place", piece)
        {
            LocalPosition = new Vector2(0, float.Lerp(LowestRing, HighestRing, height)),
            LocalScale = new Vector2(float.Lerp(WidestRing, NarrowestRing, height), RingHeight),
        }.Add(new SpriteRenderer { SortingLayer = DrawLayers.Chips, SortingOrder = BlockerTemplates.SortingOrder + 1 });
    }
}
