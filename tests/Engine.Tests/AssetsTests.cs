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
    public void A_damaged_picture_is_as_good_as_none(string file, float width, float height)
    {
        File.WriteAllText(Path.Combine(Directory.CreateDirectory(Path.Combine(folder.FullName, "art")).FullName, "star.svg"), file);
        var size = new Assets(folder.FullName).Picture("star")?.Size;
        Assert.Equal(width > 0 ? new Vector2(width, height) : null, size);
    }
}
