/*
 * Builds the node tree of the popup and hands its parts to the GamePopupUI that drives them.
 * Register ties Build to the template's name. Build makes the parts for every kind of level at
 * once: goals, extras, ability cards and the pack. Which of them are seen is decided later, by the
 * popup's setup methods and Show. The small helpers below make the parts that repeat or need many
 * settings.
 */
namespace Purlpaws;

public sealed partial class GamePopupUI
{
    const float GoalsHeight = 320, GoalsScale = 1.3f;

    /// <summary>The first move waits for the goals' flight.</summary>
    const float GoalsFlyTime = 0.35f;

    /// <summary>
    /// The drawing order. The popup opens together with the screen, and must not cover a message that was there before.
    /// </summary>
    const int BelowOtherPopups = -10;

    internal static void Register() => Templates.Register(Template, Build);

    static Node Build()
    {
        var window = new PopupWindow(Template, "prelevel/endless");
        var canvas = window.Node.Root.Get<Canvas>()!;
        (canvas.SortingOrder, canvas.Floor) = (BelowOtherPopups, null);
        var pet = window.AddPet(PetMood.Happy);
        // Starts wholly transparent; SetBg fades it in later, together with the backdrop.
        var glow = window.Backdrop.AddOrnament("Glow", "board/fx/glow", new(2200));
        glow.Color = Theme.Colors.Reward.WithAlpha(0);

        window.AddText("Task", "", Theme.Heading).Node.Add(new TargetTitle());
        var goals = window.AddInset("Goals", new(0, GoalsHeight)).FullWidth();
        var stand = goals.AddRect("Targets").At(0, 16);
        stand.Node.LocalScale = new Vector2(GoalsScale);
        var extras = window.AddRow("Extras", Theme.Space.Large);

        var abilities = window.AddColumn("Abilities", Theme.Space.Small).FullWidth();
        // Kept in a variable because the popup rewords it when there is no real choice of ability,
        // and hides it when a pack is offered.
        var caption = abilities.AddPhrase("Caption", "prelevel/ability", Theme.SmallText);
        var cards = CharacterPowerupUI.AddTo(abilities);
        var guide = abilities.AddIconButton("Guide", ButtonKind.Plain, "info", size: Theme.Sizes.Touch)
            .Pinned(Anchor.TopRight, -Theme.Sizes.Touch / 2, -Theme.Sizes.Touch / 2);
        guide.Node.Add(new AbilitiesInfoPopupButton { _button = guide });

        // The popup's OnCreate switches this off, and Show brings it back only if SetupPreBooster
        // has found a pack. Until then the picture and the name are empty.
        var pack = window.AddInset("Pack", default)
            .MakeStack(Axis.Across, Theme.Space.Small, Theme.Space.Small).FullWidth();
        var picture = pack.AddOrnament("Picture", null, new(170));
        var name = pack.AddColumn("Words").FullWidth().AddText("Name", "", Theme.Text);
        var buy = pack.AddPriceButton("Buy", ButtonKind.Second);
        buy.Node.Get<LayoutElement>()!.PreferredWidth = 300;
        // Where "Try again" was, an impatient hand may still be clicking.
        buy.ComesUnasked = true;
        // Who has read the guide meanwhile isn't that hand.
        guide.Clicked += () => buy.ComesUnasked = false;

        // No part belongs to regular levels alone, so SetUnlimitedLevel only switches the
        // "Endless" extra here. The fishes' extra has its own switch, SetupForGoldenFishes. The
        // order of the pack entries matters too: a search without a chip takes the first that
        // fits, which is SimpleBomb.
        return window.For(new GamePopupUI
        {
            Pet = pet,
            LevelTitle = window.Panel.Title,
            BackgroundButton = window.Backdrop,
            transparentBg = window.Backdrop.Node.Get<Image>()!,
            glow = glow,
            targetHandler = TargetHandler.AddTo(stand, GoalsFlyTime),
            _regularLevelObjs = [],
            _unlimLevelObjs = [AddExtra(extras, "Endless", "ui/nav/endless", "nav/endless")],
            _goldenFishesIconParent = AddExtra(extras, "Golden Fish", StakeTag.Fish, "home/fishes"),
            powerupObj = abilities.Node,
            _fashionPowerTitle = caption,
            powerupUI = cards,
            _preBoostEntries =
            [
                Pack(ChipType.SimpleBomb, "start_flowers"),
                Pack(ChipType.CrossBomb, "start_buttons"),
                Pack(ChipType.MultiColorBomb, "start_multicolour"),
            ],
            preBoosterPanel = pack.Node,
            icon = picture,
            title = name,
            buyButton = buy,
            appearParticle = PowerupUI.AddSparks(picture, "Sparks"),
            idleParticle = AddTwinkle(picture),
            playButton = window.Buttons.AddMainButton("Start", "prelevel/play", icon: "play"),
            backButton = window.AddCloseButton(),
        });
    }

    /// <summary>What else there is to the level: a picture, and its name beside it.</summary>
    static Node AddExtra(IHasNode row, string name, string art, string key)
    {
        // The name serves only for the node; the words that the player reads come from the key.
        var extra = row.AddRow(name);
        extra.AddOrnament("Picture", art, new(100));
        extra.AddPhrase("Name", key, Theme.Text);
        return extra.Node;
    }

    /// <summary>
    /// SetupPreBooster asks the store for the package by this guid and offers nothing if there is
    /// none, so the name given here has to be the one from which the store's package got its guid.
    /// </summary>
    static PreBoosterEntry Pack(ChipType chip, string package) => new(
        StatType.ExtraChips, chip, MoreMoveBonusUI.GetIconSprite(chip), Tables.DerivedGuid($"package/{package}"));

    /// <summary>
    /// A burst of six sparks around the picture. The popup's Hide destroys the returned node, so it
    /// must hold nothing else.
    /// </summary>
    static Node AddTwinkle(IHasNode picture) => picture.AddElement("Twinkle", default, new Particles(new()
    {
        Bursts = [new Burst(0, 6)], Lifetime = (0.8f, 1.4f), Shape = EmitterShape.Circle(80), Speed = (10, 40),
        Sprites = ["board/fx/spark"], Size = (36, 60), Color = StartColor.AnyOf(Theme.Colors.Reward, Color.White),
    })).Node;
}
