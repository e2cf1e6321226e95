using Entry = Purlpaws.KnittingUI.KnittingButtonEntry;

namespace Purlpaws;

/// <summary>Shows the yarn that an update has given back. It only shows: the yarn is the player's already.</summary>
public sealed class YarnUpdateRewardUI : AnimatedUIBackable
{
    const float ItemAngleOffset = YarnKit.DegPerYarn, WheelStartMinAngle = 120;

    /// <summary>The most spools that fit without turning the wheel.</summary>
    const int MaxItemsOnPanel = YarnKit.MostInSight;

    const float WheelScale = 0.74f;

    /// <summary>A spool fades out over this way, before the field's edge would cut it off.</summary>
    const float FadeStart = 375, FadeEnd = 430;

    public required RadialLayout radialLayout { get; init; }

    /// <summary>Takes the drags that turn the wheel. Its content is empty; only how far it has moved counts.</summary>
    public required ScrollView scrollRect { get; init; }

    public required Button _collectButton { get; init; }

    /// <summary>Shows that there are more spools on that side.</summary>
    public required Node MoreLeft { get; init; }

    public required Node MoreRight { get; init; }

    protected override bool ComesUnasked => true;

    public Node knittingTopButtonsRoot => radialLayout.Node;

    /// <summary>How far the wheel is turned when the last spool has come into sight.</summary>
    float WheelMaxAngle => WheelStartMinAngle + ItemAngleOffset * HiddenSpools;

    int HiddenSpools => Math.Max(0, knittingTopButtonsRoot.Children.Count - MaxItemsOnPanel);

    public static Entry CreateCoilEntry(ChipColor color, int count) => Knitting.CreateCoilEntry(color, count);

    public Task<Entry> CreatePatternEntry(string guid, int count) =>
        Knitting.CreatePatternEntry(guid, count, Node, DestroyToken);

    /// <param name="patterns">Amounts by the GUID of the pattern.</param>
    public async Task FillButtons(Dictionary<ChipColor, int> coils, Dictionary<string, int> patterns)
    {
        var entries = coils.Select(static coil => CreateCoilEntry(coil.Key, coil.Value)).ToList();
        foreach (var (guid, count) in patterns) entries.Add(await CreatePatternEntry(guid, count));
        foreach (var entry in entries)
        {
            var spool = KnittingButton.AddTo(knittingTopButtonsRoot);
            spool.Init(entry, updateCounters: true, silent: false);
            spool.View.CountOnPaper();
        }

        radialLayout.CentreCoils();
        if (HiddenSpools == 0) return;
        radialLayout.StartAngle = WheelStartMinAngle;
        // The length of the hidden arc, so that the spools keep up with the pointer.
        float hidden = YarnKit.ArcRadius * WheelScale * float.DegreesToRadians(ItemAngleOffset * HiddenSpools);
        scrollRect.Content.Fill(new Edges(0, -hidden, 0, 0));
        scrollRect.Enabled = true;
    }

    internal static void Register() => Templates.Register(Footprint.UpdateYarnRewardPopup, static () =>
    {
        var window = new PopupWindow(Footprint.UpdateYarnRewardPopup, "knitting/returned/title");
        window.AddPrizeLight();
        window.AddPet(PetMood.Happy);
        var area = window.AddYarnField().AddElement("Wheel Area", default, new TouchArea()).Fill();
        area.Node.Add(new RectMask());
        window.AddPhrase("Text", "knitting/returned/text", Theme.Text);
        return window.For(new YarnUpdateRewardUI
        {
            scrollRect = area.Node.Add(new ScrollView
            {
                Content = area.AddRect("Content").Fill(),
                Horizontal = true,
                Vertical = false,
                Enabled = false,
            }),
            radialLayout = area.AddRect("Wheel").Scaled(WheelScale).AddCoilArc(),
            MoreLeft = AddArrow("More Left", Anchor.Left, 1),
            MoreRight = AddArrow("More Right", Anchor.Right, -1),
            _collectButton = window.Buttons.AddMainButton("Collect", "knitting/returned/collect"),
        });

        Node AddArrow(string name, Vector2 side, float scale)
        {
            var arrow = area.AddIcon(name, "back", 96).At(side, 56 * scale, 0).Off();
            (arrow.Color, arrow.Node.LocalScale) = (Theme.Colors.Second, new Vector2(scale, 1));
            return arrow.Node;
        }
    });

    protected override void OnFrame()
    {
        if (HiddenSpools == 0) return;
        var spools = knittingTopButtonsRoot.Children;
        for (int i = 0; i < spools.Count; i++)
        {
            float way = Math.Abs(spools[i].LocalPosition.X) * knittingTopButtonsRoot.LocalScale.X * WheelScale;
            spools[i].GetOrAdd<CanvasGroup>().Alpha = Math.Clamp((FadeEnd - way) / (FadeEnd - FadeStart), 0, 1);
        }
        MoreLeft.Active = radialLayout.StartAngle > WheelStartMinAngle + 1;
        MoreRight.Active = radialLayout.StartAngle < WheelMaxAngle - 1;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _collectButton.Clicked += Back;
        scrollRect.Scrolled += place =>
            radialLayout.StartAngle = float.Lerp(WheelStartMinAngle, WheelMaxAngle, place.X);
    }
}
