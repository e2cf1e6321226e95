using LevelExtraReward = Purlpaws.LevelsExtraRewardsConfig.LevelExtraReward;

namespace Purlpaws;

// The chests of the map that lie on the bar's stretch of levels.
public sealed partial class WinScreenProgressUI
{
    /// <summary>The scale of the chests if there are that many.</summary>
    public readonly record struct ScalePoint(int point, float scale);

    /// <summary>The distance from the bar to the foot of a chest above it.</summary>
    const float BoxAbovePoint = 39;

    readonly List<(LevelRewardView Box, LevelExtraReward Reward)> _levelExtraRewardsSpawned = [];
    Dictionary<int, LevelExtraReward> _extraLevelRewards = [];

    public event Action<LevelRewardView, LevelExtraReward>? onLevelExtraRewardBoxClick;

    public required Node _levelExtraRewardsRoot { get; init; }
    public required AnimatedSliderMacroWinStreakView _animatedSliderLevelExtraRewards { get; init; }
    public required IReadOnlyList<ScalePoint> _rewardBoxScalePoints { get; init; }

    bool HasExtraLevelRewards => _extraLevelRewards.Count > 0;

    /// <summary>A number that has no scale of its own takes the first if it is below all, else the last.</summary>
    public static float BoxScale(IReadOnlyList<ScalePoint> scales, int boxes) => scales.Count == 0 ? 1
        : scales.Any(it => it.point == boxes) ? scales.First(it => it.point == boxes).scale
        : scales.All(it => it.point > boxes) ? scales.MinBy(static it => it.point).scale
        : scales.MaxBy(static it => it.point).scale;

    public void TryHideChainsMask()
    {
        foreach (var (box, _) in _levelExtraRewardsSpawned)
            box.Node.GetBelow<SpriteMask>(inactive: true)?.Enabled = false;
    }

    static bool IsClaimed(LevelExtraReward reward) =>
        PlayerSave.Find()?.mapProgressData.WasLevelExtraRewardClaimed(reward.id) ?? false;

    void InitExtraLevelRewardsUI()
    {
        if (!HasExtraLevelRewards) return;
        _levelExtraRewardsRoot.Active = true;
        var chests = _extraLevelRewards.Values.OrderBy(static reward => reward.level).ToList();
        var row = _animatedSliderLevelExtraRewards;
        row.Init(new AnimatedSliderMacroWinStreakData
        {
            points = chests.ToDictionary(static reward => reward.level, reward => _currentLevel >= reward.level),
            porgress = _currentLevel,
        }, _sliderMinLevel, _sliderMaxLevel, animate: false);

        foreach (var (reward, point) in chests.Zip(row.points))
        {
            var box = CreateBox(reward, BoxScale(_rewardBoxScalePoints, chests.Count));
            box.Node.Position = point.Node.Position + new Vector2(0, BoxAbovePoint);
            PutPrizeBeside(box, onLeft: point.Node.LocalPosition.X > 0);
            _levelExtraRewardsSpawned.Add((box, reward));
        }
    }

    /// <summary>Adds a chest to the bar. The chest of this level is locked until the bar gets there.</summary>
    LevelRewardView CreateBox(LevelExtraReward reward, float scale)
    {
        var box = LevelRewardView.AddChest(_levelExtraRewardsRoot, onCanvas: true);
        box.Node.LocalScale = new Vector2(scale);
        RewardPictures.DrawInCanvas(box.Node);
        // Its button is only a place to tap.
        box.Part<Button>("Open").Node.Add(new CanvasGroup { Alpha = 0 });
        var (item, isClaimed) = (RewardPictures.Find(reward.rewardItem), IsClaimed(reward));
        box.Init(reward.level < _currentLevel, hasParams: true, isClaimed, item,
            () => onLevelExtraRewardBoxClick.SafeInvoke(box, reward));
        if (item != null && !isClaimed && box.Node.GetBelow<SimpleSpriteViewLoader>() is { } loader)
        {
            loader.Setup(item, reward.quantity, EItemPartViewMode.ChestView, showSingleAmount: true);
            loader.Load();
        }
        return box;
    }

    /// <summary>The panel is too low for a prize above its chest.</summary>
    static void PutPrizeBeside(LevelRewardView box, bool onLeft)
    {
        box.RewardParent.LocalPosition = new Vector2(onLeft ? -255 : 255, 170);
        box._countTransform?.LocalPosition = new Vector2(0, -110);
        box._countTransform?.LocalScale *= 1.7f;
        box._countTransform?.Get<Label>()?.Style = Theme.Count with { Size = Theme.Number.Size };
    }

    void UpdateBoxes()
    {
        foreach (var ((box, reward), point) in _levelExtraRewardsSpawned.Zip(_animatedSliderLevelExtraRewards.points))
        {
            point.ShowState(reward.level, _currentLevel, _currentLevel >= reward.level);
            if (reward.level != _currentLevel) continue;
            box.SwitchState(active: true, hasParams: true, IsClaimed(reward));
            box.Node.FindBelow("Chain")?.PopOut();
        }
    }
}
