using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>Restricts a player's name to ASCII letters, numbers of any script, and single spaces between them.</summary>
public static class UserNameValidator
{
    private const int LongestName = 12;

    /// <summary>
    /// Inserts the character if it is allowed. Always returns <c>'\0'</c>, so that the text field inserts nothing itself.
    /// </summary>
    public static char Validate(ref string text, ref int position, char letter)
    {
        bool isAllowed = letter == ' ' ? FitsSpace(text, position) : IsValid(letter);
        if (isAllowed && text.Length < LongestName)
        {
            text = text.Insert(position, $"{letter}");
            position++;
        }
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
