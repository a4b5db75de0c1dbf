using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>What a player's name may be written with: plain letters, numbers, and single spaces between them.</summary>
public static class UserNameValidator
{
    private const int LongestName = 12;

    /// <summary>Writes the letter itself if it may stand there, and leaves nothing to be written.</summary>
    public static char Validate(ref string text, ref int position, char letter)
    {
        if (letter == ' ' ? !FitsSpace(text, position) : !IsValid(letter))
            return '\0';
        if (text.Length < LongestName)
            text = text.Insert(position++, $"{letter}");
        return '\0';
    }

    private static bool FitsSpace(string text, int position) =>
        position > 0 && text[position - 1] != ' ' && (position == text.Length || text[position] != ' ');

    private static bool IsValid(char letter)
    {
        bool isValid = char.IsAsciiLetter(letter) || char.IsNumber(letter);
        if (!isValid)
            PopupManager.PopupText(LocalizationUtil.GetTextTableString("NameEditPopup_BadChar_Text"));
        return isValid;
    }
}
