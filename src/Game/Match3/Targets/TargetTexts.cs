/*
 * Puts the current level's goal into words for the text beside each component. TargetTitle writes
 * a short phrase once, when it is created; TargetDescriptionDisplay writes a goal sentence and a
 * limit sentence each time it is enabled. Both read LevelInPlay.Profile and give an empty text
 * when there is no level.
 */
namespace Purlpaws;

/// <summary>Says in a few words what the current level wants.</summary>
public sealed class TargetTitle : Component
{
    public static string GetLocalization() =>
        LevelInPlay.Profile is { } level ? LocalizedString.Of(KeyOf(level)) : "";

    protected override void OnCreate()
    {
        Node.Get<TextProxy>()?.text = GetLocalization();
    }

    /// <summary>
    /// Fish is asked first, so a level that wants both foods gets the fish phrase. Colour goals
    /// without food fall through to the phrase of their GoalKind.
    /// </summary>
    static string KeyOf(LevelProfile level) => level.target switch
    {
        FieldTarget.Color when level.targetColors.Contains(ChipColor.Fish) => "target/fish_descr",
        FieldTarget.Color when level.targetColors.Contains(ChipColor.Candy) => "target/candy_descr",
        var goal => GoalKind.Of(goal).Phrase,
    };
}

/// <summary>Says what the current level wants and what runs out, in whole sentences.</summary>
public sealed class TargetDescriptionDisplay : Component, INeedLocalization
{
    /// <summary>
    /// The prefixes must match the keys that Goal and Limit put together from enum names, such as
    /// targetdescription_Jelly.
    /// </summary>
    public List<string> RequriedLocalizationKeys() =>
    [
        .. INeedLocalization.KeysFor<FieldTarget>("targetdescription_"),
        .. INeedLocalization.KeysFor<FieldTarget>("targetmodename_"),
        .. INeedLocalization.KeysFor<Limitation>("limitationdescription_"),
    ];

    protected override void OnEnable()
    {
        if (Node.Get<TextProxy>() is not { } label) return;
        label.text = LevelInPlay.Profile is { } level ? $"{Goal(level)} {Limit(level)}" : "";
    }

    static string Goal(LevelProfile level)
    {
        var text = new LocalizedString { localizationKey = $"targetdescription_{level.target}" };
        // Only these three goals pass a number to their sentence. Jelly counts cells, not layers:
        // a cell with pillowLevel 2 adds 1.
        return level.target switch
        {
            FieldTarget.SugarDrop => text.Format(level.targetSugarDropsCount),
            FieldTarget.Jelly => text.Format(level.data.Count(static cell => cell.pillowLevel > 0)),
            FieldTarget.None => text.Format(level.targetScore),
            _ => text.value,
        };
    }

    static string Limit(LevelProfile level) =>
        new LocalizedString { localizationKey = $"limitationdescription_{level.limitation}" }
        .Format(level.limitation == Limitation.Time ? Utils.ToTimerFormat(level.limit) : level.limit);
}
