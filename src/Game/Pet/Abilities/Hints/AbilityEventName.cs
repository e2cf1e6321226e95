/*
 * Names the events of an ability's figure and gives the sound for each through SoundOf. Names are
 * compared whole and by case, so a string that differs in one letter counts as unknown. Each
 * constant here has its place in the switch; a new one needs an entry there too, or SoundOf
 * returns null for it.
 */
namespace Purlpaws;

/// <summary>The events that an ability's figure can raise, and how each sounds.</summary>
public static class AbilityEventName
{
    /// <summary>
    /// The strings use other words than the constants, here "multiple_birds" for a flock, so search
    /// for both when tracing an event.
    /// </summary>
    public const string BirdFlockMatchStart = "multiple_birds_match_start";
    public const string BirdFlockMatch = "multiple_birds_match";
    public const string BirdFlockLand = "multiple_birds_land";
    public const string FishFly = "fish_fly";
    public const string FishAdd = "fish_add";
    public const string CoinsAppear = "coins_appear";
    public const string CoinsAdd = "coins_add";
    public const string LifeAppear = "life_appear";
    public const string LifeAdd = "life_add";
    public const string MovesAppear = "moves_appear";
    public const string MovesAdd = "moves_add";
    public const string ScoreAppear = "score_appear";
    public const string ScoreAdd = "score_add";
    /// <summary>
    /// In the strings a bomb is a "flower" and, further down, a cross is a "button".
    /// </summary>
    public const string BirdBombMatchStart = "bird_match_flower_match_start";
    public const string BirdBombMatch = "bird_match_flower_match";
    /// <summary>
    /// The string has no second "match", unlike the two before it, so it can't be put together from
    /// the constant's name.
    /// </summary>
    public const string BirdBombMatchLand = "bird_match_flower_land";
    public const string BirdCrossMatchStart = "bird_match_button_match_start";
    public const string BirdCrossMatch = "bird_match_button_match";
    public const string BirdCrossMatchLand = "bird_match_button_land";
    public const string ExtraBirdAppear = "add_bird_appear";
    public const string ExtraBirdSpawn = "add_bird_spawn";
    public const string ExtraBombAppear = "add_flower_appear";
    public const string ExtraBombSpawn = "add_flower_spawn";
    public const string ExtraCrossAppear = "add_button_appear";
    public const string ExtraCrossSpawn = "add_button_spawn";
    /// <summary>
    /// Differs from ExtraCrossAppear only by "_bird". As whole strings are compared, the two don't
    /// get mixed up.
    /// </summary>
    public const string BirdCrossSpawnAppear = "add_button_bird_appear";
    public const string BirdCrossSpawnSpawn = "add_button_bird_spawn";
    public const string BirdBombSpawnAppear = "add_flower_bird_appear";
    public const string BirdBombSpawnSpawn = "add_flower_bird_spawn";
    /// <summary>
    /// An ability with two rewards appears once and then adds each by an event of its own. Each
    /// addition sounds like the single reward: LifeCoinsAddLife like LifeAdd, LifeCoinsAddCoins
    /// like CoinsAdd.
    /// </summary>
    public const string LifeCoinsAppear = "life_coins_appear";
    public const string LifeCoinsAddLife = "life_coins_add_life";
    public const string LifeCoinsAddCoins = "life_coins_add_coins";
    public const string ScoreCoinsAppear = "score_coins_appear";
    public const string ScoreCoinsAddCoins = "score_coins_add_coins";
    public const string ScoreCoinsAddScore = "score_coins_add_score";
    /// <summary>
    /// The one event that is silent on purpose: SoundOf gives it an empty string, so a caller has
    /// to tell empty from null to know it from a misspelt name.
    /// </summary>
    public const string IconAppear = "icon_appear";
    public const string IconTransform = "icon_transform";
    public const string Paws = "paws";

    /// <summary>The sound of an event; empty for a silent one, null for an unknown one.</summary>
    internal static string? SoundOf(string name) => name switch
    {
        BirdFlockMatchStart or CoinsAppear or LifeAppear or MovesAppear or ScoreAppear or BirdBombMatchStart
            or BirdCrossMatchStart or ExtraBirdAppear or ExtraBombAppear or ExtraCrossAppear or BirdCrossSpawnAppear
            or BirdBombSpawnAppear or LifeCoinsAppear or ScoreCoinsAppear => "ability_appear_01",
        BirdFlockMatch or ExtraBirdSpawn => "CreateBird",
        BirdFlockLand or BirdBombMatchLand or BirdCrossMatchLand => "ChipHit",
        FishFly => "ability_take_off",
        FishAdd => "Fish_inBowl",
        CoinsAdd or LifeCoinsAddCoins or ScoreCoinsAddCoins => "AddCoins",
        LifeAdd or MovesAdd or ScoreAdd or LifeCoinsAddLife or ScoreCoinsAddScore => "ability_add_01",
        BirdBombMatch or BirdCrossMatch or ExtraBombSpawn or ExtraCrossSpawn or BirdCrossSpawnSpawn
            or BirdBombSpawnSpawn => "BoosterBasket",
        IconAppear => "",
        IconTransform => "Confetti2",
        Paws => "CatsPaw",
        _ => null,
    };
}
