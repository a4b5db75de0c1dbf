namespace Gemvault.Desktop.Tests;

/// <summary>The test assembly's entry point: writes files in a loop until <see cref="FileFolderTests"/> kills it.</summary>
public static class Writer
{
    public static void Main(string[] arguments)
    {
        using var folder = new FileFolder(arguments[0]);
        for (int number = 1000; ; number++)
        {
            folder.Write("small", $"{number}");
            folder.Write("large", string.Join(' ', Enumerable.Repeat(number, 100_000)));
            folder.Flush();
            Console.WriteLine($"{number}.");
        }
    }
}
