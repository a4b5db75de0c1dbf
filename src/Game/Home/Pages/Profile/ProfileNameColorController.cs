using Gemvault.Events;
using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>Writes a player's name in gold when he has the gold pass, and as usual when he has not.</summary>
public sealed class ProfileNameColorController
{
    private static readonly TextStyle gold = Theme.Light(Hue.Yellow) with { Fill = Color.Hex("#fff6c0"), Lower = Color.Hex("#ffc42e") };

    private readonly Label nameText;
    private readonly TextStyle usual;

    /// <summary>Begins with what the player himself has.</summary>
    public ProfileNameColorController(Label nameText)
    {
        (this.nameText, usual) = (nameText, nameText.Style);
        if (BattlePassDataMgr.Instance.IsAdvanced)
            ShowBattlePassColor(true);
    }

    public void ShowBattlePassColor(bool hasPass) => nameText.Style = hasPass ? gold : usual;
}
