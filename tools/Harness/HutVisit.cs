namespace Purlpaws.Tools;

/// <summary>Takes a player into the fashion hut, in a week of the contest or between two.</summary>
public static class HutVisit
{
    static readonly string[] goods =
        ["hat_cabbage_inspector", "hat_paper_boat", "neck_picnic", "accessory_reading_glasses"];

    public static FashionHut Hut => Core.Get<SceneManager>()!.GetScene<FashionHut>()!;
    public static FashionHutLobbyUI Lobby => Nodes.First<FashionHutLobbyUI>()!;

    /// <summary>Lets a week run that began and ends so many days from now.</summary>
    /// <param name="wanted">The colour of hat that the dress code asks for.</param>
    public static FashionWeekDataDto Announce(double start, double end, ClothColor wanted = ClothColor.Red)
    {
        Outfitter.Adopt("cat_tabby");
        Outfitter.DressUp();
        var week = new FashionWeekDataDto
        {
            id = "staged",
            name = new() { localizationKey = "contest/sunday_best/title" },
            conditionDescription = new() { localizationKey = "contest/sunday_best/task" },
            detailedConditionText = new() { localizationKey = "contest/sunday_best/details" },
            conditionCloth = new CatCloth(Outfitter.Give(Outfitter.Hat)),
            startTime = UnbiasedTime.ServerTime.AddDays(start).ToLinuxTimestamp(),
            endTime = UnbiasedTime.ServerTime.AddDays(end).ToLinuxTimestamp(),
            shopItems = [.. goods.Select(static item => Shopper.Sold(item).packageGUID)],
            rewardConditions = [Gifts(3, 1), Gifts(4, 3), Gifts(5, 5)],
            fashionConditions =
            [
                new()
                {
                    mainCondition = new()
                    {
                        typeOption = new() { type = FashionClothesType.Hat },
                        colorOption = new() { color = wanted, compareType = CompareType.Greater },
                        tagOption = new() { tag = Tags.ClothTags.Everything },
                    },
                },
            ],
        };
        Weeks(week);
        return week;
    }

    public static void Weeks(params FashionWeekDataDto[] weeks)
    {
        ((FashionWeekDataProvider)Core.Get<IGlobalConfig>()!.FashionWeek).Setup(new()
        {
            fashionWeeks = new()
            {
                fashionWeeks = weeks, userLevelRequired = 1, voteRewardItem = GuidHelper.CoinsGUID,
                weekRewardAlternativeItem = GuidHelper.GemsGUID,
                cleanupItemsAtWeekStart = [Dresser.Kind("wings").guid],
            },
        });
        Drive.Play(0.1);
    }

    public static void Enter(FashionHutSceneContext? context = null)
    {
        Core.Get<ProfileAssistant>()!.userProfile.persistedData.importantData.fwInfoGraphicsWasShown = true;
        Core.Get<UIBottomPanelManager>()!.DestroyUi();
        Core.Get<SceneManager>()!.LoadScene(SceneName.FashionHut, context ?? new());
        Drive.AwaitScreen(SceneName.FashionHut);
        Drive.Play(0.5);
    }

    static FashionWeekRewardConditionDto Gifts(int rating, int count)
    {
        FashionWeekRewardDto[] gifts =
        [
            new(GuidHelper.CoinsGUID, 100 * (rating - 2), false, false, 0), new(GuidHelper.GemsGUID, 5, false, false, 0),
            new(Dresser.Kind("booster_pin").guid, 1, false, false, 0),
            new(Dresser.Kind("booster_basket").guid, 2, false, false, 0),
            new(Dresser.Kind("wings").guid, 1, true, true, 100),
        ];
        return new() { targetRating = rating, rewards = gifts[..count] };
    }
}
