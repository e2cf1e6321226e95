/*
 * Gives tweens and clips one way to handle positions, sizes, angles, opacities and colours: each
 * property is a pair of functions that read a thing into a Vector4 and write it back. The
 * factories Of and OfRect wrap typed accessors, fill unused components with 0 when reading and
 * ignore them when writing. A Clip, for example, reads a node's place once as its home and later
 * writes through the same property.
 */
namespace Purlpaws.Engine;

/// <summary>What tweens and clips can move: how to read it from a thing and
/// write it back. Up to four numbers.</summary>
sealed class AnimatedProperty
{
    public static readonly AnimatedProperty Place = Of<Node>(n => n.Position, (n, v) => n.Position = v);
    /// <summary>
    /// The write takes the other coordinate from the node at that moment, so movements of X and Y
    /// can run side by side without undoing each other.
    /// </summary>
    public static readonly AnimatedProperty PlaceX =
        Of<Node>(n => n.Position.X, (n, x) => n.Position = n.Position with { X = x });
    public static readonly AnimatedProperty PlaceY =
        Of<Node>(n => n.Position.Y, (n, y) => n.Position = n.Position with { Y = y });

    public static readonly AnimatedProperty LocalPlace = Of<Node>(n => n.LocalPosition, (n, v) => n.LocalPosition = v);
    public static readonly AnimatedProperty LocalX =
        Of<Node>(n => n.LocalPosition.X, (n, x) => n.LocalPosition = n.LocalPosition with { X = x });
    public static readonly AnimatedProperty LocalY =
        Of<Node>(n => n.LocalPosition.Y, (n, y) => n.LocalPosition = n.LocalPosition with { Y = y });

    // A rectangle's properties count as its object's: whoever ends the tweens of one ends those of both.
    public static readonly AnimatedProperty Anchored =
        OfRect(r => r.AnchoredPosition, (r, v) => r.AnchoredPosition = v);
    /// <summary>
    /// A single number travels in the vector's X, for the vertical property too: writing 40 to
    /// AnchoredY at (10, 20) gives (10, 40).
    /// </summary>
    public static readonly AnimatedProperty AnchoredX =
        OfRect(r => new(r.AnchoredPosition.X, 0), (r, v) => r.AnchoredPosition = r.AnchoredPosition with { X = v.X });
    public static readonly AnimatedProperty AnchoredY =
        OfRect(r => new(r.AnchoredPosition.Y, 0), (r, v) => r.AnchoredPosition = r.AnchoredPosition with { Y = v.X });
    public static readonly AnimatedProperty Size = OfRect(r => r.SizeDelta, (r, v) => r.SizeDelta = v);

    public static readonly AnimatedProperty Scale = Of<Node>(n => n.LocalScale, (n, v) => n.LocalScale = v);
    public static readonly AnimatedProperty Turn = Of<Node>(n => n.Rotation, (n, v) => n.Rotation = v);
    public static readonly AnimatedProperty LocalTurn = Of<Node>(n => n.LocalRotation, (n, v) => n.LocalRotation = v);

    public static readonly AnimatedProperty Alpha = Of<Drawable>(d => d.Alpha, (d, v) => d.Alpha = v);
    public static readonly AnimatedProperty GroupAlpha = Of<CanvasGroup>(g => g.Alpha, (g, v) => g.Alpha = v);
    /// <summary>
    /// Built without a factory, since those carry one or two numbers and a colour needs all four.
    /// </summary>
    public static readonly AnimatedProperty Tint =
        new(thing => ToVector(((Drawable)thing).Color),
            (thing, v) => ((Drawable)thing).Color = new Color(v.X, v.Y, v.Z, v.W));

    readonly Func<object, Vector4> read;
    readonly Action<object, Vector4> write;

    AnimatedProperty(Func<object, Vector4> read, Action<object, Vector4> write)
    {
        this.read = read;
        this.write = write;
    }

    /// <summary>
    /// The thing must be of the type that the property was made for; another one compiles, but
    /// fails at the cast when it is read or written.
    /// </summary>
    public Vector4 Read(object thing) => read(thing);
    public void Write(object thing, Vector4 value) => write(thing, value);

    /// <summary>
    /// Clip.Tint makes its keys with this too, so the order of the channels must match the write
    /// function of Tint.
    /// </summary>
    public static Vector4 ToVector(Color color) => new(color.R, color.G, color.B, color.A);

    /// <summary>
    /// For one number, kept in X. The accessors' types choose between this overload and the one for
    /// Vector2.
    /// </summary>
    static AnimatedProperty Of<T>(Func<T, float> read, Action<T, float> write) where T : class =>
        new(thing => new Vector4(read((T)thing), 0, 0, 0), (thing, v) => write((T)thing, v.X));

    static AnimatedProperty Of<T>(Func<T, Vector2> read, Action<T, Vector2> write) where T : class =>
        new(thing => new Vector4(read((T)thing), 0, 0), (thing, v) => write((T)thing, new Vector2(v.X, v.Y)));

    /// <summary>
    /// Takes the Node, not its UIRect, as the thing. Without a rectangle it reads zero and writes
    /// nothing, which is why Clip.Move picks Anchored only for a node that has one.
    /// </summary>
    static AnimatedProperty OfRect(Func<UIRect, Vector2> read, Action<UIRect, Vector2> write) => Of<Node>(
        node => node.Rect is { } rect ? read(rect) : default,
        (node, v) =>
        {
            if (node.Rect is { } rect) write(rect, v);
        });
}
