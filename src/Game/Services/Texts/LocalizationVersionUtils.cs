using System.Text.RegularExpressions;
using System.Xml;

namespace Purlpaws;

/// <summary>The versions of tables of texts: "3.2-7" is version 3.2, subversion 7.</summary>
public static partial class LocalizationVersionUtils
{
    public const string LANGUAGE_NODE_NAME = "language", VERSION_XML_ATTR_NAME = "version";

    const string VERSION_REG_GROUP_NAME = "version", SUBVERSION_REG_GROUP_NAME = "subVersion";

    [GeneratedRegex("(?<version>.+)-(?<subVersion>.+)")]
    private static partial Regex VersionPattern { get; }

    /// <summary>The version of a table; empty if it names none.</summary>
    public static string GetXmlLocaleVersionValue(XmlDocument? document)
    {
        if (document == null) GameLogger.Error("XML document or elements with tag \"language\" are null");
        return document?.GetElementsByTagName(LANGUAGE_NODE_NAME)[0]?.Attributes?[VERSION_XML_ATTR_NAME]?.Value ?? "";
    }

    /// <summary>The part of a version before the last hyphen; all of it if there is none.</summary>
    public static string GetLocaleVersionValue(string fullVersion) =>
        VersionPattern.Match(fullVersion) is { Success: true } parts
            ? parts.Groups[VERSION_REG_GROUP_NAME].Value
            : fullVersion;

    /// <summary>The part of a version after the last hyphen; empty if there is none.</summary>
    public static string GetLocaleSubVersionValue(string fullVersion) =>
        VersionPattern.Match(fullVersion).Groups[SUBVERSION_REG_GROUP_NAME].Value;
}
