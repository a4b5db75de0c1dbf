/*
 * Starts the game from a private copy of its assets in which one file is cut in half, emptied or
 * missing. The constructor copies the installed files, Damaged makes the broken contents, and
 * Start writes one of them and runs the game until it can be played or has quit. The tests then
 * read the failure that the device reports: it must name the file if the game cannot go on, and be
 * null otherwise. xUnit creates the class anew for each case, so damage never carries over to the
 * next one.
 */
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Level;
using Gemvault.Testing.Days;

namespace Gemvault.App.Tests;

/// <summary>What the game does without a shipped file, or with half of one.</summary>
[Trait("Speed", "Slow")]
public sealed class DamagedInstallationTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("assets").FullName;

    public DamagedInstallationTests()
    {
        string installed = Assets.Open().PathOf("");
        // Sounds are left out of the copy, so all cases here run without them.
        foreach (string file in Directory.GetFiles(installed, "*", SearchOption.AllDirectories).Where(file => !file.EndsWith(".ogg")))
        {
            string copy = Path.Combine(folder, Path.GetRelativePath(installed, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    public void Dispose() => Directory.Delete(folder, true);

    [Theory]
    [InlineData("config/GameConfigSO.json")]
    [InlineData("texts/en.json")]
    [InlineData("animations/motions.json")]
    [InlineData("animations/particles/common.json")]
    public void A_damaged_file_without_which_it_cannot_go_on_stops_it_by_name(string file)
    {
        // Each file is tried four times: cut in half and empty, each with the late save and with
        // an empty one. A null failure does not pass either, since Contains needs a text.
        foreach (string text in Damaged(file))
        {
            Assert.Contains(file, Start(file, text).Stage.Platform.Device.Failure);
            Assert.Contains(file, Start(file, text, new MemoryFolder()).Stage.Platform.Device.Failure);
        }
    }

    [Theory]
    [InlineData("texts/de.json")]
    [InlineData("animations/areas/area_04.json")]
    [InlineData("animations/character/helper.json")]
    [InlineData("animations/pieces/plain.json")]
    [InlineData("art/levels/loading.svg")]
    [InlineData("BuildSceneConfig/area_04.json")]
    [InlineData("AssetBundles/PackagedAssets/area_04/src/main/assets/area_04")]
    public void It_goes_on_without_any_other_file(string file)
    {
        // The appended null stands for the missing file, which Start handles by deleting it and
        // writing nothing.
        foreach (string? text in Damaged(file).Append(null))
            Assert.Null(Start(file, text).Stage.Platform.Device.Failure);
    }

    [Theory]
    [InlineData("levels/u_level1.json")]
    [InlineData("animations/pieces/plain.json")]
    public void The_first_level_can_be_played_without_its_file_or_the_motion_of_pieces(string file)
    {
        foreach (string? text in Damaged(file).Append(null))
        {
            // The empty save makes the game begin at the start instead of in the late save, and
            // PlayToEnd shows that the level works and does not merely open.
            var game = Start(file, text, new MemoryFolder());
            new LevelPlayer(game).PlayToEnd();
            Assert.Null(game.Stage.Platform.Device.Failure);
        }
    }

    private string[] Damaged(string file)
    {
        // Both texts are made at once from the intact file. A lazy sequence would read it again
        // after Start had already overwritten it. A text of 101 characters is cut to its first 50.
        string text = File.ReadAllText(Path.Combine(folder, file));
        return [text[..(text.Length / 2)], ""];
    }

    /// <summary>Starts a game with this text in a file, or without the file, until it can be played or stops.</summary>
    /// <param name="save">By default a late one.</param>
    private Driver Start(string file, string? text, MemoryFolder? save = null)
    {
        string path = Path.Combine(folder, file);
        File.Delete(path);
        if (text is not null)
            File.WriteAllText(path, text);
        // The clock always comes from the late save, even if another folder replaces its data.
        var (disk, clock) = Day40.Read();
        var game = new Driver(data: save ?? disk, clock: clock, assets: new Assets(folder));
        Boot.Start(game.Stage);
        // Any of these four ends the wait: the game quit, home was reached, a popup asks
        // something, or a level opened directly. Without the first, a start that fails would never
        // satisfy it.
        game.Until(() =>
            game.Stage.Platform.Device.HasQuit
            || HomeSceneManager.HasArrived
            || PopupManager.IsOpen
            || game.Stage.Scenes.ActiveName == GameScene.SceneName
        );
        return game;
    }
}
