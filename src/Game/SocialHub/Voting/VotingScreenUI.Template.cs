/*
 * Builds the node tree of the voting screen and the clips that drive it. The banner's clip ends by
 * calling RoundShowEnd, on which the view starts the director; the director's clips in turn call
 * the relay, whose events tell the view to show pets, hide them or finish the vote. The view sends
 * its choices back as triggers named after the places, such as select_left and vote_left. So the
 * timing lives here and the reactions in the other half of the class, and both must agree on
 * names.
 */
using static Purlpaws.VSCatSpot;

namespace Purlpaws;

public sealed partial class VotingScreenUI
{
    /// <summary>The scale of a pet as it is drawn, before the spot fits it in.</summary>
    const float PetScale = 2.1f, FarPetScale = 1.85f;

    /// <summary>From the far pet's feet up to the countdown, also when the pet steps forward and stretches.</summary>
    const float FarHeadroom = 277;

    /// <summary>
    /// ButtonsHeight is shared by the hint, the buttons and the winner's text, which take turns at
    /// one place. The times are in seconds; VoteTime must stay beyond the last key of the vote
    /// clips, now at 2.75.
    /// </summary>
    const float ButtonsHeight = 150, BannerTime = 1.7f, BlendTime = 0.2f, VoteTime = 2.9f;

    /// <summary>From a pet's feet down to its name.</summary>
    const float NameDrop = 130;

    internal static void Register() => Templates.Register(Footprint.VotingScreen, Build);

    // Back to front. The pets have the layers between the theatre and the buttons.
    static Node Build()
    {
        var screen = Kit.NewScreen(Footprint.VotingScreen, DrawLayers.UI);
        var theatre = screen.AddRect("Theatre").Fill();
        theatre.Node.Add(new Canvas { SortingLayer = DrawLayers.Default });
        theatre.AddImage("Stage", Art.Get("contest/stage")).WithPivot(Anchor.Bottom).At(Anchor.Bottom);
        var podium = theatre.AddRect("Podium").At(Anchor.Bottom).Node
            .Add(new Skeleton { Data = SkeletonData.Get("contest/podium"), EndsWithPlayArea = true });

        // Lies behind the spots, so a tap on a pet reaches the pet and only a tap beside it takes
        // the choice back. The view keeps it off until a pet is chosen.
        var background = screen.AddElement("Background", default, new TouchArea()).Fill().Node
            .Add(new Button { Look = ControlLook.None });
        var spots = screen.AddRect("Spots").Fill();
        // The order matters twice. Looks are paired with spots by index, so a round's first look
        // stands in the middle, the second left and the third right; and the far pet is added
        // first, behind the two near ones.
        VSCatSpot[] all =
        [
            AddSpot(spots, ArrangementType.middle, new(0, 1140), FarPetScale),
            AddSpot(spots, ArrangementType.left, new(-400, 470), PetScale),
            AddSpot(spots, ArrangementType.right, new(400, 470), PetScale),
        ];
        var hint = spots.AddPhrase("Hint", "voting/hint", Theme.Title with { Size = 72 }, new(1300, 180))
            .At(Anchor.Bottom, 0, ButtonsHeight);
        // Invisible until the appear clip fades it in.
        hint.Label!.Alpha = 0;
        var relay = spots.Node.Add(new VSCatSpotsUI());
        // Goes on the same node as the relay, because the view looks for the director's Animator
        // there. The banner and its Animator are paired in the same way.
        spots.Node.Add(NewDirector(relay, all, hint));

        var round = screen.AddRect("Round").At(0, 0);
        var rosette = round.AddOrnament("Rosette", "contest/round", new(560));
        var banner = round.Node.Add(new VSRoundPartUI
        {
            _roundText = rosette.AddText("Number", "", Theme.Title with { Size = 240 }, new(300, 300)).At(0, 20),
        });
        round.Node.Add(new Animator { Clips = { NewBannerClip(rosette, banner) } });

        return screen.Node.Add(new VotingScreenUI
        {
            _backBtn = screen.AddIconButton("Back", ButtonKind.Frame, "back").At(Anchor.TopLeft, 110, -110)
                .Mirrored(),
            _photoButton = screen.AddIconButton("Photo", ButtonKind.Frame, "camera").At(Anchor.TopRight, -110, -110)
                .Mirrored().Off(),
            _backgroundBtn = background,
            _targetRoundText = screen.AddOrnament("Rounds", "contest/round", new(230)).At(Anchor.TopRight, -112, -118)
                .Mirrored().AddText("Text", "", Theme.Number, new(130, 90)).At(0, 24),
            _theme = screen.AddContestTheme("Theme").At(Anchor.Top, 0, -28),
            _podium = podium,
            _roundUi = banner,
            _catSpotsUI = relay,
            _catSpots = all,
        }).Node;
    }

    /// <summary>Everything is placed from the middle of the screen's foot.</summary>
    static VSCatSpot AddSpot(IHasNode parent, ArrangementType place, Vector2 feet, float petScale)
    {
        const float petWidth = 460, petHeight = 640;
        // The names Spot, Place and Touch are looked up elsewhere: Lit finds Place by name to
        // scale it, and the samples tap along the whole path.
        var spot = parent.AddRect($"Spot {place}").At(Anchor.Bottom);
        // Its origin is at the pet's feet, so the clips' scaling grows the pet from the ground up,
        // along with its shadow, name and touch area.
        var stand = spot.AddRect("Place").At(feet.X, feet.Y);
        var floor = stand.AddRect("Floor");
        floor.Node.Add(new Canvas { SortingLayer = DrawLayers.Default, SortingOrder = 1 });
        var shadow = floor.AddOrnament("Shadow", "board/fx/glow", new(petWidth, 110));
        shadow.Color = Theme.Colors.Night;
        var name = floor.AddOrnament("Name", "ui/tag", new(380, 92)).At(0, -NameDrop)
            .AddText("Text", "", Theme.Number with { Size = 52 }, new(330, 72));
        // A holder of its own for the scale: a spot sets that of the two nearest to the pet.
        var anchor = stand.AddRect("Size").Scaled(petScale).AddRect("Stand").AddRect("Pet").Scaled(UsualScale);

        // Holds what only the chosen pet has, its light and its buttons, under one CanvasGroup so
        // that a clip fades them together.
        var select = spot.AddRect("Chosen");
        select.Node.Add(new CanvasGroup());
        var light = select.AddOrnament("Light", "contest/select", new(560, 200)).At(feet.X, feet.Y);
        light.Node.Add(new Canvas { SortingLayer = DrawLayers.Default });
        // At x 0 for all three spots: the buttons stand in the middle of the screen's foot, not
        // under their pet, so only one row may be active at a time.
        var buttons = select.AddRow("Buttons", Theme.Space.Normal).At(0, ButtonsHeight);
        var info = buttons.AddIconButton("Info", ButtonKind.Plain, "info", size: Theme.Sizes.ButtonHeight);
        var vote = buttons.AddMainButton("Vote", "voting/vote", icon: "star_on");
        vote.Node.Get<ButtonClickSound>()!.sfx = "fw_vote";

        // Raised by half its height, 320, so that it reaches from the feet to 640 above them.
        var touch = stand.AddElement("Touch", new(petWidth, petHeight), new TouchArea()).At(0, petHeight / 2);
        touch.Node.Add(new ButtonClickSound());

        // The touch button starts disabled and follows the view's CanChoose. Only the far pet has
        // a limited headroom, as the countdown hangs above it; infinity leaves the others free.
        return spot.Node.Add(new VSCatSpot
        {
            _selectRoot = select,
            _infoButton = info,
            nameText = name,
            _voteBtn = vote,
            // From nothing: its first clip blends over from this scale.
            _successText = spot.AddText("Winner", "", Theme.Title, new(1300, 180)).At(0, ButtonsHeight).Scaled(0),
            _selectBtns = [touch.Node.Add(new Button { Interactable = false })],
            _arrangementType = place,
            _catAnchor = anchor,
            Headroom = place == ArrangementType.middle ? FarHeadroom : float.PositiveInfinity,
            petScaleConfig = new() { configAsset = PetScaleConfigSO.GetInstance() },
            shadowFader = shadow.Node.Add(new PetShadowFader()),
        });
    }

    /// <summary>
    /// The rosette overshoots to 1.15 at 0.25 seconds, settles at full size by 0.35, stands until
    /// 1.3 and is gone at 1.6. The call at 1.7 brings on the pets; without it the round would stop
    /// here.
    /// </summary>
    static Clip NewBannerClip(Image rosette, VSRoundPartUI banner) => new Clip("round", BannerTime)
        .Scale(rosette.Node, (0, 0), (0.25f, 1.15f), (0.35f, 1), (1.3f, 1), (1.6f, 0))
        .Turn(rosette.Node, (0, -40), (0.35f, 0), (1.3f, 4))
        .Call(BannerTime, banner.RoundShowEnd);

    /// <summary>Leads through a round: the pets come, one is chosen, one gets the vote, and all leave.</summary>
    static Animator NewDirector(VSCatSpotsUI relay, VSCatSpot[] spots, TextProxy hint)
    {
        // For the first round the view only switches the director on, without a trigger, and
        // relies on appear being the first clip. Later rounds ask for it by trigger.
        var director = new Animator
        {
            FadeSeconds = BlendTime,
            Clips =
            {
                Lit(new Clip("appear", 1.2f), null, withHint: true)
                    .Call(0, relay.BgStart).Call(0.4f, relay.ShowCats).Call(1.1f, relay.BgIdle),
                Lit(new Clip("close_select", 0.2f), null, withHint: true),
            },
        }.On("appear", play: "appear").On("close_select", play: "close_select");
        foreach (var spot in spots) AddClipsOf(spot);
        return director;

        void AddClipsOf(VSCatSpot chosen)
        {
            // Gives the enum member's name, as the view does when it builds its triggers.
            string place = $"{chosen.ArrangType}";
            director.Clips.Add(Lit(new Clip($"select_{place}", 0.2f), chosen, withHint: false));
            // Passes null as the chosen one: once the vote is cast, all pets return to their usual
            // size and the buttons go away.
            var vote = Lit(new Clip($"vote_{place}", VoteTime), null, withHint: false)
                .Show(chosen._successText.Node, from: 0, until: VoteTime)
                .Scale(chosen._successText.Node, (0, 0), (0.2f, 1.12f), (0.3f, 1), (2.5f, 1), (2.75f, 0));
            // With left chosen, middle and right leave at 1.9 seconds and left at 2.5, so the
            // winner is alone for a moment.
            foreach (var spot in spots) vote.Call(spot == chosen ? 2.5f : 1.9f, FadeOutOf(spot.ArrangType));
            // CompleteVote comes last, since it leads to the release of the pets, which must have
            // faded out by then.
            director.Clips.Add(vote.Call(2.6f, relay.BgStop).Call(VoteTime, relay.CompleteVote));
            director.On($"select_{place}", play: $"select_{place}").On($"vote_{place}", play: $"vote_{place}");
        }

        Action FadeOutOf(ArrangementType place) => place switch
        {
            ArrangementType.left => relay.FadeOutLeft,
            ArrangementType.right => relay.FadeOutRight,
            _ => relay.FadeOutMiddle,
        };

        // The chosen one steps forward, in its light.
        Clip Lit(Clip clip, VSCatSpot? chosen, bool withHint)
        {
            // Sets all the spots in every clip, not just the chosen one, so a change from left to
            // right also takes back what select_left did.
            foreach (var spot in spots)
            {
                // With left chosen, left gets 1.08 and the others 0.94; with none chosen all get
                // 1, as no spot equals null.
                bool isChosen = spot == chosen;
                clip.Scale(spot.Node.Part<UIRect>("Place").Node,
                        (0, isChosen ? 1.08f : chosen == null ? 1 : 0.94f))
                    .Fade(spot._selectRoot.Node.Get<CanvasGroup>()!, (0, isChosen ? 1 : 0))
                    .Do(_ => spot._selectRoot.Node.Active = isChosen);
            }
            // The hint shows only while nothing is chosen and no vote is running, which leaves its
            // place to the buttons and the winner's text.
            return clip.Fade(hint.Label!, (0, 0), (BlendTime, withHint ? 1 : 0));
        }
    }
}
