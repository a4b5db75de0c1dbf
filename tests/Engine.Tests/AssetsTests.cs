/*
 * Checks how Assets reads pictures and particle styles from files that are damaged, depend on each
 * other or contain mistakes. Each test writes small files with Write, opens Assets on the folder
 * and looks at the result or the error. xUnit makes a new instance for each case, so the folder
 * starts out empty and Dispose deletes it afterwards.
 */
namespace Gemvault.Engine.Tests;

public sealed class AssetsTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("assets");

    public void Dispose() => folder.Delete(true);

    [Theory]
    [InlineData("<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 120 80.5\">", 120, 80.5)]
    [InlineData("<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 12", 0, 0)]
    [InlineData("<svg xmlns=\"http://www.w3.org/2000/svg\" view", 0, 0)]
    [InlineData("", 0, 0)]
    public void A_damaged_picture_counts_as_missing(string file, float width, float height)
    {
        Write("art/star.svg", file);
        var size = new Assets(folder.FullName).Picture("star")?.Size;
        // A width of 0 in the data stands for no picture. The first case lacks a closing tag and
        // still has its size; a cut within or before the viewBox leaves none.
        Assert.Equal(width > 0 ? new Vector2(width, height) : null, size);
    }

    [Fact]
    public void A_particle_style_inherits_from_styles_of_any_file()
    {
        Write("animations/particles/a.json", """{ "chips": { "like": "stone", "count": 3 } }""");
        Write(
            "animations/particles/b.json",
            """{ "stone": { "like": "wood", "gravity": 7 }, "wood": { "count": 9, "gravity": 1, "drag": 2 } }"""
        );
        // The nearest style that sets a value wins: count 3 comes from chips, gravity 7 from stone
        // and drag 2 from wood, whose own count and gravity are covered.
        var chips = new Assets(folder.FullName).ParticleStyles["chips"];
        Assert.Equal((3, 7f, 2f), (chips.Count, chips.Gravity, chips.Drag));
    }

    [Theory]
    [InlineData("""{ "wood": {} }""", "a.json is defined again in animations/particles/b.json")]
    [InlineData("""{ "ice": {}, "ice": {} }""", "b.json is defined again")]
    [InlineData("""{ "ice": { "like": "wod" } }""", "\"wod\", which does not exist")]
    [InlineData("""{ "ice": { "like": "snow" }, "snow": { "like": "ice" } }""", "its own base style")]
    [InlineData("""{ "ice": { "gravty": 3 } }""", "gravty")]
    public void A_mistake_in_a_particle_file_is_an_error_that_names_it(string file, string message)
    {
        // Stands beside b.json in every case, but only the first case clashes with it, by defining
        // wood again.
        Write("animations/particles/a.json", """{ "wood": {} }""");
        Write("animations/particles/b.json", file);
        var error = Assert.Throws<DamagedFileException>(() => new Assets(folder.FullName).ParticleStyles);
        Assert.Contains(message, error.Message);
    }

    private void Write(string name, string text)
    {
        string path = Path.Combine(folder.FullName, name);
        // Creates missing parents and accepts a folder that exists, so two files can go into the
        // same one.
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
