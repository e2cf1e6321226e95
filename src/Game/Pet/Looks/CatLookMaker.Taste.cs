using static Purlpaws.ClothColor;

namespace Purlpaws;

public static partial class CatLookMaker
{
    /// <summary>
    /// What the owner of a made-up look likes: three colours that go together, and one print. It decides wherever the
    /// dress code leaves a choice; nine layers that are each left to chance look like a rag bag.
    /// </summary>
    internal sealed class Taste(ClothColor wanted, List<string> prints)
    {
        /// <summary>
        /// The sets of colours that go together. Each has at least two plain yarns, for the layers that can have no
        /// rare one.
        /// </summary>
        internal static readonly ClothColor[] schemes =
        [
            Red | DarkBlue | White, Red | Yellow | Black, Red | DarkGreen | White, Pink | Purple | White,
            Pink | Blue | LightPink, Pink | DarkGreen | Grey, Blue | DarkBlue | Cyan, Blue | Yellow | White,
            Green | DarkGreen | Brown, Green | PaleYellow | Shamrock, Yellow | DarkBlue | Grey,
            Yellow | Red | Sunset, Purple | Pink | Fuchsia, Purple | PaleYellow | Black, DarkGreen | Yellow | Brown,
        ];

        readonly ClothColor scheme = Preferring(schemes, scheme => (scheme & wanted) != 0, None);
        readonly string print = prints.GetRandomElement("");

        public ClothColor ColorOf(IReadOnlyList<ClothColor> colors) =>
            Preferring(colors, color => (color & scheme) != 0, None);

        public string PrintOf(IReadOnlyList<string> patterns) => Preferring(patterns, it => it == print, "");

        /// <param name="neighbour">The yarn of the layer before, from which it should stand out.</param>
        public ChipColor Yarn(ClothColor ignore, ChipColor neighbour)
        {
            var yarns = Types.chipColors.Select(Types.ToClothColor).Where(color => (color & ~ignore) != 0).ToList();
            if (yarns.Count > 1) yarns.Remove(Types.ToClothColor(neighbour));
            return Types.ToChipColor(ColorOf(yarns));
        }

        static T Preferring<T>(IReadOnlyList<T> all, Func<T, bool> isLiked, T none) =>
            (all.Any(isLiked) ? all.Where(isLiked) : all).ToList().GetRandomElement(none);
    }
}
