namespace Purlpaws;

/// <summary>
/// The artwork of seasonal quests: for each look the emblem seasons/NAME and the banner seasons/NAME_banner.
/// </summary>
static class Holidays
{
    /// <summary>The names of the looks. The quests' faults are logged where they are read as quests.</summary>
    public static List<string> Read() =>
    [
        .. QuestTables.Read(new Tables(report: static _ => { }))
            .Select(static quest => quest.PayloadText(SeasonalQuestCellLayout.SeasonalNameInternalPayloadKey))
            .OfType<string>().Distinct(),
    ];

    public static HolidaysDB Build(List<string> names) => new()
    {
        Holidays = names.ConvertAll(static name =>
            new HolidayContainer(name, name, new($"seasons/{name}"), new($"seasons/{name}_banner"))),
    };
}

/// <summary>A holiday's pictures as one piece of content. The game itself asks the <see cref="HolidaysDB"/>.</summary>
public sealed record HollydayAssetsHolder(Sprite? PopupSprite, Sprite? QuestUISprite);

/// <summary>A party's picture as a piece of content. The game itself asks the <see cref="PartiesDB"/>.</summary>
public sealed record PartyIconHolder(Sprite? Icon);
