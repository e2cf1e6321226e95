/*
 * Builds a level button's node tree in code and hands its parts to the component. Body and tag
 * hang from the hinge, so a locked button's sway carries both, while the passed and current looks
 * and the number are children of the face and follow its press and swelling. Glow, stars and fish
 * sit on the root and stay still. The two clips carry the names that Unlock plays.
 */
using Purlpaws.Tutorial;

namespace Purlpaws;

public sealed partial class LevelButton
{
    /// <summary>
    /// The width, in the tag's units, to which SetRewardItem scales a reward's picture.
    /// </summary>
    const float MarkPictureSize = 96;

    static readonly TextStyle lockedNumber = Numbered("#6E6078"), passedNumber = Numbered("#12615E");
    static readonly TextStyle currentNumber = Numbered("#8A1A58");
    static readonly Vector2[] starPlaces = [new(-72, -88), new(0, -108), new(72, -88)];

    internal static Node Build()
    {
        const int order = MapParts.ButtonOrder;
        const float faceY = -8, hingeY = -200;
        var root = MapParts.Root("LevelButton");
        var glow = root.AddMapPicture("Glow", "button_glow", order - 1);
        glow.Node.AddTurning();

        var hinge = new Node("Hinge", root) { LocalPosition = new Vector2(0, hingeY) };
        // Undoes the hinge's offset: -8 - (-200) = 192 above the hinge, which puts the body at -8
        // from the root while it turns about -200.
        var body = new Node("Body", hinge) { LocalPosition = new Vector2(0, faceY - hingeY) };
        body.AddMapPicture("Base", "button_base", order);
        // The face rests at local height 0 in the body; OnClick springs it back to that height, so
        // moving it here would make it jump after a tap.
        var face = body.AddMapPicture("BG", "button_locked", order);
        var passed = face.Node.AddMapPicture("Passed", "button_passed", order);
        var current = face.Node.AddMapPicture("Current", "button_current", order);

        var row = new Node("Stars", root);
        foreach (var place in starPlaces) row.AddMapPicture("Empty", "star_empty", order, place.X, place.Y);
        // Lazy: the star nodes are made when the list is spread into ScoreStarFromMemory below.
        // Going through it a second time would add another set of stars.
        var earned = starPlaces.Select(place => row.AddMapPicture("Star", "star", order, place.X, place.Y).Node);

        var area = root.AddTapArea(new Vector2(240));
        root.Add(new BlockableCollider { customTag = (int)TutorialCustomTags.LevelButton });
        var tag = hinge.AddMapPicture("Tag", "pattern_mark", order).Node;
        // The number is raised by 8 to cancel the face's -8, so it is centred on the root.
        var button = root.Add(new LevelButton
        {
            stars = row.Add(new ScoreStarFromMemory { stars = [.. earned] }),
            level_number = face.Node.AddMapText("Number", lockedNumber, new(170, 130), order, 0, -faceY),
            background = face,
            locked_sprite = face.Sprite!,
            Hinge = hinge,
            _enabledObj = passed,
            _activeObj = current,
            _glowObj = glow,
            partReward = tag.AddMapPicture("Part", null, order),
            fishMark = root.Add(new FishMark
            {
                Picture = root.AddMapPicture("Fish", "fish_mark", order, 112, 70).Node,
            }),
            _boxCollider = area,
            anim = root.Add(new ClipPlayer
            {
                PlaysByItself = false,
                Clips =
                {
                    Opening(levelUnlockAnim, passed),
                    Opening(levelCurrentAnim, current).Scale(glow.Node, (0, 0), (0.35f, 1)),
                },
            }),
        });
        // The tag has a tap area of its own and passes its taps to the button, so a tap on either
        // does the same.
        tag.AddTapArea(new Vector2(150)).Node.Add(new ColliderClickHandler()).onClick += () =>
        {
            // A lesson switches off the button's own area.
            if (area.Enabled) button.OnClick();
        };
        return root;

        // The look fades in over 0.15 s while the whole face swells to 1.18, then settles at 1 by
        // 0.35 s. The scale is set on the face, so the number swells with it.
        Clip Opening(string name, Drawable look) => new Clip(name, 0.35f)
            .Fade(look, (0, 0), (0.15f, 1)).Scale(face.Node, (0, 1), (0.15f, 1.18f), (0.35f, 1));
    }

    static TextStyle Numbered(string outline) => Theme.Number with { Size = 84, OutlineColor = Color.Parse(outline) };
}
