/*
 * Plays the animation files and the example of the readme, and fails on a missing picture, an
 * unfinished clip or a log line other than Info. Files supplies the names for the theory, and both
 * playing tests end in Play, which steps a puppet through each of its clips. The last test
 * compares the preset motions with the fields of Motion.
 */
namespace Gemvault.Engine.Tests;

public class AnimationFileTests
{
    public static IEnumerable<object[]> Files()
    {
        string root = Assets.Open().PathOf("animations");
        // Turns a path such as board/glow.json into board/glow: the five characters of the
        // extension go, and backslashes become slashes. Files directly in particles are left out,
        // as they hold styles and no puppets.
        return Directory
            .GetFiles(root, "*.json", SearchOption.AllDirectories)
            .Where(file => Path.GetDirectoryName(file) != Path.Combine(root, "particles"))
            .Select(file => new object[] { Path.GetRelativePath(root, file)[..^5].Replace('\\', '/') });
    }

    [Theory]
    [MemberData(nameof(Files))]
    public void Every_animation_can_be_played_and_has_all_its_pictures(string file)
    {
        var driver = new Driver();
        Play(driver, new Puppet(file));
    }

    [Fact]
    public void The_example_in_the_readme_can_be_played_as_it_stands()
    {
        var driver = new Driver();
        var assets = driver.Stage.Platform.Assets;
        string text = assets.ReadText("animations/README.md")!;
        // Takes the text between the first json fence and the next fence, so the example has to
        // stay the first such block.
        string example = text.Split("```json")[1].Split("```")[0];
        Play(driver, new Puppet { Data = PuppetData.Read(example, assets) });
    }

    private static void Play(Driver driver, Puppet puppet)
    {
        driver.Stage.Root.Children.Add(puppet);
        Assert.NotEmpty(puppet.Data.Clips);
        foreach (var clip in puppet.Data.Clips.Values)
        {
            puppet.Play(clip.Name);
            // Runs 0.05 seconds beyond the clip's length, so that rounding in the summed steps
            // can't leave it short of its end when HasEnded is checked.
            for (float time = 0; time <= clip.Length + 0.05f; time += Stage.StepSeconds)
            {
                driver.Step();
                foreach (var sprite in puppet.SelfAndDescendants().OfType<Sprite>())
                    Assert.True(
                        sprite.Picture is null || driver.Stage.Platform.Assets.Picture(sprite.Picture) is not null,
                        $"{clip.Name}: no picture {sprite.Picture}"
                    );
            }
            Assert.True(puppet.HasEnded);
        }
        Assert.DoesNotContain(driver.Stage.Log.Lines, line => line.Level != LogLevel.Info);
    }

    [Fact]
    public void Every_preset_motion_has_its_clip()
    {
        // Both sides are sorted and compared whole, so a motion without a clip fails as well as a
        // clip without a motion.
        var names = typeof(Motion).GetFields().Select(field => (string)field.GetValue(null)!);
        Assert.Equal(names.Order(), Assets.Open().Motions.Keys.Order());
    }
}
