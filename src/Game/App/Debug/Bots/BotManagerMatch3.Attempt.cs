/*
 * Plays a single attempt as a chain of routines, each of which waits for the one before. Attempt
 * brings the wanted level onto the screen, either by loading the scene or by dealing the board
 * anew, then prepares the screens and the plate, and finally runs a BotMatch3 until it goes
 * inactive. The ability has to be given before BotCycle, because the record takes actualAbility
 * when it is created. The outcome is left in lastBotResult and in the level's records, where Loop
 * and the result table pick it up.
 */
using System.Collections;
using Purlpaws.Abilities;

namespace Purlpaws.Automation;

// One game of a bot, from the way into the level to its record.
public sealed partial class BotManagerMatch3
{
    /// <summary>The ability that the plate really has in this attempt.</summary>
    public AbilityType actualAbility { get; private set; }

    IEnumerator Attempt(AbilityType ability, bool firstRun)
    {
        // Only the very first attempt of a run can use the level that is already on the screen;
        // later ones need a fresh board even on the same level.
        bool isLoaded = firstRun && currentLevel == new LevelIdentity(Game.CurrentLevelNumber, Game.CurrentLevelSplit);
        if (!isLoaded) yield return LevelReload();
        yield return HandleGameUI(ability);
        if (!config.renderersEnabled) HandleRenders();
        // The speed is raised only while the bot plays, so loading and the screens run at 1.
        TimeScaleUtil.TimeScale = config.speed;
        yield return BotCycle();
        TimeScaleUtil.TimeScale = 1;
    }

    /// <summary>
    /// A stuck first attempt is repeated as attempt 1 again, so it still loads the whole scene.
    /// </summary>
    bool IsSoftReplay => config.softReplay && currentAttempt > 1;

    IEnumerator LevelReload()
    {
        yield return null;
        LevelProfileAsset? asset = null;
        var info = AutomationHelper.GetLevelInfo(allLevelInfos, currentLevel);
        yield return Core.Get<LevelDB>()!.LoadLevelProfile(info).AsIEnumerator(loaded => asset = loaded);
        // A soft replay loads no scene that could clear the last bot away, so it is destroyed here
        // for both ways.
        Nodes.First<BotMatch3>()?.Node.Destroy();
        if (Core.Get<SceneManager>() is not { } scenes) yield break;

        if (IsSoftReplay && scenes.CurrentScene is Game game)
        {
            game.StopAllRoutines();
            game.StartLevel(asset, register: true);
            while (Core.Get<FieldAssistant>()!.loading) yield return null;
            yield break;
        }
        scenes.LoadScene(SceneName.Game,
            new GameSceneContext { ForceReloadEngineScene = true, LevelProfileAsset = asset }, withFading: false);
        while (!scenes.IsSceneFullyLoaded) yield return null;
        yield return null;
    }

    IEnumerator HandleGameUI(AbilityType ability)
    {
        yield return null;
        var screens = Nodes.First<AutomatedUIManager>() ?? new Node("AutoUIManager").Add<AutomatedUIManager>();
        screens.PrepareForMatch3Session();
        while (screens.isPreparingForMatch3) yield return null;
        if (ABHelper.IsAutoPlate && FishBowl.InPlay is FishBowlAuto plate) GiveAbility(plate, ability);
        yield return null;
    }

    void GiveAbility(FishBowl plate, AbilityType ability)
    {
        // None is resolved to the level's recommendation here, so records and tables carry the
        // real ability.
        actualAbility = ability == AbilityType.None ? Game.CurrentLevel!.RecommendedAbility : ability;
        var entry = FashionPowerAbilityMap.Data.Collection.Find(entry => entry.Ability.Type == actualAbility);
        if (entry == null) return;
        UserStats.Current.SelectedActiveAbility = entry.Ability;
        plate.SetupAbility(entry.Ability);
    }

    /// <summary>
    /// Switches the cameras off, not the figures: these would stand still, and the board waits for many of them.
    /// </summary>
    static void HandleRenders()
    {
        foreach (var camera in Nodes.All<Camera>(inactive: true)) camera.Enabled = false;
    }

    IEnumerator BotCycle()
    {
        yield return null;
        var record = new BotMatch3CollectData(currentLevel, Game.CurrentLevel!.limit, actualAbility);
        var bot = new Node(nameof(BotMatch3)).Add(new BotMatch3
        {
            collectData = record, precision = config.precision,
            allowPlayAfterMovesEnd = config.allowPlayAfterMovesEnd, tryForceMove = config.ForcedMove,
            afterSoftReplay = IsSoftReplay,
        });
        while (bot.isActive) yield return null;
        // GoesOn reads this right after the attempt. Attempts count from 1 and records from 0, so
        // attempt 1 goes to index 0.
        lastBotResult = record.result;
        CollectBotData(currentLevel, currentAttempt - 1, record);
    }
}
