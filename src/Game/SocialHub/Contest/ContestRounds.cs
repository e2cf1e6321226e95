/*
 * Turns the contest's table into the DTO with the weeks around a given day. Write, Read and Prove
 * share the private Write, which reads a row into a Theme and hands both to a callback: an empty
 * one for Write and Read, the checks for Prove. So Prove judges themes that were read just as the
 * published ones are. The dress codes become FwCondition objects, which Prove, like ContestTailor,
 * gives to a FashionConditionChecker.
 */
using Purlpaws.Tags;

namespace Purlpaws;

/// <summary>Writes the weeks of the fashion contest. Their times are UTC.</summary>
static class ContestRounds
{
    public const string File = "events/contest.json";

    /// <summary>
    /// The bounds for the rating that a gift asks for.
    /// </summary>
    const int LowestRewardedRating = 3, HighestRating = 5;

    /// <summary>
    /// Stands in for "on" when a dress code doesn't name its pieces.
    /// </summary>
    static readonly FashionClothesType[] anyPiece =
    [
        FashionClothesType.Hat, FashionClothesType.Sweater, FashionClothesType.Scarf, FashionClothesType.Accessory,
    ];

    /// <summary>What else a dress code means by a colour's name: players don't tell these apart.</summary>
    static readonly Dictionary<ClothColor, ClothColor> shades = new()
    {
        [ClothColor.Pink] = ClothColor.LightPink | ClothColor.Fuchsia,
        [ClothColor.Blue] = ClothColor.DarkBlue | ClothColor.Cyan,
        [ClothColor.Green] = ClothColor.DarkGreen | ClothColor.Shamrock,
        [ClothColor.Yellow] = ClothColor.PaleYellow,
    };

    public static FashionWeekDto Write(Row file, DateTime today) => Write(file, today, static (_, _) => { });

    /// <summary>The weeks around that day, whether players are to see them yet or not.</summary>
    public static FashionWeekDto? Read(DateTime today) => new Tables().Read(File, file =>
    {
        // A member that nobody reads is a fault.
        file.Flag("live");
        return Write(file, today);
    }).FirstOrDefault();

    /// <summary>
    /// Checks for the <see cref="ContentCheck"/> that every player can enter without paying: by the level at which the
    /// contest opens, they can have knitted each theme's garment, which meets a dress code by itself. Each thing that
    /// the theme's shop sells has to meet one, too.
    /// </summary>
    public static void Prove(Tables tables)
    {
        // Items and shops are read here just for looking things up, so what their tables report is
        // dropped; the contest's own findings go to the caller's report below.
        var silent = new Tables(report: static _ => { });
        var (sold, items) = (ItemTables.Read(silent), new ItemDB());
        // The checker finds clothes through this database, so it is filled before any look is
        // judged.
        items.Load(sold.ConvertAll(static entry => new ItemAsset { item = entry.Item }));
        var packages = StoreTables.Read(silent, sold).SelectMany(static shelf => shelf.Packages)
            .ToDictionary(static package => package.packageGUID);
        var checker = new FashionConditionChecker(items);
        new Tables(report: tables.Report).Read(File, file =>
        {
            file.Flag("live");
            // Taken ahead of Write, which reads it again, because the checks below run while the
            // rows are still being read.
            int level = file.Int("from");
            return Write(file, ContentHost.StartDay, (row, theme) =>
            {
                var garment = items.GetItemSafe(theme.Garment.ClothItemGuid);
                // The item must open strictly before the contest does, while a yarn may open at
                // that same level. With "from" at 10, a garment of level 9 passes and one of level
                // 10 doesn't, but a yarn of level 10 does. The row must also name exactly one yarn
                // for each layer that the item has.
                row.Require(garment is { itemTag: ItemTag.KnittingItem } && garment.minLevel.DefaultValue < level
                    && garment.knittingSettings.values.Count == theme.Garment.Patterns!.Length
                    && theme.Garment.Layers.All(layer => Inventory.CoilUnlockLevels[layer.Colors[0]] <= level),
                    $"not everybody can have knitted its garment by level {level}");
                row.Require(checker.IsPassed(Wearing(theme.Garment, garment.clothesType), theme.Codes),
                    "its garment alone meets none of its dress codes");
                row.Rows("shop", offer =>
                {
                    // Just the first entry of a package is judged. A package that isn't found, or
                    // has no entry, gives null and passes the check below.
                    var item = items.GetItemSafe(packages.GetValueOrDefault(offer.GuidOf("name", "package"))
                        ?.GetFirstEntry()?.itemGUID);
                    offer.Require(item == null || checker.IsPassed(Wearing(item), theme.Codes),
                        $"'{offer.Text("name")}' is sold for this theme, but meets none of its dress codes");
                    return item;
                });
            });
        });
    }

    /// <summary>
    /// An accessory is worn by its GUID alone, other items as a cloth in the slot of their type. No
    /// patterns are set, unlike on the theme's garment, which brings its yarns.
    /// </summary>
    static CatLook Wearing(Item item) => item.clothesType == ClothesType.Accessories
        ? new(isFake: false) { AccessoriesGuid = [item.guid] }
        : Wearing(new CatCloth { ClothItemGuid = item.guid }, item.clothesType);

    /// <summary>
    /// A type other than these three leaves the slots empty, so the look is judged as if nothing
    /// were worn.
    /// </summary>
    static CatLook Wearing(CatCloth garment, ClothesType type) => new(isFake: false)
    {
        Hat = type == ClothesType.Hat ? garment : null,
        Sweater = type == ClothesType.Shirt ? garment : null,
        Scarf = type == ClothesType.Scarf ? garment : null,
    };

    static FashionWeekDto Write(Row file, DateTime today, Action<Row, Theme> prove)
    {
        var rounds = new Rounds<Theme>(file, row =>
        {
            var theme = ReadTheme(row);
            // Runs once the theme is complete, with the same row, so that a check can read further
            // members and report against that row.
            prove(row, theme);
            return theme;
        });
        file.Require(rounds.HasBreaks, "gifts are claimed only between two weeks: they need a break");
        // Gifts belong to the whole contest: they are read once, and the weeks below share this
        // one array.
        FashionWeekRewardConditionDto[] gifts = [.. file.Rows("gifts", ReadGift)];

        return new FashionWeekDto
        {
            userLevelRequired = file.Int("from", least: 1),
            voteRewardItem = file.GuidOf("vote_prize", "item"),
            weekRewardAlternativeItem = file.GuidOf("instead", "item"),
            cleanupItemsAtWeekStart = [.. file.Rows("lent", static prize => prize.GuidOf("name", "item"))],
            fashionWeeks = [.. rounds.Around(today).Select(round => new FashionWeekDataDto
            {
                id = round.Id(round.Theme.Name),
                name = round.Theme.Title,
                conditionDescription = round.Theme.Task,
                detailedConditionText = round.Theme.Details,
                conditionCloth = round.Theme.Garment,
                startTime = round.Start.ToLinuxTimestamp(),
                endTime = round.End.ToLinuxTimestamp(),
                splashId = round.Theme.Picture,
                rewardConditions = gifts,
                shopItems = round.Theme.Shop,
                fashionConditions = round.Theme.Codes,
            })],
        };
    }

    static Theme ReadTheme(Row row)
    {
        // The full name keys the phrases, its last part the picture: "contest/snow" would give
        // "contest/snow/title" and "contest/themes/snow".
        string name = row.Declare("contest").Name, shortName = Path.GetFileName(name);
        // One yarn makes one layer, in the order of the row. Three yarns give three patterns of a
        // single colour, and Prove compares that number with the item's layers.
        var yarns = row.Choices<ChipColor>("yarn");
        return new Theme
        {
            Name = shortName,
            Picture = row.Picture($"contest/themes/{shortName}"),
            Title = row.Phrase($"{name}/title", Longest.Title),
            Task = row.Phrase($"{name}/task", Longest.Goal),
            Details = row.Phrase($"{name}/details", Longest.Story),
            Codes = [.. row.Rows("codes", ReadCode)],
            Garment = new CatCloth
            {
                ClothItemGuid = row.GuidOf("garment", "item"),
                Patterns = Array.ConvertAll(yarns, static yarn => new CatClothPattern { Colors = [yarn] }),
            },
            Shop = [.. row.Rows("shop", static offer => offer.GuidOf("name", "package"))],
        };
    }

    /// <summary>
    /// Without "every", the colours are merged into one condition, which any of them meets. With
    /// it, each colour gets a condition of its own, and all of these have to hold.
    /// </summary>
    static FwCondition ReadCode(Row row)
    {
        var kinds = row.Has("on") ? row.Choices<FashionClothesType>("on") : anyPiece;
        // Pink becomes Pink, LightPink and Fuchsia in one mask; a colour without an entry in the
        // shades stays alone.
        var colors = row.Choices<ClothColor>("colours").Select(static one => one | shades.GetValueOrDefault(one));
        long tags = row.Words("tags", ItemTables.ParseClothTag, "tags of clothes")
            .Aggregate(0L, (all, one) => all | one);
        row.Require(colors.Any() || tags != 0, "a dress code asks for a colour or a tag");
        // A code with tags alone ends up here with ClothColor.None, which Ask turns into a
        // condition that any colour meets.
        if (!row.Flag("every"))
            return new FwCondition { mainCondition = Ask(colors.Aggregate(ClothColor.None, (all, one) => all | one)) };

        // Leaving out "on" means four pieces, so "every" needs exactly one named there. At least
        // one colour is needed, too, as the first condition becomes the main one.
        row.Require(kinds.Length == 1 && colors.Any(), "it is one piece that has every colour");
        var asked = colors.Select(Ask).ToArray();
        return new FwCondition { mainCondition = asked[0], andConditions = asked[1..] };

        // Pieces and tags come from the row, so all conditions of a code share them and differ by
        // colour alone. Without a colour, the limit of -1 lets even a value of 0 pass;
        // ContestTailor also takes Everything to mean that no colour is asked for.
        FashionConditionData Ask(ClothColor color) => new()
        {
            typeOption = new() { type = kinds.Aggregate((all, one) => all | one) },
            colorOption = color != ClothColor.None ? new(color, CompareOption.Any, CompareType.Greater, 0)
                : new(ClothColor.Everything, CompareOption.Any, CompareType.Greater, -1),
            tagOption = new() { tag = tags == 0 ? ClothTags.Everything : tags },
        };
    }

    /// <summary>
    /// A prize without "instead" gets 0 there. Its quantity is at least 1.
    /// </summary>
    static FashionWeekRewardConditionDto ReadGift(Row row) => new()
    {
        targetRating = row.Int("rating", LowestRewardedRating, HighestRating),
        rewards = [.. row.Rows("prizes", static prize => new FashionWeekRewardDto(prize.GuidOf("item", "item"),
            prize.Int("quantity", least: 1), prize.Flag("exclusive"), prize.Flag("special"),
            prize.Has("instead") ? prize.Int("instead") : 0))],
    };

    /// <summary>
    /// One row of the table, between ReadTheme and its two readers: the callback of Write and the
    /// DTO. Garment has its Patterns set by ReadTheme, on which Prove relies.
    /// </summary>
    sealed class Theme
    {
        public required string Name, Picture;
        public required LocalizedString Title, Task, Details;
        public required FwCondition[] Codes;
        public required CatCloth Garment;
        public required string[] Shop;
    }
}
