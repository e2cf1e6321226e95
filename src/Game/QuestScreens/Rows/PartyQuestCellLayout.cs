/*
 * Draws a party's row on top of the common one, with an icon that is loaded by name. The
 * constructor builds the gift box, the to-do note and the "ready" line, and the base class
 * switches between the last two. Setup runs the base setup and then forces the loading look, which
 * ShowWhenLoaded ends after it has tried the icon and the goal's picture is ready. A loaded icon
 * is held until OnDestroy gives it back.
 */
namespace Purlpaws;

/// <summary>
/// The row of a party: a picture of its place instead of the goal's, and a gift box instead of the reward.
/// </summary>
public sealed class PartyQuestCellLayout : QuestCellLayout
{
    public const string IconKey = "name_internal";

    /// <summary>
    /// The skins are numbered from 1: box_1, box_2 and box_3.
    /// </summary>
    const int BoxSkins = 3;

    readonly Skeleton _boxAnim;
    readonly Image _specialBackground;

    /// <summary>The party whose icon this row has to give back.</summary>
    string? heldIcon;

    public PartyQuestCellLayout(QuestCellParts parts) : base(parts)
    {
        // Hidden until ShowWhenLoaded has an icon for it; the goal's picture is turned off in the
        // same step.
        _specialBackground = parts._contentRoot.AddOrnament("Place", null, new(262)).Off()
            .At(Anchor.Top, QuestCellParts.TargetX, -QuestCellParts.Height / 2 + 4);
        _specialBackground.Node.Add(new SoftMask { Texture = Art.Get("quests/rounded") });

        var stand = parts._contentRoot.AddRect("Gift").At(QuestCellParts.RewardX, 16).Node;
        stand.LocalScale = new Vector2(0.75f);
        _boxAnim = stand.Add(new Skeleton { Data = SkeletonData.Get("quests/party_box"), StartClip = "idle" });
        parts._rewardRoot.Active = false;

        // Handing this note and the "ready" line to the parts lets SwitchMetIconStatus show one
        // and hide the other.
        parts._rewardText = parts.AddNote("To Do", "quest/tab/party_to_do").Node;
        var ready = parts.Foot.AddRow("Ready", Theme.Space.Tiny).WithPivot(Anchor.Left).At(Anchor.Left);
        ready.AddIcon("Icon", "done", 100);
        ready.AddPhrase("Text", "quest/tab/party_ready",
            QuestCellParts.HeaderStyle with { Color = Theme.Colors.Done });
        parts._buttonMetRoot = ready.Node;
    }

    public override void Setup(
        int openingLevel, bool isActive, bool isNew, bool isMet, OverrideData overrideData, bool updateSize)
    {
        base.Setup(openingLevel, isActive, isNew, isMet, overrideData, updateSize: false);
        // Forced, because the base class ends an unforced loading look as soon as its own two
        // pictures are ready, which may be before the icon has come.
        SwitchLoading(isLoading: true, force: true);
        // Must follow the base setup, which writes its own title into the header. A header from
        // the override data still wins.
        if (overrideData.alternativeHeader == null && _quest?.PayloadText(Quest.PayloadLocalizedNameKey) is { } name)
            Parts._header.text = GetLocalizedValue(name);
        _boxAnim.TrySetSkin($"box_{RandomSource.Shared.Range(1, BoxSkins + 1)}");
        ShowWhenLoaded().Forget();
    }

    protected override void OnDestroy()
    {
        // The name is stored only once an icon has arrived, so a row without one gives nothing
        // back.
        if (heldIcon != null) Core.GetOrDefault<PartiesDB>()?.UnloadPartyIcon(heldIcon);
    }

    /// <summary>Shows the party's icon when it has loaded. Without one, the goal's picture stays.</summary>
    async Task ShowWhenLoaded()
    {
        var waitsFor = "special background loading";
        try
        {
            if (_quest?.PayloadText(IconKey) is { Length: > 0 } name && Core.Get<PartiesDB>() is { } parties
                && await parties.GetPartyIconAsync(name, DestroyToken) is { } icon)
            {
                (heldIcon, _specialBackground.Sprite) = (name, icon);
                (_specialBackground.Node.Active, Parts._questTargetViewRoot.Active) = (true, false);
            }
            // Tells the log below which of the two waits was cut short when the row was destroyed.
            waitsFor = "waiting for 'Ready' state";
            await Tasks.Until(() => _questTargetViewLoadingState == LoadingState.Ready, DestroyToken);
            SwitchLoading(isLoading: false, force: true);
        }
        catch (OperationCanceledException)
        {
            GameLogger.Quests.Info("[PartyQuestCellLayout]: {0} was cancelled", waitsFor);
        }
    }
}
