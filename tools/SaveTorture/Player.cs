namespace Purlpaws.Tools;

/// <summary>A game without a window. It wins one level after the other and says which win is on the disk.</summary>
static class Player
{
    /// <summary>
    /// The longest time for a start by the clock: on a busy machine the frames run ahead of what is loaded beside them.
    /// </summary>
    const long MillisecondsToStart = 50_000;

    public static void Run(string folder)
    {
        Tasks.UsesThreads = true;
        GameLoop.Start();
        GameStart.Run(new GameOptions { DataFolder = folder });
        long deadline = Environment.TickCount64 + MillisecondsToStart;
        while (Core.Get<ProfileAssistant>() is not { isReady: true })
        {
            if (Environment.TickCount64 > deadline) throw new TimeoutException("The profile does not become ready");
            GameLoop.Step();
            Thread.Sleep(1);
        }

        var saves = Core.Get<SaveGameAssistant>()!;
        if (saves.userProfile.persistedData.importantData.gameGuid != "grown") GrowUp(saves);
        Say("found", WinsIn(saves.userProfile.persistedData));
        while (true)
        {
            Win(saves.userProfile.persistedData);
            GameLoop.Step();
            UserProfileUtils.HasProfile(SaveGameAssistant.SaveProgressKey); // waits for the disk
            Say("kept", WinsIn(saves.userProfile.persistedData));
        }
    }

    /// <summary>A long save takes long to write, so that many kills hit it.</summary>
    static void GrowUp(SaveGameAssistant saves)
    {
        var grown = GrownProfile.Make(levels: 0, items: 3000, quests: 500);
        grown.commonData = saves.userProfile.persistedData.commonData;
        grown.importantData.currentLevel = 5;
        grown.importantData.gameGuid = "grown";
        SaveGameAssistant.SaveProfileOnDevice(new UserProfile { persistedData = grown });
    }

    static void Win(PersistedData document)
    {
        int level = ++document.importantData.passedLevelsCount;
        // A list that nothing else in the game touches by itself.
        document.mapProgressData.milestoneRewardsData.Add(new MilestoneRewardClaimData { id = $"{level}" });
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
        SaveGameAssistant.Save(ESaveCaterogy.MapProgress, force: false);
    }

    /// <summary>All parts of the save have to be of the same moment.</summary>
    static int WinsIn(PersistedData document)
    {
        int wins = document.importantData.passedLevelsCount;
        bool isWhole = document.mapProgressData.milestoneRewardsData.Count == wins &&
            document.importantData.inventoryData.Count >= 3000 &&
            document.questProgressData.questsProgressData.map.Count >= 500;
        return isWhole ? wins : throw new InvalidDataException("The parts of the save do not fit each other");
    }

    static void Say(string what, int wins) => Console.WriteLine($"\n{what} {wins}");
}
