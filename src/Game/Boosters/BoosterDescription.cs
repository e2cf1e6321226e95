namespace Purlpaws;

/// <summary>The words that go with a booster, for templates.</summary>
public sealed record BoosterDescription(BoosterType boosterType, LocalizedString localizedString);
