using Purlpaws.Abilities;

namespace Purlpaws.Quests;

// The target views whose pictures are all in their templates: they are ready as soon as they are asked.

/// <summary>One icon for each of the common target types.</summary>
public sealed class QuestTargetViewSimpleTargetWithProgress : QuestTargetView
{
    public required IReadOnlyDictionary<QuestTargetType, Node> Icons { get; init; }

    public IEnumerable<Node> AllIcons => Icons.Values;

    public override void LoadView()
    {
        foreach (var icon in AllIcons) icon.Active = false;
        Icons.GetValueOrDefault(GetData<QuestTargetType>())?.Active = true;
        ItemLoadingSuccess();
    }
}

/// <summary>The ability that a condition wants used.</summary>
public sealed class AbilityQuestTargetView : QuestTargetView
{
    public sealed record AbilityIconData(AbilityType type, Node icon);

    public required AbilityIconData[] _icons { get; init; }

    public override void LoadView()
    {
        var required = GetTrigger<AbilityUseTrigger>()?.requiredType ?? AbilityType.None;
        foreach (var (type, icon) in _icons)
        {
            icon.Active = type == required;
            if (type == required && icon.Get<Image>() is { } image)
                image.Sprite = ABHelper.GetSplitSpriteForRule(AbRule.DogsGroupEnabled, image.Sprite);
        }
        ItemLoadingSuccess();
    }
}

/// <summary>The kind of garment that a condition wants knitted.</summary>
public sealed class KnitTypeQuestTargetView : QuestTargetView
{
    public sealed record TypeIconData(ClothesType type, Node icon);

    public required TypeIconData[] _icons { get; init; }

    public override void LoadView()
    {
        var required = GetTrigger<ItemKnittedTrigger>()?.type ?? ClothesType.Scarf;
        foreach (var (type, icon) in _icons) icon.Active = type == required;
        ItemLoadingSuccess();
    }
}

/// <summary>A spool of the yarn that a condition wants used.</summary>
public sealed class KnitYarnQuestTargetView : QuestTargetView
{
    public required UiBaseCoil _coil { get; init; }

    public override void LoadView()
    {
        _coil.AppllyChipColor(GetTrigger<KnitYarnUsedTrigger>()?.requiredClothColor ?? ChipColor.None);
        ItemLoadingSuccess();
    }
}

/// <summary>A level's button with a number on it.</summary>
public sealed class QuestTargetViewReachLevel : QuestTargetView
{
    public required TextProxy _levelLabel { get; init; }

    public override void LoadView()
    {
        var condition = GetData<QuestTargetType>() == QuestTargetType.ReachLevel ? GetData<ConditionTrigger>() : null;
        if ((GetData<Quest>()?.targetProgress ?? condition?.targetProgress) is not { } level)
        {
            EngineLog.Error("Expected data not found!");
            return;
        }
        _levelLabel.text = Kit.Digits(level);
        ItemLoadingSuccess();
    }
}

/// <summary>The crown of fashion power.</summary>
public sealed class QuestTargetViewReachFp : QuestTargetView;

/// <summary>A party's invitation.</summary>
public sealed class QuestTargetViewEvent : QuestTargetView, IViewParamApplier
{
    public ViewParams _questPopupUiViewModeParams { get; init; } = new(Vector2.Zero, 1);

    public void ApplyViewParam(ViewParamType viewParamType)
    {
        if (viewParamType == ViewParamType.QuestPopupUI)
            mainViewContainer.ApplyViewModeParams(_questPopupUiViewModeParams);
    }
}
