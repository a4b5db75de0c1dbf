using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The panel above the track: the step, the time and the players left, or the news of a loss.</summary>
public sealed class CaveVentureTopPanel : Sprite
{
    private readonly CaveVentureDataMgr model = CaveVentureDataMgr.Instance;
    private readonly Counter level = new("ui/icon_flag") { Size = new(240, 76) };
    private readonly Counter players = new("ui/icon_person") { Size = new(285, 76) };
    private readonly Puppet levelHighlight = new("cave/highlight");
    private readonly Puppet playersHighlight = new("cave/highlight");
    private readonly Node successRoot = new();
    private readonly LightText failRoot = new(76, "CaveVentureMainPopup_Lose_Title", Hue.Red) { Y = -26, MaxWidth = 900 };
    private int lastPlayerNum;

    public CaveVentureTopPanel()
        : base("ui/panel_cave")
    {
        Size = new(1000, 264);
        level.Children.Insert(level.Text.Index, levelHighlight);
        players.Children.Insert(players.Text.Index, playersHighlight);
        successRoot.Children.Add([
            Captioned(level, "CaveVentureMainPopup_Level_Label", -320),
            Captioned(new TimeLeft(model.GetLeftTimeStr) { Size = new(280, 76) }, "Common_TimeLeft_Label", -18),
            Captioned(players, "CaveVentureMainPopup_Players_Label", 302),
        ]);
        Children.Add([successRoot, failRoot]);
    }

    public void Init(bool winFlag)
    {
        successRoot.IsActive = winFlag;
        failRoot.IsActive = !winFlag;
        lastPlayerNum = model.CurPlayerNum;
        ShowLevel();
        players.Text.Text = PlayersText(lastPlayerNum);
    }

    /// <summary>Counts the step, and the players down to those who made it.</summary>
    public async Flow RefreshInfos(CancellationToken token)
    {
        ShowLevel();
        Celebrate(level, levelHighlight, "animation");
        AudioManager.PlayLoopAudio("c_progress_plus");
        await players.Text.CountTo(lastPlayerNum, model.CurPlayerNum, 1, PlayersText);
        AudioManager.StopLoopAudio("c_progress_plus");
        token.ThrowIfCancellationRequested();
        Celebrate(players, playersHighlight, "animation2");
        await Flow.Delay(0.2f, token);
    }

    protected override void OnHidden() => Stage.Current.Tweens.Complete(players.Text);

    private static string PlayersText(int count) => $"{count}/{CaveVentureDataMgr.Players}";

    private static void Celebrate(Counter counter, Puppet highlight, string clip)
    {
        highlight.Play(clip);
        counter.Text.PunchScale(0.2f, 1, 1);
        AudioManager.PlayAudio("e_lava_numStop");
    }

    private static Node Captioned(Counter counter, string key, float x) =>
        new()
        {
            Position = new(x, -50),
            Children =
            {
                new LightText(34, key, Hue.Purple) { Position = new(6, 71), MaxWidth = 280 },
                counter,
            },
        };

    private void ShowLevel() => level.Text.Text = $"{model.CurShowLevel}/{CaveVentureDataMgr.Steps}";
}
