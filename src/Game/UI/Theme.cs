namespace Purlpaws;

/// <summary>How the game looks and moves. Screens take their colours, text styles, times and sizes from here.</summary>
public static partial class Theme
{
    /// <summary>Headings on ribbons and over pictures.</summary>
    public static readonly TextStyle Title = new()
    {
        Size = 84,
        Color = Color.White,
        Thickening = 0.04f,
        OutlineWidth = 0.09f,
        OutlineColor = Colors.Ink,
        Shadow = new TextShadow(Colors.Ink, new Vector2(0, -0.06f)),
        LineSpacing = 1.05f,
    };

    /// <summary>Captions of coloured buttons.</summary>
    public static readonly TextStyle ButtonText = Title with { Size = 64, OutlineWidth = 0.07f, Shadow = null };

    /// <summary>Headings on paper.</summary>
    public static readonly TextStyle Heading =
        new() { Size = 66, Color = Colors.Ink, Thickening = 0.03f, LineSpacing = 1.1f };

    /// <summary>Captions of pale buttons.</summary>
    public static readonly TextStyle PlainButtonText = Heading with { Size = ButtonText.Size };

    public static readonly TextStyle HarmButtonText = PlainButtonText with { Color = Color.Parse("#A81630") };

    public static readonly TextStyle DisabledButtonText = PlainButtonText with { Color = Color.Parse("#57445A") };

    /// <summary>Counts and times on dark ground; on light ground it is <see cref="Count"/>.</summary>
    public static readonly TextStyle Number = ButtonText with { Size = 54, OutlineWidth = 0.1f };

    /// <summary>Counts on paper and on other light ground. Its rim parts it from a picture that it lies on.</summary>
    public static readonly TextStyle Count =
        Heading with { Size = 72, Thickening = 0.05f, OutlineWidth = 0.1f, OutlineColor = Colors.Paper };

    public static readonly TextStyle Text = new() { Size = 58, Color = Colors.Ink, LineSpacing = 1.18f };

    public static readonly TextStyle Tab = Heading with { Size = 54 };
    public static readonly TextStyle SelectedTab = ButtonText with { Size = Tab.Size };

    public static readonly TextStyle OldPrice = new() { Size = 52, Color = Colors.Ink, Thickening = 0.02f };

    /// <summary>The text in a tooltip's bubble.</summary>
    public static readonly TextStyle Tip = Text with { Size = 50 };

    /// <summary>Side notes, the smallest of these styles.</summary>
    public static readonly TextStyle SmallText = new() { Size = 46, Color = Colors.Faded, LineSpacing = 1.15f };

    public static class Colors
    {
        public static readonly Color Paper = Color.Parse("#FFF6E6");
        public static readonly Color Ink = Color.Parse("#5B2A4A");
        public static readonly Color Faded = Color.Parse("#7A4F69");

        /// <summary>The one thing to do on a screen.</summary>
        public static readonly Color Main = Color.Parse("#FF6F61");
        public static readonly Color Second = Color.Parse("#2BB5A8");
        public static readonly Color Reward = Color.Parse("#FFC83D");

        /// <summary>Good news in words on paper. <see cref="Second"/> itself is too pale for letters.</summary>
        public static readonly Color Done = Color.Parse("#12706B");

        // Pale ones, for words over pictures and for confetti.
        public static readonly Color Blush = Color.Parse("#FF9D8F");
        public static readonly Color Mint = Color.Parse("#8FF0DC");
        public static readonly Color Ice = Color.Parse("#8FE6FF");
        public static readonly Color Lilac = Color.Parse("#B98CFF");

        /// <summary>The sewing room's wall, seen before the room itself is there.</summary>
        public static readonly Color Wall = Color.Parse("#F3C79C");

        /// <summary>The colour between a popup and what is behind it.</summary>
        public static readonly Color Backdrop = Color.Parse("#3A1233").WithAlpha(0.62f);

        // For popups with a mood of their own.
        public static readonly Color BlueBackdrop = Color.Parse("#123A5A").WithAlpha(0.7f);
        public static readonly Color GreenBackdrop = Color.Parse("#0C4A3A").WithAlpha(0.7f);
        public static readonly Color RedBackdrop = Color.Parse("#6A1226").WithAlpha(0.7f);

        /// <summary>The colour that replaces paper after dark.</summary>
        public static readonly Color Night = Color.Parse("#2E2350");
    }

    /// <summary>The durations of animations in seconds, and their eases.</summary>
    public static class Motion
    {
        public const float Quick = 0.15f;
        public const float Normal = 0.25f;
        public const float Slow = 0.35f;

        /// <summary>A number or a bar on its way to a new value.</summary>
        public const float Count = 0.6f;

        public const Ease Come = Ease.OutBack;
        public const Ease Go = Ease.InQuad;
    }

    /// <summary>Units between things: the closer two belong together, the less.</summary>
    public static class Space
    {
        public const float Tiny = 12;
        public const float Small = 24;
        public const float Normal = 36;
        public const float Large = 56;
    }

    /// <summary>Units; the screen is 1536 wide.</summary>
    public static class Sizes
    {
        /// <summary>The least height that anything to tap should have.</summary>
        public const float Touch = 140;

        public const float ButtonHeight = 168;

        /// <summary>The usual width of a button with a caption; in a tight row it gets less.</summary>
        public const float ButtonWidth = 720;

        public const float IconButton = 156;

        /// <summary>How much of the foot the bar of tabs covers; screens keep their own buttons above it.</summary>
        public const float TabBar = 310;

        public const float PanelWidth = 1240;

        /// <summary>The room between a panel's edge and what lies on it.</summary>
        public const float PanelMargin = 72;

        public const float BodyWidth = PanelWidth - 2 * PanelMargin;
    }
}
