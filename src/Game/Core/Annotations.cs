namespace Purlpaws.Attributes;

/// <summary>The folder below the content where the file of a settings class lies, if it has one of its own.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class PathOverrideAttribute(string newPath) : Attribute
{
    public string newPath { get; } = newPath;
}

// The other attributes tell tools that edit the game's data what a member holds. The game itself never reads them.

[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public abstract class EditorFieldAttribute : Attribute;

// How it is shown
public sealed class DontShowAttribute : EditorFieldAttribute;
public sealed class ReadOnlyInInspectorAttribute : EditorFieldAttribute;

/// <summary>An editor shows the member only while another one has that value.</summary>
public sealed class ConditionalFieldAttribute(string PropertyToCheck, object? CompareValue) : EditorFieldAttribute
{
    public string PropertyToCheck { get; } = PropertyToCheck;
    public object? CompareValue { get; } = CompareValue;
}

// Values with a form of their own
public sealed class VersionAttribute : EditorFieldAttribute;
public sealed class TimeSpanRefAttribute : EditorFieldAttribute;

/// <summary>Shown as a date.</summary>
public sealed class UnixTimeInspectorAttribute : EditorFieldAttribute;

/// <summary>A localization key.</summary>
public sealed class LocalizedAttribute : EditorFieldAttribute;

/// <summary>A localization key built from a pattern.</summary>
public sealed class LocalizationPropertyAttribute(string? LocalizationKeyPattern = null) : EditorFieldAttribute
{
    public string? LocalizationKeyPattern { get; } = LocalizationKeyPattern;
}

public sealed class EnumAttr(Type enumType) : EditorFieldAttribute
{
    public Type enumType { get; } = enumType;
}

/// <summary>An editor offers only those values of the enumeration that the type lists.</summary>
public sealed class LimitedEnumMembersAttribute(Type Type) : EditorFieldAttribute
{
    public Type Type { get; } = Type;
}

/// <summary>A set of flags, in an enumeration.</summary>
public class EnumFlagAttribute(string enumName = "", bool allowEmpty = false, bool drawDescription = false)
    : EditorFieldAttribute
{
    public string enumName { get; } = enumName;
    public bool allowEmpty { get; } = allowEmpty;
    public bool drawDescription { get; } = drawDescription;
    public Color color { get; set; } = Color.White;
}

/// <summary>Marks a number of 64 bits that holds a set of flags of an enumeration.</summary>
public sealed class LongAsFlagAttribute(string enumName = "", bool allowEmpty = false, bool drawDescription = false)
    : EnumFlagAttribute(enumName, allowEmpty, drawDescription);

// One of several classes
public sealed class ConditionAttribute : EditorFieldAttribute;
public sealed class TriggerAttribute : EditorFieldAttribute;

public sealed class VariantTypeAttribute(bool NotNull = false) : EditorFieldAttribute
{
    public bool NotNull { get; } = NotNull;
}

/// <summary>Offers a class for members of the type.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class VariantAttribute(Type Type) : Attribute
{
    public Type Type { get; } = Type;
}

// References by GUID or name
public sealed class GUIDRefAttribute(bool autoGenerate = false) : EditorFieldAttribute
{
    public bool autoGenerate { get; } = autoGenerate;
}

public sealed class ItemGUIDAttribute(ItemTag tagFilter = ItemTag.None) : EditorFieldAttribute
{
    public ItemTag tagFilter { get; } = tagFilter;
}

public sealed class KnittingPatternSelectorAttribute(bool allowColors = false) : EditorFieldAttribute
{
    public bool allowColors { get; } = allowColors;
}

/// <summary>The path of an object template.</summary>
public sealed class PrefabURIAttribute(Type? objectType = null) : EditorFieldAttribute
{
    public Type objectType { get; } = objectType ?? typeof(Node);
}

public enum DbElementDisplayOption { Name = 0, Guid = 1 }

public sealed class MiscDbElementNameRef(
    string tagFilter = "", DbElementDisplayOption displayOption = DbElementDisplayOption.Name) : EditorFieldAttribute
{
    public string tagFilter { get; } = tagFilter;
    public DbElementDisplayOption displayOption { get; } = displayOption;
}

public sealed class ItemViewGuidSelectorAttribute : EditorFieldAttribute;
public sealed class ItemViewGUIDRefAttribute : EditorFieldAttribute;
public sealed class QuestGuidSelectorAttribute : EditorFieldAttribute;
public sealed class StoreItemGuidSelectorAttribute : EditorFieldAttribute;
public sealed class StorePackageRefAttribute : EditorFieldAttribute;
public sealed class ShopOfferCommonDataRefAttribute : EditorFieldAttribute;
public sealed class ShopOfferExtraDataRefAttribute : EditorFieldAttribute;
public sealed class SplashRefAttribute : EditorFieldAttribute;
public sealed class HolidaysNameRefAttribute : EditorFieldAttribute;
public sealed class SurveyResourceRefAttribute : EditorFieldAttribute;
