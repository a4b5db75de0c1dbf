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

    public void ShowBattlePassColor(bool hasPass) => nameText.Style = hasPass ? gold : usual;
}
