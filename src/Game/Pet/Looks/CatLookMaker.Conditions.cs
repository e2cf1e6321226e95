/*
 * Turns an FwCondition into an Aim, the goal by which the rest of CatLookMaker picks garments and
 * yarn. The Aim constructor reads the main condition first and the further ones after it, handing
 * the running colours, amount and Ignore by reference through GetRequiredColors, while Narrow cuts
 * down the racks and gathers tags, patterns and needed slots. Choices that the code leaves open
 * are drawn at random, so two Aims from one code can differ. The pools have to be cached before an
 * Aim is made, because its racks start from Pool.
 */
using Purlpaws.Tags;
using static Purlpaws.FashionConditionChecker;

namespace Purlpaws;

// Reads a dress code into what to aim at: colours, patterns, slots, and the items that may fill them.
public static partial class CatLookMaker
{
    /// <summary>The single colours of a set, ascending.</summary>
    public static List<ClothColor> SplitColors(ClothColor colors, ClothColor ignore = ClothColor.None) =>
        [.. allClothColors.Where(color => (color & colors & ~ignore) != 0)];

    /// <summary>
    /// Adds what an option asks for to the colours to use, to their amount, and to the colours to avoid.
    /// </summary>
    /// <param name="forceAny">Chooses one of the option's colours even if one of them is there already.</param>
    /// <param name="getRandomIfMany">Takes one of several possible colours, not all.</param>
    public static (ClothColor Colors, int Amount) GetRequiredColors(ClothColorOption option, ref ClothColor colors,
        ref int amount, bool forceAny, ref ClothColor ignore, bool getRandomIfMany = true)
    {
        bool isRequired = IsRequired(option);
        if (option.option == CompareOption.Any)
        {
            var possible =
                SplitColors(isRequired && option.color != ClothColor.None ? option.color : ClothColor.Everything);
            // Without forceAny, a colour that already meets the option is enough: with Red
            // present, "any of Red or Blue" draws nothing more, but with only White present one of
            // the two is drawn.
            if ((colors & option.color) == 0 || forceAny) colors |= possible.GetRandomElement(ClothColor.None);
            else if (!getRandomIfMany) colors = (colors | Join(possible)) & ~ignore;
        }
        else if (option.option == CompareOption.All)
        {
            if (isRequired) colors |= option.color;
            else Avoid(option.color, ref colors, ref ignore, getRandomIfMany);
        }

        // Greater than 2 lifts an amount of 1 to 3, and less than 3 lifts it to 2; neither lowers
        // a higher amount from an earlier condition. Equals replaces whatever was there.
        amount = option.compareType switch
        {
            CompareType.Greater => Math.Max(amount, option.amount + 1),
            CompareType.Less => Math.Max(amount, option.amount - 1),
            CompareType.Equals => option.amount,
            _ => amount,
        };
        // ColorLayers reads the amount as the number of layers for each colour, so a colour that
        // stands in for unwanted ones gets at least one.
        if (!isRequired) amount = Math.Max(amount, 1);
        return (colors, amount);
    }

    /// <summary>The patterns that would do.</summary>
    public static List<string> HandlePatternRequirements(ClothColorOption option) =>
        option.patterns is { Length: > 0 } && IsRequired(option) ? [.. option.patterns]
            : [.. Pool.patternsNoColors.Select(static pattern => pattern.guid).Except(option.patterns ?? [])];

    /// <summary>The slots that have to be filled. Where any will do, one for which there is something.</summary>
    public static FashionClothesType CheckRequiredItemTypes(FashionClothTypeOption option, List<Item> hats,
        List<Item> scarves, List<Item> sweaters, List<Item> accessories, bool mustHavePattern)
    {
        // All passes on the option's whole set of slots, while Any has to look at what the racks
        // hold.
        if (option.option != CompareOption.Any)
            return option.option == CompareOption.All ? option.type : FashionClothesType.None;
        (FashionClothesType Kind, List<Item> Items)[] slots =
        [
            (FashionClothesType.Hat, hats), (FashionClothesType.Scarf, scarves), (FashionClothesType.Sweater, sweaters),
            (FashionClothesType.Accessory, mustHavePattern ? [] : accessories),
        ];
        // With Hat and Scarf allowed but no hats on the rack, Scarf is the one candidate. If no
        // allowed slot has items, the answer is Sweater, even where the option does not name it.
        // Accessories drop out when a pattern is due, since prints go on the layers of knitted
        // garments.
        return slots.Where(slot => option.type.HasFlag(slot.Kind) && slot.Items.Count > 0)
            .Select(static slot => slot.Kind).ToList().GetRandomElement(FashionClothesType.Sweater);
    }

    /// <summary>
    /// Adds the further conditions, without the main one, to the given list and returns that same
    /// list, or a new one if none was given. Missing andConditions add nothing.
    /// </summary>
    public static List<FashionConditionData> GetAllAndConditions(
        FwCondition condition, List<FashionConditionData>? list = null)
    {
        (list ??= []).AddRange(condition.andConditions ?? []);
        return list;
    }

    static bool IsRequired(ClothColorOption option) => !IsNoneColorAmount(option);

    static ClothColor Join(List<ClothColor> colors) =>
        colors.Aggregate(ClothColor.None, static (all, one) => all | one);

    static void Avoid(ClothColor unwanted, ref ClothColor colors, ref ClothColor ignore, bool getRandomIfMany)
    {
        var others = SplitColors(~unwanted);
        // A ban on everything is not recorded, as it would leave no colour to dye with.
        if (unwanted != ClothColor.Everything)
        {
            ignore |= unwanted;
            colors &= ~ignore;
        }
        if (!getRandomIfMany)
        {
            // The broad reading takes in all that is still allowed: with only Red unwanted, that
            // is each colour but Red and those ignored before.
            colors = (colors | Join(others)) & ~ignore;
            return;
        }
        var other = others.GetRandomElement(ClothColor.None);
        colors |= other;
        ignore |= other;
    }

    /// <summary>How many layers need a pattern.</summary>
    static int PatternsDemanded(ClothColorOption option) =>
        option.patterns is null or [] || IsSkipColorAmount(option) ? 0
        : option.option == CompareOption.All ? option.patterns.Length
        : option.color == ClothColor.None ? 1 : 0;

    /// <summary>What a made-up look aims at: a dress code, with random choices wherever it leaves some.</summary>
    sealed class Aim
    {
        public readonly List<string> AcceptedPatterns;
        public readonly Taste Taste;
        /// <summary>
        /// The amount is how many layers ColorLayers gives one colour before it moves on to the
        /// next.
        /// </summary>
        public (ClothColor Colors, int Amount) Required;
        public ClothColor Ignore;
        public long Tag;
        /// <summary>
        /// A sum over the conditions: one that demands two patterns and one that demands a single
        /// pattern make three printed layers.
        /// </summary>
        public int MustHavePatterns;
        public FashionClothesType Needed;
        /// <summary>
        /// These start as the pool's own racks. Narrow replaces them with new ones and leaves the
        /// lists of the pool unchanged, which later looks rely on.
        /// </summary>
        public Rack Hats = Pool.hats, Scarves = Pool.scarves, Sweaters = Pool.sweaters;
        public List<Item> Accessories = [];

        /// <summary>
        /// The broad reading of the main condition alone, used to filter items; further conditions
        /// do not widen it.
        /// </summary>
        readonly ClothColor allColors;

        public Aim(FwCondition code)
        {
            var main = code.mainCondition.colorOption;
            // Two copies of the colours, so that the broad reading made for allColors does not
            // leak into the colours to use. The amount and Ignore are shared by both readings.
            var (first, colors, amount) = (main.color, main.color, main.amount);
            allColors = GetRequiredColors(main, ref first, ref amount, forceAny: false, ref Ignore,
                getRandomIfMany: false).Colors;
            AcceptedPatterns = HandlePatternRequirements(main);
            // Has to come after allColors and Ignore are set, because HasColor reads both while
            // the racks are filtered.
            Narrow(code.mainCondition);
            Required = GetRequiredColors(main, ref colors, ref amount, forceAny: true, ref Ignore);

            foreach (var further in GetAllAndConditions(code))
            {
                // Builds on the colours and amount reached so far, and may add to Ignore before
                // Narrow filters by it.
                Required = GetRequiredColors(further.colorOption, ref colors, ref amount, forceAny: false, ref Ignore);
                // Leaves out patterns accepted already, so that none gets a double chance in the
                // draw or stays in the list of ColorLayers after its use.
                AcceptedPatterns.AddRange([.. HandlePatternRequirements(further.colorOption).Except(AcceptedPatterns)]);
                Narrow(further);
            }
            // Comes last because Taste settles its scheme and its print at once, from the finished
            // colours and patterns.
            Taste = new Taste(Required.Colors & ~Ignore, AcceptedPatterns);
        }

        /// <summary>
        /// Once set, it keeps GetItem from the shop's rack and makes ColorLayers print at least one
        /// layer.
        /// </summary>
        public bool WantsPatterned { get; private set; }

        void Narrow(FashionConditionData condition)
        {
            long own = condition.tagOption.tag;
            int patterns = PatternsDemanded(condition.colorOption);
            Tag |= own;
            // No wish at all comes as all tags.
            WantsPatterned |= own != ClothTags.Everything && (own & ClothTags.Patterned) != 0;
            MustHavePatterns += patterns;
            (Hats, Scarves, Sweaters) = (Narrowed(Hats), Narrowed(Scarves), Narrowed(Sweaters));
            // Filtered afresh from the whole pool by the tags of all conditions so far, whereas
            // the racks shrink step by step by each condition's own tags.
            Accessories = Pool.accessories.FindAll(item => item.HasClothTag(Tag) && HasColor(item));
            // Uses the lists just narrowed, so that an open choice of slot falls on one that can
            // still be filled.
            Needed |= CheckRequiredItemTypes(condition.typeOption, Hats.Knitted, Scarves.Knitted, Sweaters.Knitted,
                Accessories, mustHavePattern: patterns > 0);

            // What is knitted can have any colour, and a pattern.
            Rack Narrowed(Rack rack) => new(
                rack.Knitted.FindAll(item => item.HasClothTag(own) || (own & ClothTags.Patterned) != 0),
                rack.Shop.FindAll(item => item.HasClothTag(own) && HasColor(item)));
        }

        /// <summary>
        /// One shared colour is enough, but one ignored colour rules the item out: a red and black
        /// item passes for Red until Black is ignored.
        /// </summary>
        bool HasColor(Item item) => (item.clothColor & allColors) != 0 && (item.clothColor & Ignore) == 0;
    }
}
