/*
 * Checks what holds for the templates as a whole and not for one sample: that screens have
 * samples, that art, texts and sounds are found, that button rows end rightly and that registering
 * classes are called. These tests gather faults as lines of text and hand them to AssertNone,
 * which shows them together. The flash test instead takes pictures of a running sample.
 */
using System.Reflection;
using SkiaSharp;

namespace Purlpaws.Tests;

public class TemplateTests : SampleTest
{
    /// <param name="row">Where the window's left edge used to flash.</param>
    [Theory]
    [InlineData("AbilityHintView-ExtraBirdOnStart", 157)]
    [InlineData("votingScreen-banner", 217)]
    [InlineData("TargetReached", 118)]
    public void Neither_an_ability_s_play_nor_beams_of_light_flash_beside_the_screen(string name, int row)
    {
        var sample = Find(name) with { Seconds = 1 };
        using var stage = sample.Start(new WindowShape("16x9", 480, 270));
        sample.Reach(stage);
        var seen = Enumerable.Range(0, 100).Select(_ =>
        {
            using var picture = stage.Take();
            using var pixels = SKBitmap.FromImage(picture);
            return pixels.GetPixel(20, row);
        }).ToList();
        // Each picture is compared with the next, so a slow fade passes and a sudden jump fails.
        // The three channels add up: 6 in each makes 18 and passes, 7 in each makes 21 and does
        // not.
        Assert.InRange(seen.Zip(seen.Skip(1), static (a, b) =>
            Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue)).Max(), 0, 20);
    }

    [Fact]
    public void Every_screen_and_popup_has_a_sample()
    {
        StartGame().SkipToMap();
        // Scenes count by name, templates only if they carry a BaseUI.
        var screens = Core.Get<SceneManager>()!.scenes.Select(static scene => scene.SceneName)
            .Concat(Templates.Paths.Where(static path => Templates.CreateInert(path)!.Get<BaseUI>() != null));

        AssertNone(screens.Except(SampleSet.All.Select(static sample => sample.Screen))
            .Select(static screen => $"'{screen}' has no sample: add one to its subsystem's …Samples.cs"));
    }

    [Fact]
    public void Every_template_finds_its_art_texts_and_sounds()
    {
        StartGame().SkipToMap();
        AssertNone(Inspection.LookAtTemplates());
    }

    [Fact]
    public void The_main_button_stands_last_in_its_row()
    {
        StartGame().SkipToMap();
        // Children without a KitButton give null, which OfType drops, so the main button must be
        // last among the buttons only. A row without a main button passes.
        AssertNone(from path in Templates.Paths
                   from row in Templates.CreateInert(path)!.GetAllBelow<Stack>(inactive: true)
                   where row is { Along: Axis.Across, Node.Name: "Buttons" }
                   let kinds = row.Node.Children.Select(static child => child.Get<KitButton>()?.Kind)
                       .OfType<ButtonKind>().ToList()
                   where kinds.Contains(ButtonKind.Main) && kinds[^1] != ButtonKind.Main
                   select $"'{path}' has its main button before another one");
    }

    /// <summary>No sample would notice that an effect or a piece is missing.</summary>
    [Fact]
    public void No_set_up_file_forgets_a_class_that_registers_templates()
    {
        const BindingFlags anyStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        Subsystems.RegisterTemplates();
        // Copied before the loop, because resetting and registering there work on the same
        // Templates.
        string[] registered = [.. Templates.Paths];

        foreach (var type in typeof(Subsystems).Assembly.GetTypes())
        {
            // Only a Register without parameters can be invoked with nulls below; one in an open
            // generic class cannot be invoked at all and is passed over.
            if (type.GetMethod("Register", 0, anyStatic, []) is not { ContainsGenericParameters: false } register)
                continue;
            ResetGame();
            register.Invoke(null, null);
            AssertNone(Templates.Paths.Except(registered).Select(path => $"Nobody calls {type.Name} for '{path}'"));
        }
    }
}
