/*
 * Tests FileFolder on a real temporary folder: what it shows at once, what reaches the disk and
 * when, and how it recovers from failures. Writes are made to fail by putting a folder where a
 * file has to go, and removing that folder lets them succeed. Several tests then only wait, since
 * the retry has to happen without another call. The last test kills a writing child process again
 * and again and checks what it left behind.
 */
using System.Diagnostics;

namespace Gemvault.Desktop.Tests;

public sealed class FileFolderTests : IDisposable
{
    private readonly string root = Directory.CreateTempSubdirectory("gemvault").FullName;

    public void Dispose() => Directory.Delete(root, true);

    [Fact]
    public void What_a_step_wrote_is_seen_at_once_and_lasts()
    {
        using (var folder = new FileFolder(root))
        {
            folder.Write("player", "1");
            folder.Write("player", "2");
            folder.Write("old", "kept");
            folder.Write("events/new", "kept");
            folder.Delete("old");
            Assert.Equal("2", folder.Read("player"));
            Assert.False(folder.Exists("old"));
            // The reads above already see the changes while the disk is still empty, so they were
            // answered from memory.
            Assert.Empty(Directory.GetFileSystemEntries(root));
            folder.EndStep();
            // These changes come after EndStep, so leaving the using block has to bring them to
            // the disk. The second FileFolder then reads them from there.
            folder.Delete("player");
            Assert.Null(folder.Read("player"));
            folder.Write("player", "Käse, 果");
        }
        using var again = new FileFolder(root);
        Assert.Equal("Käse, 果", again.Read("player"));
        Assert.Equal("kept", again.Read("events/new"));
        Assert.False(again.Exists("old"));
        Assert.Null(again.Error);
    }

    [Fact]
    public void A_file_that_another_program_holds_is_waited_for_and_never_taken_for_missing()
    {
        string path = Path.Combine(root, "held");
        File.WriteAllText(path, "safe");
        using var held = new FileStream(path, FileMode.Open, FileAccess.Write, FileShare.None);
        // With no time to wait, a locked file must give an exception. A null would mean "missing",
        // and a caller could then start afresh over existing data.
        using var impatient = new FileFolder(root) { ReadTimeout = TimeSpan.Zero };
        Assert.Throws<IOException>(() => impatient.Read("held"));

        // The lock goes away after 300 ms, while the patient read is likely still waiting for it.
        using var release = new Timer(_ => held.Dispose(), null, 300, Timeout.Infinite);
        using var patient = new FileFolder(root);
        Assert.Equal("safe", patient.Read("held"));
    }

    [Fact]
    public void A_failed_write_is_reported_and_tried_again()
    {
        // A folder at the file's path makes the write fail.
        Directory.CreateDirectory(Path.Combine(root, "player"));
        using var folder = new FileFolder(root);
        folder.Write("player", "safe");
        folder.Flush();
        Assert.Contains("player", folder.Error);
        // The text that could not be saved is still what a reader gets.
        Assert.Equal("safe", folder.Read("player"));
        Directory.Delete(Path.Combine(root, "player"));
        // Nothing is called on the folder here, so the file can only appear through a retry of its
        // own.
        Assert.True(SpinWait.SpinUntil(() => File.Exists(Path.Combine(root, "player")), TimeSpan.FromSeconds(10)));
        Assert.Equal("safe", File.ReadAllText(Path.Combine(root, "player")));
        // The file may be visible a moment before the error is cleared. Flush waits for the write
        // to be finished.
        folder.Flush();
        Assert.Null(folder.Error);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_file_that_can_not_be_written_keeps_no_other_from_the_disk(bool isClosed)
    {
        // Folders at these ".new" paths block the writes of "kit" and "album", while "player" and
        // "race" have nothing in their way.
        Directory.CreateDirectory(Path.Combine(root, "kit.new"));
        Directory.CreateDirectory(Path.Combine(root, "album.new"));
        using var folder = new FileFolder(root);
        // Each good file comes after a failing one, so giving up at the first or second error
        // would lose "player" or "race".
        foreach (string name in new[] { "kit", "player", "album", "race" })
            folder.Write(name, "safe");
        if (isClosed)
            folder.Dispose();
        else
            folder.Flush();
        // GetFiles leaves out the two obstacle folders, so just the files that were written
        // remain.
        Assert.Equal(["player", "race"], Directory.GetFiles(root).Select(Path.GetFileName).Order());
        Assert.Contains("kit", folder.Error);
        Assert.Contains("album", folder.ErrorOf("album"));
        Assert.Null(folder.ErrorOf("race"));
    }

    [Fact]
    public void Waiting_for_the_disk_takes_no_longer_after_an_error()
    {
        Directory.CreateDirectory(Path.Combine(root, "kit.new"));
        using var folder = new FileFolder(root);
        folder.Write("kit", "safe");
        long start = Stopwatch.GetTimestamp();
        // Ten flushes share the five seconds, about half a second each, so a flush must not sit
        // through a long wait for a file that keeps failing.
        for (int i = 0; i < 10; i++)
            folder.Flush();
        Assert.InRange(Stopwatch.GetElapsedTime(start).TotalSeconds, 0, 5);
    }

    [Fact]
    public void A_file_is_deleted_only_once_what_takes_its_place_is_on_disk()
    {
        string import = Path.Combine(root, "import");
        string obstacle = Path.Combine(root, "player.new");
        File.WriteAllText(import, "safe");
        Directory.CreateDirectory(obstacle);
        using var folder = new FileFolder(root);
        // The deletion is asked for before the write, yet has to wait for it. If "import" went
        // first and "player" failed, the data would be in neither file.
        folder.Delete("import");
        folder.Write("player", "safe");
        folder.Flush();
        Assert.True(File.Exists(import));
        Directory.Delete(obstacle);
        // Once the obstacle is gone, the retry writes "player" and only then removes "import".
        Assert.True(SpinWait.SpinUntil(() => !File.Exists(import), TimeSpan.FromSeconds(10)));
        Assert.Equal("safe", File.ReadAllText(Path.Combine(root, "player")));
    }

    /// <summary>
    /// A child process writes in a loop and is killed at a random moment. Each file must be complete and no older than the last
    /// flush.
    /// </summary>
    [Fact]
    public void Killing_the_program_never_damages_a_file()
    {
        // The fixed seed repeats the same delays in every run, though the exact moment of the kill
        // still varies.
        var random = new Random(7);
        for (int round = 0; round < 12; round++)
        {
            var start = new ProcessStartInfo("dotnet")
            {
                RedirectStandardOutput = true,
                ArgumentList = { typeof(Writer).Assembly.Location, root },
            };
            using var writer = Process.Start(start)!;
            // Waits for the first report, so that at least one flush is known to be finished
            // before the kill.
            string? finished = writer.StandardOutput.ReadLine();
            Thread.Sleep(random.Next(60));
            writer.Kill();
            writer.WaitForExit();
            string[] lines = writer.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.TrimEntries);
            // The kill can cut the last line short, and the full stop marks a complete one. From
            // "12." and "13" it takes "12.". If no complete line followed, the first report still
            // counts.
            finished = lines.LastOrDefault(line => line.EndsWith('.')) ?? finished;
            using var folder = new FileFolder(root);
            foreach (string name in new[] { "small", "large" })
            {
                var numbers = folder.Read(name)!.Split(' ', StringSplitOptions.RemoveEmptyEntries);
                // A file cut short would have too few numbers, and a mixture of two writes would
                // have two different ones.
                Assert.Equal(name == "small" ? 1 : 100_000, numbers.Length);
                Assert.Single(numbers.Distinct());
                // A higher number is fine, because a write may reach the disk before it is
                // reported. A lower one means that flushed data was lost.
                Assert.True(int.Parse(numbers[0]) >= int.Parse(finished!.TrimEnd('.')));
            }
        }
    }
}
