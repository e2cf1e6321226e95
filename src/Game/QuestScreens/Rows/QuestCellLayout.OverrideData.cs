namespace Purlpaws;

public partial class QuestCellLayout
{
    /// <summary>Where the rows of one layout differ from what their quests' targets ask for.</summary>
    public sealed class OverrideData
    {
        public static readonly OverrideData Empty = new();

        public bool _overrideHeader { get; init; }
        public LocalizedString? _alternativeHeader { get; init; }

        /// <summary>The next two switches count.</summary>
        public bool overrideTargetView { get; init; }

        public bool targetViewEnabled { get; init; }
        public bool targetProgressBarEnabled { get; init; }
        public bool disableClicks { get; init; }

        public LocalizedString? alternativeHeader => _overrideHeader ? _alternativeHeader : null;
    }
}
