namespace Purlpaws.Analytic;

public static partial class ClosenessHelper
{
    public static int CalcClosenessPercent(Sorrel.FieldState state) => (int)CalcClosenessPrecisePercent(state);

    /// <summary>How near the goal is, from 0 to 100; 0 for a goal that wants nothing.</summary>
    public static float CalcClosenessPrecisePercent(Sorrel.FieldState state)
    {
        var (done, total) = Progress(state);
        return total < 1 ? 0 : Math.Clamp(done * 100f / total, 0, 100);
    }

    static (int Done, int Total) Progress(Sorrel.FieldState state)
    {
        var (level, game) = (state.levelData, state.match3GameData);
        if (level.fieldTarget == FieldTarget.None)
            EngineLog.Error($"Field target {level.fieldTarget} is not implemented yet.");
        return level.fieldTarget switch
        {
            FieldTarget.Block => (game.currentBlocksCount, level.targetBlocksCount),
            FieldTarget.Thimble => (game.currentThimblesCount, level.targetThimblesCount),
            FieldTarget.Bubbles => (game.currentBubbleCount, level.targetBubbleCount),
            FieldTarget.Eggs => (game.currentChicksCount, level.targetChicksCount),
            FieldTarget.Pyramid => (game.currentPyramidsCount, level.targetPyramidsCount),
            FieldTarget.HiddenObject => (game.currentHiddenObjectsCount, level.targetHiddenObjectsCount),
            FieldTarget.Pearls => (game.currentPearlsCount, level.targetPearlsCount),
            FieldTarget.PinCushion => (game.currentPinCushionCount, level.targetPinCushionCount),
            FieldTarget.Jelly => JellyProgress(state),
            FieldTarget.Color => ColorProgress(level.targetColors, game.targetColors),
            FieldTarget.SugarDrop => SugarProgress(state),
            FieldTarget.Bag => BagProgress(state),
            FieldTarget.None => (0, 0),
        };
    }

    /// <summary>An obstacle on a pillow is further work: its hits, or one for a moth.</summary>
    static (int Done, int Total) JellyProgress(Sorrel.FieldState state)
    {
        int pillows = 0, obstacles = 0;
        for (int i = 0; i < state.size; i++)
        {
            if (!state.slotFixedData[i].created || state.slotData[i].jellyLevel < 1) continue;
            pillows++;
            if (!state.slotData[i].hasBlock) continue;
            obstacles += state.staticBlockers[i].blockType == BlockType.Branch ? 1 : state.staticBlockers[i].level;
        }
        return (state.levelData.targetJellyCount - pillows, state.levelData.targetJellyCount + obstacles);
    }

    static (int Done, int Total) ColorProgress(BiColorValues wanted, BiColorValues left)
    {
        int total = wanted.colorA.value + wanted.colorB.value;
        return (total - Missing(left.colorA) - Missing(left.colorB), total);

        // By colour, not by place: the second one moves up when the first is complete.
        int Missing(ColorValue entry) => wanted.HasColor(entry.color)
            ? Math.Clamp(entry.value, 0, (entry.color == wanted.colorA.color ? wanted.colorA : wanted.colorB).value)
            : 0;
    }

    /// <summary>
    /// How far the toys have fallen; each has the board's height to fall. If there are more of them than are missing,
    /// those nearest to the bottom count.
    /// </summary>
    static (int Done, int Total) SugarProgress(Sorrel.FieldState state)
    {
        int way = state.height - 1, wanted = state.levelData.targetSugarDropsCount;
        int delivered = state.match3GameData.currentSugarDropsCount;
        var fallen = new List<int>();
        for (int i = 0; i < state.size; i++)
        {
            if (state.slotFixedData[i].created && state.slotDynamicData[i].hasChip
                && state.chipData[i].chipType == ChipType.Sugar)
                fallen.Add(way - (i - state.nearestBottom[i]));
        }
        int onTheirWay = fallen.OrderDescending().Take(wanted - delivered).Sum();
        return (delivered * way + onTheirWay, way * wanted);
    }

    /// <summary>How much of the bags' tape is cut. Each bag counts as 100.</summary>
    static (int Done, int Total) BagProgress(Sorrel.FieldState state)
    {
        int total = state.levelData.targetBagCount * 100, left = 0;
        for (int i = 0; i < state.size; i++)
        {
            if (!state.slotFixedData[i].created || !state.slotData[i].hasBlock
                || state.staticBlockers[i].blockType != BlockType.Scissors) continue;
            int tape = state.slotData[state.staticBlockers[i].linkedBlockIndex].blockClosenessValue;
            if (tape >= 1) left += (int)(100f * state.slotData[i].blockClosenessValue / tape);
        }
        return (total - left, total);
    }
}
