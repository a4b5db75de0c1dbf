using System.Diagnostics.CodeAnalysis;

namespace Gemvault.LevelDrawing;

/// <summary>A line of a drawing without its comment.</summary>
internal sealed record SourceLine(int Number, string Text)
{
    public string[] Words => Split(Text);

    /// <summary>What follows its first words, as the words of each item of a list with commas.</summary>
    public string[][] ItemsAfter(int words) => [.. string.Join(' ', Words[words..]).Split(',').Select(Split)];

    public int ToNumber(string word) =>
        int.TryParse(word, out int number) && number >= 0 ? number : throw Error($"\"{word}\" is not a number");

    public DrawingException Error(string message) => new(Number, message);

    public void Require([DoesNotReturnIf(false)] bool condition, string message)
    {
        if (!condition)
            throw Error(message);
    }

    private static string[] Split(string text) => text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
}
