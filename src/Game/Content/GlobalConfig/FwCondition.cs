using Purlpaws.Tags;

namespace Purlpaws;

/// <summary>A dress code of the fashion contest: all of its conditions together.</summary>
public sealed class FwCondition
{
    public FashionConditionData mainCondition = new();
    public FashionConditionData[] andConditions = [];

    /// <summary>A description for the log and the debug panel.</summary>
    public override string ToString()
    {
        var (type, color, tag) = (mainCondition.typeOption, mainCondition.colorOption, mainCondition.tagOption);
        return $"type: [{type.type} : {type.option}]\n "
            + $"color: [{color.color} : {color.option} : {color.compareType} : {color.amount}]\n "
            + $"tag: [{ClothTags.GetTagName(tag.tag)} : {tag.option}]\n"
            + string.Concat<FashionConditionData>(andConditions);
    }
}

/// <summary>What a look has to have, by kind, colour and style.</summary>
public sealed class FashionConditionData
{
    public FashionClothTypeOption typeOption = new();
    public ClothColorOption colorOption = new();
    public ClothTagOption tagOption = new();
}

public sealed class FashionClothTypeOption
{
    public FashionClothesType type;
    public CompareOption option;
}

public sealed class ClothColorOption
{
    public ClothColor color;
    public string[] patterns = [];
    public CompareOption option;
    public CompareType compareType;
    public int amount;

    public ClothColorOption() { }

    public ClothColorOption(ClothColor color, CompareOption option, CompareType compareType, int amount)
        : this(color, [], option, compareType, amount) { }

    public ClothColorOption(
        ClothColor color, string[] patterns, CompareOption option, CompareType compareType, int amount)
    {
        (this.color, this.patterns, this.option) = (color, patterns, option);
        (this.compareType, this.amount) = (compareType, amount);
    }
}

public sealed class ClothTagOption
{
    /// <summary>A set of tags, one bit each.</summary>
    public long tag;

    public CompareOption option;
}

/// <summary>Whether one of a set is enough.</summary>
public enum CompareOption
{
    Any = 0,
    All = 1,
}

public enum CompareType
{
    Greater = 0,
    Less = 1,
    Equals = 2,
    All = 3,
}
