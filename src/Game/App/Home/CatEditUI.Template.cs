/*
 * Builds the node tree of the edit panel in code and returns the CatEditUI that drives it. The
 * head with the name field and the foot with strip and tray slide at the same time, in from beyond
 * their edges and out again. The clip of the way out ends in HideComplete, which finishes what
 * Disappear begins.
 */
namespace Purlpaws;

public sealed partial class CatEditUI
{
    /// <summary>Fills the panel: the name at the top, and at the foot a tray with the tabs.</summary>
    internal static CatEditUI Build(UIRect panel, out InputTextUIHelper nameField)
    {
        const float away = 720, time = Theme.Motion.Slow;
        // Has no look of its own but fills the whole panel; the name field takes it as its cancel
        // button.
        var cancel = panel.AddElement("Cancel", default, new TouchArea()).Fill().Node
            .Add(new Button { Look = ControlLook.None });
        var top = new Node("Head", panel.AddRect("Top").At(Anchor.Top).Node);
        nameField = top.AddNameField("Name Field", Character.LongestName, cancel, tickOnlyWhileTyping: true)
            .At(0, -150);
        nameField.HideInputPanel();

        var foot = new Node("Foot", panel.AddRect("Bottom").At(Anchor.Bottom).Node);
        var strip = foot.AddRect("Strip").At(0, TrayTabs.StripY);
        var tray = foot.AddTray();
        var pets = tray.AddTrayTab("Pets", "ui/icon_paw", "home/pets", x: -480, width: 400);
        var places = tray.AddTrayTab("Places", "ui/nav/home", "home/places", x: -60, width: 400);
        var apply = tray.AddIconButton("Apply", ButtonKind.Main, "check", size: TrayTabs.ButtonSize)
            .At(TrayTabs.MainX, TrayTabs.Middle).Mirrored();

        // The keys are time, x and y: the foot rises from -720 to 0 while the head comes down from
        // 720 to 0.
        var appear = new Clip("appear", time)
            .Move(foot, (0, 0, -away), (time, 0, 0)).WithEase(Ease.OutCubic)
            .Move(top, (0, 0, away), (time, 0, 0)).WithEase(Ease.OutCubic);
        // The component is looked up only when the clip ends, because it is created after the
        // clip.
        var disappear = new Clip(DisappearTrigger, time)
            .Move(foot, (0, 0, 0), (time, 0, -away)).WithEase(Theme.Motion.Go)
            .Move(top, (0, 0, 0), (time, 0, away)).WithEase(Theme.Motion.Go)
            .Call(time, () => panel.Node.Get<CatEditUI>()!.HideComplete());
        // Disabled until Appear enables it, so the panel doesn't slide in as soon as it is built.
        var animator = new Animator { Clips = { appear, disappear }, Enabled = false };
        return panel.Node.Add(new CatEditUI
        {
            _catBackground = pets.Part<Image>("Selection"),
            _locationBackground = places.Part<Image>("Selection"),
            _catButton = pets,
            _locationButton = places,
            _applyButton = apply,
            _carouselRoot = strip.Node,
            _animator = panel.Node.Add(animator.On(DisappearTrigger, play: DisappearTrigger)),
        });
    }
}
