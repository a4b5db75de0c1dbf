using Gemvault.Events;
using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>Colours a player's name gold when the player has the gold pass.</summary>
public sealed class ProfileNameColorController
{
    private static readonly TextStyle gold = Theme.Light(Hue.Yellow) with
    {
        Fill = Color.Hex("#fff6c0"),
        GradientBottom = Color.Hex("#ffc42e"),
    };

    private static readonly TextStyle goldOnYellow = gold with
    {
        GradientBottom = Color.Hex("#ffdc5c"),
        Outline = Color.Hex("#4a1d00"),
        OutlineWidth = 0.16f,
    };

    private readonly Label nameText;
    private readonly TextStyle usual;

    /// <summary>Starts with the local player's colour.</summary>
    public ProfileNameColorController(Label nameText)
    {
        this.nameText = nameText;
        usual = nameText.Style;
        if (BattlePassDataMgr.Instance.IsAdvanced)
            ShowBattlePassColor(true);
    }

    /// <param name="isOnYellow">The name lies on the player's own yellow row, from which a darker outline sets it off.</param>
    public void ShowBattlePassColor(bool hasPass, bool isOnYellow = false) =>
        nameText.Style =
            !hasPass ? usual
            : isOnYellow ? goldOnYellow
            : gold;
}
